/*
 * Plays hits, kills and deaths on the server and checks what the client's HUD and sounds make of
 * them. The constructor joins a match, waits for the input screen and places an enemy two units
 * along +X, so right is positive X in the direction checks. Hit sends damage through the server
 * and lets a quarter of a second pass, after which the tests search the client's world with
 * FindAll. Some tests skip the server and change client models or dispatch client events, to reach
 * states that are hard to bring about in play.
 */
using Game.Sound;
using Tests.ClientMatch;

namespace Tests.Hud;

/// <summary>The whole client in a team fight with one enemy, who stands to the player's right.</summary>
public sealed class BattleFeedbackTests : IDisposable
{
    readonly ClientStage _stage = ClientStage.Join();
    readonly ControllerCharacter _enemy;

    public BattleFeedbackTests()
    {
        _stage.Play();
        _stage.RunUntil(() => _stage.IsOpen(GUIMap.ViewPlayerInputScreen));
        _stage.Run(0.5);
        // Created once the input screen is open, because the position is taken from the player's
        // character on the server.
        _enemy = _stage.Server.CreateCharacter(TeamNumber.Second, Me.Model.Position.Value + 2 * Vector3.UnitX);
        _stage.Run(0.5);
    }

    /// <summary>
    /// Read anew at each use, so it follows whatever character the stage currently has for the
    /// player.
    /// </summary>
    ControllerCharacter Me => _stage.ServerCharacter;

    float Overlay => FindAll<GuiViewComponentCanvasPowerFlickering>()[0].CanvasGroup.Alpha;

    /// <summary>
    /// Sectors of the hit indicator that are visible now. AngleVector points from the center
    /// towards the attacker: X is near 1 for one on the right and near -1 for one on the left.
    /// </summary>
    IEnumerable<Vector2> LitSectors =>
        FindAll<GuiViewComponentSelfHitVisualizer>()[0]
            .HitSettings.Where(sector => sector.AlphaSetter.Alpha > 0)
            .Select(sector => sector.AngleVector);

    public void Dispose() => _stage.Dispose();

    [Fact]
    public void AHitPointsAtTheAttackerEvenAfterAnotherWasRemoved()
    {
        var leaver = _stage.Server.CreateCharacter(TeamNumber.Second, Me.Model.Position.Value - 2 * Vector3.UnitX);
        _stage.Run(0.5);
        Hit(leaver, Me, 1);
        Assert.True(LitSectors.Single().X < -0.9f);
        _stage.GetOfServer<ManagerControllerCharacters>().RemoveController(leaver.ID);
        // Well short of the time a mark normally lasts, so it is the attacker's removal that
        // clears it.
        _stage.Run(0.3);
        Assert.Empty(LitSectors);
        Assert.Empty(FindAll<GuiViewAttackWidget>());

        Hit(_enemy, Me, 1);
        // A second hit by the same attacker must renew the marks, not add to them; Single fails on
        // two.
        Hit(_enemy, Me, 1);
        Assert.True(LitSectors.Single().X > 0.9f);
        Assert.True(FindAll<GuiViewAttackWidget>().Single().Transform.LocalPosition.X > 100);
        // Damage the player takes brings up no flying number; those belong to damage he deals.
        Assert.Empty(FindAll<WidgetFlyText>());
        _stage.Run(1.1);
        Assert.Empty(LitSectors);
        Assert.Empty(FindAll<GuiViewAttackWidget>());
    }

    [Fact]
    public void WhoHurtsHimselfIsShownNoAttacker()
    {
        // Dealer and target are the same, so there is no direction to point in.
        Hit(Me, Me, 1);
        Assert.Empty(LitSectors);
        Assert.Empty(FindAll<GuiViewAttackWidget>());
    }

    [Fact]
    public void TheLowHealthOverlayGoesWhenItIsNoLongerWatched()
    {
        // Leaves the player 10 health, low enough for the overlay to show.
        Hit(_enemy, Me, Me.Model.Health - 10);
        _stage.Run(1);
        Assert.True(Overlay > 0.3f);
        _stage.Get<ManagerLowHpVisualizer>().StopWatch();
        // Takes the remaining 10 points. A watcher still at work would raise the overlay again.
        Hit(_enemy, Me, 10);
        _stage.Run(1.5);
        Assert.InRange(Overlay, 0, 0.01f);
    }

    [Fact]
    public void AMaximumHealthOfZeroShowsNoOverlayAndAnEmptyBar()
    {
        // Set on the client's models, since this is about the display. With health and maximum
        // both zero, a plain division would be 0 / 0 and give no usable share.
        foreach (var character in _stage.Get<ManagerNetworkModelsCharacters>().Models.Values)
        {
            character.Attributes.HealthBasedAttribute.Value.Value = 0;
            character.Health = 0;
        }
        var overlay = (ModelsComponentContainer)
            _stage.Gui.History.Single(screen => screen.ViewDescription == GUIMap.ViewLowHpScreen).Controller.ViewModel;
        // A power of 1 means no overlay here, while the health bar must read 0.
        Assert.Equal(1, ((ModelComponentFloat)overlay.ComponentsModels[GuiControllerLowHpScreen.PowerKey]).Value.Value);
        Assert.Equal(0, _stage.Get<GuiControllerGameHud2D>().CharacterHpBarControllers[_enemy.ID].ViewModel.Progress.Value);
    }

    [Fact]
    public void AnEnemyShowsHisHealthUnderTheCrosshairAndHisDeathInBothFeeds()
    {
        // Assert.Single also shows that the player has no bar for himself, just one for the enemy.
        var panel = Assert.Single(_stage.Get<GuiControllerGameHud2D>().CharacterHpBarControllers).Value.ViewModel;
        Assert.False(panel.IsVisibleArrow.Value || panel.IsVisibleHpBar.Value);
        // Turns towards +X, where the enemy stands, to bring him under the crosshair.
        _stage.Get<CameraController>().SetLookDirection(Vector3.UnitX);
        _stage.RunUntil(() => panel.IsVisibleArrow.Value && panel.IsVisibleHpBar.Value);
        Assert.Equal(UnionType.Enemy, panel.Union.Value);

        Hit(Me, _enemy, _enemy.Model.MaxHealth / 4);
        // The quarter is a whole-number division, so the share left may differ slightly from 0.75.
        // The flying number must show the same whole number.
        Assert.Equal(0.75f, panel.Progress.Value, 0.02f);
        Assert.Equal($"{_enemy.Model.MaxHealth / 4}", FindAll<WidgetFlyText>().Single().Label.Text);
        Hit(Me, _enemy, _enemy.Model.Health);
        _stage.Run(0.4);
        Assert.False(FindAll<GuiViewCharacterInfoPanel>().Single().IsPlateShown);
        _stage.Run(0.6);
        Assert.Empty(FindAll<WidgetFlyText>());
        // The player dealt all of the damage, so his contribution is 100.
        Assert.Equal("100", FindAll<ViewKillingRowWithContribution>().Single().LabelContribution.Text);
        Assert.Single(FindAll<ViewKillingRowWithWeapon>());
        Assert.False(panel.IsVisibleArrow.Value);
    }

    [Fact]
    public void TheOwnDeathEndsTheRowOfAnOwnKillAndALateKillAddsNone()
    {
        var other = _stage.Server.CreateCharacter(TeamNumber.Second, Me.Model.Position.Value - 2 * Vector3.UnitX);
        _stage.Run(0.5);
        Hit(Me, _enemy, _enemy.Model.Health);
        Assert.Single(FindAll<ViewKillingRowWithContribution>());

        Hit(other, Me, Me.Model.Health);
        _stage.Run(0.3);
        // The player's own death removes the row under the crosshair; the kill feed is not
        // affected, as the count below shows.
        Assert.Empty(FindAll<ViewKillingRowWithContribution>());

        // As by a grenade that was thrown before.
        Hit(Me, other, other.Model.Health);
        // Three deaths, three rows: the enemy, the player and the other one.
        Assert.Equal(3, FindAll<ViewKillingRowWithWeapon>().Count);
        Assert.Empty(FindAll<ViewKillingRowWithContribution>());
    }

    [Fact]
    public void ThePlatesOfCharactersInLineAreStackedAndGoWhenThePlayerDies()
    {
        var me = _stage.StandInYard().ServerCharacter;
        // With the other enemy at 6 units along the same line, both plates would cover each other
        // unless one is lifted.
        _enemy.Move(PlayedStage.Yard + new Vector3(5, 0, 0));
        _stage.Server.CreateCharacter(TeamNumber.Second, PlayedStage.Yard + new Vector3(6, 0, 0));
        _stage.Run(1);
        var panels = FindAll<GuiViewCharacterInfoPanel>();
        Assert.Equal([true, true], panels.Select(panel => panel.IsPlateShown));
        var lead = GetLead();
        // Either panel may come first in the list, so just the size of the gap is checked here.
        // Later the signed lead is compared, which would turn negative if the plates swapped
        // places.
        Assert.InRange(MathF.Abs(lead), 35, 37);

        // They keep their order when the nearer one falls back a little behind the other.
        _enemy.Move(PlayedStage.Yard + new Vector3(6.3f, 0, 0));
        _stage.Run(1);
        Assert.Equal(lead, GetLead(), 1f);

        // Once one of them has stepped out of the line, the other's plate comes down without a leap.
        _enemy.Move(PlayedStage.Yard + new Vector3(5, 0, 3));
        var lifts = panels.ConvertAll(panel => panel.Plate.LocalPosition.Y);
        // The condition also does the checking: it compares each lift with the one from the check
        // before, and a jump of more than 12 fails. The wait ends when both plates are back within
        // 1 of their resting height.
        _stage.RunUntil(() =>
        {
            var before = lifts;
            lifts = panels.ConvertAll(panel => panel.Plate.LocalPosition.Y);
            Assert.All(before.Zip(lifts), lift => Assert.InRange(MathF.Abs(lift.First - lift.Second), 0, 12));
            return lifts.TrueForAll(lift => lift < 1);
        });

        // After a look over the shoulder, they are where they were.
        _stage.Turn(180, 0);
        _stage.Turn(-180, 0);
        // Checked right after the turns with no extra time, so a plate that had to sink back again
        // would be caught.
        Assert.All(panels, panel => Assert.InRange(panel.Plate.LocalPosition.Y, 0, 1));

        _stage.Server.Kill(me, _enemy);
        _stage.Run(2);
        Assert.Equal([false, false], panels.Select(panel => panel.IsPlateShown));

        // How much higher the first plate hangs than the second.
        float GetLead() =>
            panels[0].Transform.LocalPosition.Y
            + panels[0].Plate.LocalPosition.Y
            - panels[1].Transform.LocalPosition.Y
            - panels[1].Plate.LocalPosition.Y;
    }

    [Fact]
    public void WhoComesBackToLifeSeesNobodyThroughWalls()
    {
        var me = _stage.StandInYard().ServerCharacter;
        _enemy.Move(PlayedStage.Yard + new Vector3(5, 0, 0));
        _stage.Run(1);
        _stage.Server.Kill(me, _enemy);
        _stage.Run(5.5);
        // The camera goes with the killer to his friends.
        for (var friend = 1; friend < 8; friend++)
            _stage.Server.CreateCharacter(TeamNumber.Second, new(0, 0, 27 + 0.5f * friend));
        // The friends stand behind one another from z 27.5 to 30.5, and the killer joins the head
        // of their row.
        _enemy.Move(new(0, 0, 27));
        _stage.Run(2);
        // Space brings the player back; the rig exists again once he has a body to look from.
        _stage.Press(Key.Space);
        _stage.RunUntil(() => _stage.Rig is not null);
        // Looks at every single frame after the return, since a plate that flashed up for one
        // frame would be missed by a longer run.
        for (var frame = 0; frame < 6; frame++, _stage.Step())
            Assert.All(
                FindAll<GuiViewCharacterInfoPanel>(),
                panel => Assert.Equal((0, 0), (panel.NickGroup.Alpha, panel.ArrowGroup.Alpha))
            );
    }

    [Fact]
    public void ThePlayerHearsHitsOnHimselfAndHisDeath()
    {
        var sounds = _stage.Get<SoundManager>();
        // A hit plays one of three variants, so the checks ask for any of them.
        var hits = new[] { "hit1", "hit2", "hit3" }.Select(hit => sounds.GetSoundInfo(hit).Clip).ToList();
        var death = sounds.GetSoundInfo("death").Clip;
        Hit(Me, _enemy, 1);
        // Hitting someone else must not play the sounds for being hit.
        Assert.Empty(PlayingClips().Intersect(hits));

        Hit(_enemy, Me, 1);
        Assert.Single(PlayingClips().Intersect(hits));
        Assert.DoesNotContain(death, PlayingClips());
        Hit(_enemy, Me, Me.Model.Health);
        Assert.Contains(death, PlayingClips());
    }

    [Fact]
    public void TheAnnouncerCallsOwnCombosAndThoseOfOthersFromThreeOn()
    {
        (ID Killer, byte Count, bool IsFirst, string? Sound)[] cases =
        [
            (_enemy.ID, 2, false, null),
            (_enemy.ID, 1, false, null),
            (Me.ID, 1, false, "kill"),
            (Me.ID, 2, true, "firstBlood"),
            (Me.ID, 2, false, "combo2"),
            (_enemy.ID, 3, false, "combo3"),
            (_enemy.ID, 9, false, "combo5"),
        ];
        var sounds = _stage.Get<SoundManager>();
        // Others are announced from three kills on, the player from his first. First blood goes
        // before the count, so 2 with it is not combo2, and a count of 9 ends at combo5.
        foreach (var (killer, count, isFirst, sound) in cases)
        {
            var before = PlayingClips();
            _stage
                .Get<ManagerNetworkModelGlobalGameData>()
                .BattleEvents.OnKillCombo.Dispatch(
                    this,
                    new()
                    {
                        KillerID = killer,
                        KillCount = count,
                        IsFirstBlood = isFirst,
                    }
                );
            // Except drops clips that were already playing, so each case needs a sound that no
            // earlier case used. Null means that nothing new may start.
            Assert.Equal(sound is null ? null : sounds.GetSoundInfo(sound).Clip, PlayingClips().Except(before).SingleOrDefault());
        }
    }

    /// <summary>
    /// Holds null for a playing source that has no clip.
    /// </summary>
    List<SoundClip?> PlayingClips() => [.. FindAll<AudioSource>().Where(source => source.IsPlaying).Select(source => source.Clip)];

    /// <summary>
    /// The weapon is the player's even if the enemy deals the damage. The time run here adds to the
    /// waits in the tests: a Hit followed by Run(0.4) is 0.65 seconds old.
    /// </summary>
    void Hit(ControllerCharacter dealer, ControllerCharacter target, int damage)
    {
        _stage
            .GetOfServer<ManagerDamages>()
            .TakeDamage(dealer.ID, target.ID, Me.Model.CurrentWeaponID.Value, damage, CharacterHitType.Body);
        _stage.Run(0.25);
    }

    List<T> FindAll<T>()
        where T : class
    {
        List<T> found = [];
        _stage.World.FindAll(found);
        return found;
    }
}
