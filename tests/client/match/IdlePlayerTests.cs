/*
 * Lets a player fall idle, hold one input or lose his line, and watches when the server hands his
 * soldier to a bot and what gives the soldier back. The stage joins before the constructor adds
 * the delay, and each test then places the player in the yard itself. IsPlayedByBot reads the
 * server's view of control, while the rig, camera state and weapon component show whether the
 * client agrees.
 */
using Game.Components;
using Game.Views;

namespace Tests.ClientMatch;

/// <summary>What becomes of a soldier whose player does nothing, through the whole client with a network delay of 50 ms.</summary>
public sealed class IdlePlayerTests : IDisposable
{
    readonly ClientStage _stage = ClientStage.Join();
    readonly ManagerAI _brains;

    public IdlePlayerTests()
    {
        _stage.Network.Delay = 0.05;
        _brains = _stage.GetOfServer<ManagerAI>();
    }

    /// <summary>
    /// Evaluated at each call, so RunUntil can use it as a condition that changes while frames
    /// pass.
    /// </summary>
    bool IsPlayedByBot => _brains.IsControlledCharacterAI(_stage.ServerCharacter.ID);

    public void Dispose() => _stage.Dispose();

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void HisSoldierFightsOnAndIsHisAgainAtTheFirstKey(bool isDead)
    {
        _stage.StandInYard();
        var soldier = _stage.ServerCharacter;
        if (isDead)
            _stage.Server.Kill(soldier, soldier);
        // Waits until the server maps no connection to a player any more. In the dead case the
        // soldier must then be alive again without any key.
        _stage.RunUntil(() => _stage.Server.Get<ManagerPlayersBattle>().ConnectionsIdPlayerMap.Count == 0);
        _stage.Run(1);
        Assert.True(soldier.Model.IsAlive);
        Assert.NotEqual(default, soldier.Model.MoveDirection.Value);
        _stage.Run(1);

        var view = _stage.Get<ManagerViewCharacters>().GetViewController(soldier.ID);
        var weapon = view.ComponentContainer.GetCustomComponent<ClientComponentLogicControlWeaponCharacter>()!;
        // Follows the bot for 3600 frames. A step of 0.12 would be 7.2 units a second at 60
        // frames, so a sudden jump of the body shows up.
        for (var frame = 0; frame < 60 * 60; frame++)
        {
            var before = view.Transform.Position;
            _stage.Step();
            Assert.True(IsPlayedByBot);
            Assert.InRange(Vector3.Distance(before, view.Transform.Position), 0, 0.12f);
        }
        Assert.False(weapon.IsMyCharacter.Value);
        Assert.Equal(CameraState.Watch3DView, _stage.Get<CameraController>().State.Value);
        // A product above 0.5 means that the camera looks within 60 degrees of where the soldier
        // looks.
        Assert.True(Vector3.Dot(_stage.Camera.Transform.Forward, soldier.Model.LookDirection.Value) > 0.5f);

        var look = _stage.Camera.Transform.Forward;
        _stage.Feed.Set(Key.W, true);
        _stage.Run(0.3);
        Assert.False(IsPlayedByBot);
        Assert.NotNull(_stage.Rig);
        Assert.True(weapon.IsMyCharacter.Value);
        // Above 0.9 is within about 26 degrees, so taking over again does not swing the view
        // round.
        Assert.True(Vector3.Dot(_stage.Camera.Transform.Forward, look) > 0.9f);
        _stage.Run(0.3);
        Assert.NotEqual(default, soldier.Model.MoveDirection.Value);
    }

    [Fact]
    public void WhoIsBackBeforeTheBotHasRespawnedHimNeedsNoSecondKey()
    {
        _stage.StandInYard();
        var soldier = _stage.ServerCharacter;
        _stage.RunUntil(() => IsPlayedByBot);
        _stage.Run(1);
        _stage.Server.Kill(soldier, soldier);
        _stage.Run(1);
        // A key counts for the 5 s after it.
        var timers = _stage.GetOfServer<ManagerNetworkModelsRespawn>().ModelRespawn.CharactersRespawnTimer;
        // At most 4 s are left until the respawn, so the key still counts when he comes alive.
        // Pressed more than 5 s ahead, it would have run out.
        _stage.RunUntil(() => timers[soldier.ID] <= 4);
        _stage.Feed.Set(Key.W, true);
        _stage.RunUntil(() => soldier.Model.IsAlive);
        _stage.Run(0.3);
        Assert.False(IsPlayedByBot);
        Assert.NotNull(_stage.Rig);
    }

    [Fact]
    public void WhoHoldsHisAimForAMinuteHasNotMoved()
    {
        _stage.StandInYard();
        _stage.TakeWeapon(Key.Digit2);
        var place = _stage.ServerCharacter.Model.Position.Value;
        _stage.Feed.Set(Key.MouseRight, true);
        _stage.Run(60);
        // Exact equality also rules out a bot that took over and walked during the minute.
        Assert.Equal(place, _stage.ServerCharacter.Model.Position.Value);
        _stage.Feed.Set(Key.MouseRight, false);
        // Once the aim is released nothing else is pressed, and 17 s are enough for the bot to
        // take over.
        _stage.Run(17);
        Assert.True(IsPlayedByBot);
    }

    /// <summary>His client reconnects, and the key that is still down is no sign of its player.</summary>
    [Theory]
    [InlineData(0.05)]
    [InlineData(0.2)]
    public void WhoLeavesSomethingOnAKeyIsReplacedByABotForGood(double delay)
    {
        _stage.Network.Delay = delay;
        _stage.StandInYard();
        _stage.Feed.Set(Key.W, true);
        // W is never released, so a key that is merely held does not keep the bot away.
        _stage.RunUntil(() => IsPlayedByBot, 20);
        for (var second = 0; second < 30; second++)
        {
            _stage.Run(1);
            Assert.True(IsPlayedByBot);
        }
    }

    [Fact]
    public void WhoseLineIsCutGetsHisSoldierBackWithTheKeyThatHeHolds()
    {
        _stage.StandInYard();
        _stage.Feed.Set(Key.W, true);
        _stage.Run(1);
        _stage.Network.Passes = _ => false;
        // Long enough for the server to give the soldier to a bot, although the player never let
        // go of W.
        _stage.Run(20);
        Assert.True(IsPlayedByBot);
        _stage.Network.Passes = null;
        _stage.Run(2);
        // Unlike a key left down on a working line, the held key counts here once messages pass
        // again.
        Assert.False(IsPlayedByBot);
    }

    /// <summary>His client reconnects, and the aim that it then sends again is no sign of its player.</summary>
    [Fact]
    public void WhoLeavesHisAimOnIsReplacedByABotForGood()
    {
        _stage.StandInYard();
        _stage.TakeWeapon(Key.Digit2);
        _stage.Feed.Set(Key.MouseRight, true);
        // A held aim keeps the soldier his for 88 s, and the bot must follow within the next 4 s.
        _stage.Run(88);
        Assert.False(IsPlayedByBot);
        _stage.RunUntil(() => IsPlayedByBot, 4);
        for (var second = 0; second < 30; second++)
        {
            _stage.Run(1);
            Assert.True(IsPlayedByBot);
        }
        // Lets go of the aim and presses a new key, which does count as a sign of the player.
        _stage.Feed.Set(Key.MouseRight, false);
        _stage.Hold(Key.W, 0.3);
        Assert.False(IsPlayedByBot);
    }
}
