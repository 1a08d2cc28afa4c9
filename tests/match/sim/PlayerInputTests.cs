/*
 * Checks how the server takes in what players send: movement by tick, look direction, shooting,
 * grenade throws and weapon changes. The first two tests create an input processor for a player ID
 * and pass messages straight to it, then read the input model that the character would follow. The
 * last one goes the whole way instead, from a joined client over the network to the server's
 * character and back. Time passes only when a test steps or runs the battle, so messages received
 * in between compete for the same ticks.
 */
namespace Tests.Simulation;

public class PlayerInputTests
{
    static readonly ExactNormalizedVector2 _left = new(-127, 0),
        _right = new(127, 0),
        _ahead = new(0, 127);

    /// <summary>
    /// The tick in StateID belongs to the last input, and the inputs before it belong to the ticks
    /// before, oldest first.
    /// </summary>
    static MessageInputClientState Message(int newestTick, params BufferedInput[] inputs)
    {
        var message = new MessageInputClientState { StateID = new((ushort)newestTick), LookDirection = Vector3.UnitZ };
        message.Inputs.AddRange(inputs);
        return message;
    }

    [Fact]
    public void EachInputCountsInItsOwnTickAndTheFirstToArriveStays()
    {
        using var battle = new ServerBattle();
        // Both calls use the same player ID: this one returns the model that holds the applied
        // input, the next one the processor that receives messages for it.
        var input = battle.Get<ManagerControllersPlayerInputs>().CreateInputProcessor(7);
        var processor = battle.Get<ManagerControllersPlayerInputs>().GetInputProcessor(7);
        battle.Run(0.2);
        int now = battle.Get<ManagerServerGameTicks>().Tick;
        // Covers the ticks now - 1, now and now + 1. The first is past, so the next step applies
        // _left and the one after it _right with the jump.
        processor.ReceiveInput(Message(now + 1, new(_ahead), new(_left), new(_right, IsJump: true)));
        // Repeats the last message one tick later. Input for past ticks, or for ticks too far ahead, is ignored.
        processor.ReceiveInput(Message(now + 2, new(_ahead), new(_ahead), new(_ahead)));
        processor.ReceiveInput(Message(now + 257, new BufferedInput(_left)));
        // A later message can't replace a tick's input. A running player could otherwise claim to stand, which makes his shots more
        // precise.
        processor.ReceiveInput(Message(now + 2, new BufferedInput(ExactNormalizedVector2.Zero)));

        // Holds direction, jump and moving flag after each of four steps. Input exists for three
        // of them; the fourth repeats the last direction. The jump counts in its own tick and is
        // not repeated.
        List<(ExactNormalizedVector2, bool, bool)> applied = [];
        for (var i = 0; i < 4; i++)
        {
            battle.Step();
            applied.Add((input.InputMoveDirection.Value, input.InputJump.Value, input.InputMove.Value));
        }
        Assert.Equal([(_left, false, true), (_right, true, true), (_ahead, false, true), (_ahead, false, true)], applied);

        // Without new input, a player runs on for a second.
        battle.Run(0.8);
        Assert.Equal(_ahead, input.InputMoveDirection.Value);
        // Together with the 0.8 seconds before, this passes the limit of one second, so the player
        // stops.
        battle.Run(0.2);
        Assert.Equal((ExactNormalizedVector2.Zero, false), (input.InputMoveDirection.Value, input.InputMove.Value));
    }

    [Fact]
    public void WhatIsNoPlaceOrDirectionChangesNothing()
    {
        using var battle = new ServerBattle();
        var input = battle.Get<ManagerControllersPlayerInputs>().CreateInputProcessor(7);
        var processor = battle.Get<ManagerControllersPlayerInputs>().GetInputProcessor(7);
        // Counts changes of the shooting model that start or continue fire, so a rejected message
        // must leave it at 0.
        var shots = 0;
        var throws = new List<MessageClientRequestThrowGrenade>();
        input.ShootingModel.OnValueChanged.AddSubscription((_, args) => shots += args.Value.IsShooting ? 1 : 0);
        input.OnReceiveRequestThrowGrenade.AddSubscription((_, args) => throws.Add(args.value));

        // Sets a valid direction first, so that the check below can tell an ignored message from a
        // model that was never set. The length of 5 is reduced to 1.
        processor.ReceiveInputLookAt(new(0, 0, 5));
        // Besides NaN, infinity and zero, 1e30 is listed because its square overflows a float, so
        // the vector can't be normalized through its length.
        foreach (
            var wrong in new[]
            {
                new Vector3(float.NaN, 0, 1),
                new Vector3(0, float.PositiveInfinity, 0),
                new Vector3(1e30f, 0, 0),
                Vector3.Zero,
            }
        )
        {
            processor.ReceiveInputLookAt(wrong);
            processor.ReceiveShooting(new() { IsShooting = true, Direction = wrong });
        }
        // Here the direction is valid, so that the position alone must cause the refusal; the next
        // message does the same with the time.
        processor.ReceiveShooting(
            new()
            {
                IsShooting = true,
                Direction = Vector3.UnitX,
                ShootingPosition = new(float.NaN),
            }
        );
        processor.ReceiveShooting(
            new()
            {
                IsShooting = true,
                Direction = Vector3.UnitX,
                VisibleWorldTime = float.NaN,
            }
        );
        processor.ReceiveRequestThrowGrenade(new() { Direction = new(float.NaN) });
        Assert.Equal(Vector3.UnitZ, input.InputLookDirection.Value);
        Assert.Equal(0, shots);
        Assert.Empty(throws);

        processor.ReceiveShooting(new() { IsShooting = true, Direction = new(0, 3, 0) });
        Assert.Equal(Vector3.UnitY, input.ShootingModel.Value.Direction);
        // Releasing the trigger takes effect even if the rest of the message is invalid, but not before the weapon could fire.
        processor.ReceiveShooting(new() { Direction = new(float.NaN) });
        Assert.True(input.ShootingModel.Value.IsShooting);
        battle.Run(0.1);
        Assert.False(input.ShootingModel.Value.IsShooting);

        // The direction is normalized, and the force is cut to a length of 10: (30, 0, 40) is 50
        // long, so it shrinks to a fifth, (6, 0, 8).
        processor.ReceiveRequestThrowGrenade(new() { Direction = new(0, 0, 3), AdditionalForce = new(30, 0, 40) });
        Assert.Equal((Vector3.UnitZ, new Vector3(6, 0, 8)), (throws[0].Direction, throws[0].AdditionalForce));
    }

    [Fact]
    public void WhatAClientSendsReachesItsOwnCharacterAlone()
    {
        using var battle = new ServerBattle();
        var one = battle.Join(1, TeamNumber.First);
        var other = battle.Join(2, TeamNumber.First);
        var mine = battle.Find(one);
        var others = battle.Find(other);
        var weapons = battle.Get<ManagerNetworkModelsWeapons>();
        var rifle = mine.CurrentActiveWeapon!.ID;
        // Weapons are listed in the order of ServerBattle.Weapons, so index 1 is the sniper's
        // rifle.
        var sniper = weapons.GetWeaponsForOwner(mine.ID)[1].ID;
        var foreign = weapons.GetWeaponsForOwner(others.ID)[1].ID;
        var from = one.Character!.Position.Value;

        one.Move = Vector2.UnitX;
        one.Look = Vector3.UnitX;
        // Asks for a weapon that belongs to the other player's character, which the server must
        // refuse, so the rifle stays in hand.
        one.Send(NetMsgType.ClientInputWeaponChange, new MessageWeaponChangeInput { WeaponID = foreign });
        battle.Run(0.5);
        Assert.Equal(rifle, mine.CurrentActiveWeapon.ID);
        one.Send(NetMsgType.ClientInputWeaponChange, new MessageWeaponChangeInput { WeaponID = sniper });
        battle.Run(0.5);
        Assert.Equal(sniper, one.Character.CurrentWeaponID.Value);
        // Distance divided by speed gives the seconds walked. The battle ran for one second, and
        // part of it is lost while input and positions travel.
        Assert.InRange((one.Character.Position.Value.X - from.X) / mine.Definition.speed, 0.8f, 1);
        Assert.Equal(new(1, 0, 0), one.Character.LookDirection.Value, (a, b) => Vector3.Distance(a, b) < 0.02f);
        Assert.Equal(others.Model.Position.Value, other.Character!.Position.Value);
        // Player 2 was placed at 2 * 2 - 10 = -6 and must still be there, untouched by the first
        // player's input.
        Assert.Equal(-6, others.Model.Position.Value.X, 0.01f);
    }
}
