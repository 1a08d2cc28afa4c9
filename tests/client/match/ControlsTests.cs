/*
 * Feeds keys, mouse counts and touches to a joined client, lets frames pass, and compares what the
 * player sees with what the server holds. xUnit builds the class anew for each case, so no case
 * inherits keys or network settings from another, and Dispose ends the stage. Step passes one
 * frame of FrameSeconds, Run passes a number of seconds, and RunUntil passes frames until its
 * condition holds. Feed.Set leaves a key as it is until the next call, so several tests hold one
 * key across menus and changes of view. Where messages matter, the test first makes Network slow,
 * uneven or silent.
 */
using Client.Views;
using Game.Views;

namespace Tests.ClientMatch;

/// <summary>Keyboard, mouse and fingers in a running match.</summary>
public sealed class ControlsTests : IDisposable
{
    /// <summary>
    /// The player starts with a yaw of 90 degrees, looking along +X. The expected angles and the
    /// walking directions below are counted from there.
    /// </summary>
    readonly ClientStage _stage = ClientStage.Join().StandInYard();

    public void Dispose() => _stage.Dispose();

    [Fact]
    public void ASteadyMouseTurnsTheSameAngleInTheSameFrameInAnyWindow()
    {
        // The same 20 counts are fed in each frame, whether it lasts 50 ms or 7 ms, so a turn
        // scaled by frame time or window size would miss the expected angle.
        foreach (var (width, height, frames) in new[] { (1280, 720, 20), (800, 600, 60), (3440, 1440, 144) })
        {
            ((NoScreen)_stage.World.Host.Screen).Size = new(width, height);
            _stage.FrameSeconds = 1.0 / frames;
            for (var frame = 0; frame < 3; frame++)
            {
                // Measured across a single step, so a turn that is smoothed over later frames
                // fails as well.
                var before = _stage.Camera.Transform.Euler;
                _stage.Feed.TurnMouse(new(20, -20));
                _stage.Step();
                var turn = _stage.Camera.Transform.Euler - before;
                Assert.Equal(20 * PlayedStage.DegreesPerCount, turn.Y, 0.01f);
                Assert.Equal(20 * PlayedStage.DegreesPerCount, turn.X, 0.01f);
            }
        }
    }

    [Fact]
    public void ASteadyFingerTurnsTheViewInEveryFrameBesideTheKeyboard()
    {
        var finger = new Vector2(800, 500);
        // The touch needs a frame of its own before it moves, since the expected angle counts only
        // the five moves after it.
        _stage.Feed.Touch(0, TouchPhase.Began, finger);
        _stage.Step();
        for (var frame = 0; frame < 5; frame++)
        {
            finger.X += 16;
            _stage.Feed.Touch(0, TouchPhase.Moved, finger);
            _stage.Step();
        }
        // Five moves of 16 pixels are 80 pixels, 80 / 1280 is 0.0625 of the width, and times 200
        // that is 12.5 degrees before the sensitivity is applied.
        Assert.Equal(90 + 5 * 16 / 1280f * 200 * ModelControlSettings.DefaultSensitivity, _stage.Camera.Transform.Euler.Y, 0.05f);
    }

    [Theory]
    [InlineData(20)]
    [InlineData(60)]
    [InlineData(144)]
    public void TheViewGlidesEvenlyAndStaysCloseToTheBody(int framesASecond)
    {
        var usual = _stage.ServerCharacter.Definition.speed;
        _stage.FrameSeconds = 1.0 / framesASecond;
        _stage.Run(1);
        _stage.Feed.Set(Key.W, true);
        // Gets the walk up to speed first, because the samples below are held against the full
        // speed.
        _stage.Run(0.4);

        List<float> speeds = [];
        List<float> lags = [];
        for (var frame = 0; frame < framesASecond; frame++)
        {
            var before = _stage.Camera.Transform.Position.X;
            _stage.Step();
            // Distance in one frame times frames per second gives units per second. Only X is
            // needed, as W walks along +X here.
            speeds.Add((_stage.Camera.Transform.Position.X - before) * framesASecond);
            // Dividing the distance by the walking speed turns it into seconds, so the limit below
            // is a delay of 30 ms and not a length. A positive lag means that the camera is behind
            // the body.
            lags.Add((_stage.Rig!.MovableCharacterComponent.Position.X - _stage.Camera.Transform.Position.X) / usual);
        }
        // With long frames a new measurement of the server's clock may add or drop one tick.
        Assert.InRange(speeds.Count(speed => Math.Abs(speed / usual - 1) > 0.03f), 0, framesASecond < 60 ? 2 : 0);
        Assert.InRange(lags.Average(), 0, 0.03f);
    }

    [Theory]
    [InlineData(60)]
    [InlineData(144)]
    public void TheViewGlidesEvenlyInThirdPersonToo(int framesASecond)
    {
        var body = _stage.Get<ManagerViewCharacters>().GetViewController(_stage.Character!.ID).Transform;
        _stage.FrameSeconds = 1.0 / framesASecond;
        // U leaves the first person, so the motion is measured on the body's own transform and not
        // on the camera.
        _stage.Press(Key.U);
        _stage.Run(1);
        _stage.Feed.Set(Key.W, true);
        _stage.Run(0.6);
        for (var frame = 0; frame < framesASecond / 2; frame++)
        {
            var before = body.Position.X;
            _stage.Step();
            // The ratio of measured to defined speed must be within 3 percent in each frame of
            // half a second, which is 30 frames at 60 and 72 at 144. No stray frame is allowed
            // here.
            Assert.Equal(1, (body.Position.X - before) * framesASecond / _stage.ServerCharacter.Definition.speed, 0.03f);
        }
    }

    [Fact]
    public void TheBodyThatThrowsThePlayersShadowHoldsHisGunAndMovesWithTheView()
    {
        var body = _stage.Get<ManagerViewCharacters>().GetViewController(_stage.Character!.ID);
        var gun = body.Object.GetBelow<ViewWeapon>()!;
        _stage.Feed.Set(Key.W, true);
        _stage.Run(0.4);
        for (var frame = 0; frame < 10; frame++)
        {
            _stage.Step();
            // Compared without a tolerance and after each step, so a body that trails the view by
            // one frame fails.
            Assert.Equal(_stage.Rig!.Transform.Position, body.Transform.Position);
        }
        // One mask holds both layers, since the body and its gun may lie on different ones. The
        // camera must draw neither of them, yet cast the shadows of both.
        var hidden = Layers.Of(body.Object.Layer, gun.Object.Layer);
        Assert.Equal((0, hidden), (_stage.Camera.Layers & hidden, _stage.Camera.ShadowLayers & hidden));
    }

    /// <summary>
    /// With the view along +X, forward is +X and left is +Z, so A expects (0, 0, 1).
    /// </summary>
    [Theory]
    [InlineData(Key.W, 1, 0)]
    [InlineData(Key.S, -1, 0)]
    [InlineData(Key.A, 0, 1)]
    [InlineData(Key.D, 0, -1)]
    public void EachKeyWalksItsOwnWay(Key key, float x, float z)
    {
        var start = _stage.ServerCharacter.Model.Position.Value;
        _stage.Hold(key, 0.5);
        _stage.Run(0.3);
        var way = _stage.ServerCharacter.Model.Position.Value - start;
        // Normalizing leaves only the direction, so the distance walked does not matter. A body
        // that has not moved gives NaN, which lies outside the range and fails too.
        Assert.InRange(Vector3.Distance(new(x, 0, z), Vector3.Normalize(way)), 0, 0.05f);
    }

    [Fact]
    public void TheFirstPersonCameraNeverTouchesAWall()
    {
        // The farthest corner of the near plane in the widest window.
        var reach = _stage.Camera.Near * new Vector3(0.58f * 21 / 9, 0.58f, 1).Length();
        // One slot is enough, because the test asks only whether anything is hit at all.
        var found = new Collider[1];
        _stage.Feed.Set(Key.W, true);
        // W stays down while the player jumps every 50 frames and turns by 77 degrees every 200,
        // so the nine turns lead him to walls at changing angles. Turn also lets the frame pass,
        // which is why it is called with zero in the other frames.
        for (var frame = 0; frame < 1800; frame++)
        {
            _stage.Feed.Set(Key.Space, frame % 50 == 0);
            _stage.Turn(frame % 200 == 199 ? 77 : 0, 0);
            Assert.Equal(
                0,
                _stage.World.Physics.OverlapSphere(
                    _stage.Camera.Transform.Position,
                    reach,
                    Layers.Of(PhysicsLayers.Level),
                    found,
                    Triggers.Skip
                )
            );
        }
    }

    [Fact]
    public void TheMenuAndTheLayoutEditorStopThePlayerAndFreeTheCursor()
    {
        _stage.Feed.Set(Key.W, true);
        _stage.Run(0.2);
        _stage.Press(Key.Escape);
        _stage.Run(0.5);
        // Read only after half a second in the menu, when the walk has ended, so that later
        // movement can come only from the key that is still down.
        var place = _stage.ServerCharacter.Model.Position.Value;
        _stage.Click("key_contol_settings_control");
        _stage.Turn(30, 0);
        _stage.Run(0.5);
        Assert.True(_stage.IsOpen(GUIMap.ViewCustomizeControlDialog));
        Assert.False(_stage.IsOpen(GUIMap.ViewDialogBattleMenu));
        Assert.False(_stage.World.Input.CursorCaptured);
        Assert.Equal(place.X, _stage.ServerCharacter.Model.Position.Value.X, 0.001f);
        // The turn by 30 degrees made while the editor was open must leave the yaw at its starting
        // value.
        Assert.Equal(90, _stage.Camera.Transform.Euler.Y, 0.01f);

        // One Escape leads from the editor straight back into the match. W has been down since the
        // start, so he walks on without a new press.
        _stage.Press(Key.Escape);
        _stage.Run(0.5);
        Assert.False(_stage.Gui.IsBlocked);
        Assert.True(_stage.World.Input.CursorCaptured);
        Assert.True(_stage.ServerCharacter.Model.Position.Value.X > place.X + 1);
    }

    [Fact]
    public void TheMenuOpensWhileOneLooksThroughAScope()
    {
        _stage.TakeWeapon(Key.Digit2);
        _stage.Feed.Set(Key.MouseRight, true);
        _stage.RunUntil(() => _stage.IsOpen(GUIMap.ViewSniperAim));
        _stage.Press(Key.Escape);
        Assert.True(_stage.IsOpen(GUIMap.ViewDialogBattleMenu));
    }

    [Fact]
    public void AClickFiresOneSingleShotEvenBetweenTwoFixedSteps()
    {
        _stage.TakeWeapon(Key.Digit2);
        var rounds = _stage.ServerWeapon.Bullets.Value;
        _stage.FrameSeconds = 0.001;
        // Frames of 1 ms let the press fall where less than a tenth of a fixed step has passed, so
        // that frames and fixed steps see it at different times.
        _stage.RunUntil(() => _stage.World.FixedStepProgress < 0.1f);
        _stage.Feed.Set(Key.MouseLeft, true);
        _stage.Run(0.01);
        _stage.FrameSeconds = 0.02;
        // The button is still down for these 3 s, so the count also shows that holding it fires no
        // second shot.
        _stage.Run(3);
        Assert.Equal(rounds - 1, _stage.ServerWeapon.Bullets.Value);
    }

    [Theory]
    [InlineData(20)]
    [InlineData(60)]
    [InlineData(144)]
    [InlineData(240)]
    public void AClickFiresOneRoundOfAnAutomaticRifleEvenOnAnUnsteadyLine(int framesASecond)
    {
        _stage.Network.Delay = 0.1;
        _stage.Network.Jitter = 0.05;
        _stage.Network.Loss = 0.05;
        _stage.FrameSeconds = 1.0 / framesASecond;
        var rounds = _stage.ServerWeapon.Bullets.Value;
        for (var click = 0; click < 20; click++)
        {
            _stage.Feed.Set(Key.MouseLeft, true);
            _stage.Step();
            // The button is down for one frame only, from 50 ms at 20 frames a second to about 4
            // ms at 240.
            _stage.Feed.Set(Key.MouseLeft, false);
            _stage.RunUntil(() => _stage.Rig!.Hand.ViewModel.IsShooting.Value, 0.1);
            _stage.Run(0.6);
            // Checked after each click, so a lost round and a doubled one cannot cancel each other
            // out.
            Assert.Equal(--rounds, _stage.ServerWeapon.Bullets.Value);
        }
    }

    [Fact]
    public void TheKeyOfAnEmptyGrenadeSlotChangesNothing()
    {
        var rifle = _stage.ServerWeapon;
        // Empties the slot on the server, and Single throws unless the player owns exactly one
        // thrower. The wait that follows lets the client learn of the new count.
        _stage
            .GetOfServer<ManagerNetworkModelsWeapons>()
            .GetWeaponsForOwner(_stage.Character!.ID)
            .OfType<ModelWeaponGrenadeHandThrower>()
            .Single()
            .Bullets.Value = 0;
        _stage.Run(0.6);
        _stage.Press(Key.Digit3);
        _stage.Run(0.3);
        Assert.Equal(rifle.ID, _stage.Rig!.Model.WeaponModel.ID);
    }

    [Fact]
    public void ChangingToThirdPersonEndsTheFireAndChangingBackResumesIt()
    {
        _stage.Feed.Set(Key.MouseLeft, true);
        _stage.RunUntil(() => _stage.ServerWeapon.IsShooting.Value);
        _stage.Press(Key.U);
        _stage.Run(0.3);
        // The rig exists only in first person, so null proves that the view has changed while the
        // fire button is still down.
        Assert.Null(_stage.Rig);
        Assert.False(_stage.ServerWeapon.IsShooting.Value);

        _stage.Press(Key.U);
        _stage.RunUntil(() => _stage.ServerWeapon.IsShooting.Value, 2);
    }

    [Fact]
    public void AFireMessageThatComesLateDoesNotOutliveTheFirstPerson()
    {
        _stage.Network.Delay = 0.05;
        _stage.Network.Jitter = 0.03;
        // Jitter changes the order of arrival from round to round, so the race is run ten times.
        for (var time = 0; time < 10; time++)
        {
            _stage.Feed.Set(Key.MouseLeft, true);
            _stage.RunUntil(() => _stage.ServerWeapon.IsShooting.Value);
            _stage.Press(Key.U);
            _stage.Run(0.3);
            Assert.False(_stage.ServerWeapon.IsShooting.Value);
            // Released before the return to first person, where a held button would resume the
            // fire and spoil the next round.
            _stage.Feed.Set(Key.MouseLeft, false);
            _stage.Press(Key.U);
            _stage.Run(0.1);
        }
    }

    [Fact]
    public void TheHandsShowTheWeaponThatWasAskedForLastUntilTheServerSaysNo()
    {
        _stage.Network.Delay = 0.03;
        var rifle = _stage.ServerWeapon.ID;
        List<string> shown = [];
        var hands = _stage.Rig!.Model;
        // Records each change of the weapon shown. An answer to an earlier key that put an older
        // weapon back into the hands would add an entry to the expected three.
        hands.CurrentWeaponDef.OnValueChanged.AddSubscription((_, args) => shown.Add(args.Value.DefinitionId));
        foreach (var slot in new[] { Key.Digit2, Key.Digit1, Key.Digit2 })
        {
            _stage.Press(slot);
            _stage.Run(0.07);
        }
        _stage.Run(1);
        Assert.Equal(["Def_Weapon_Hawk", "Def_Weapon_Separator", "Def_Weapon_Hawk"], shown);
        Assert.NotEqual(rifle, _stage.ServerWeapon.ID);

        // With no message passing, the client shows the rifle on its own account after 0.1 s and
        // must take it back by 0.5 s, as no confirmation comes.
        _stage.Network.Passes = _ => false;
        _stage.Press(Key.Digit1);
        _stage.Run(0.1);
        Assert.Equal(rifle, hands.WeaponModel.ID);
        _stage.Run(0.4);
        Assert.NotEqual(rifle, hands.WeaponModel.ID);
        _stage.Network.Passes = null;
        // No key is pressed again, so the rifle has to come from the earlier request once the line
        // is open.
        _stage.RunUntil(() => hands.WeaponModel.ID == rifle, 2);
    }

    [Fact]
    public void ASightThatIsRaisedBeforeTheServerHasConfirmedTheWeaponStaysUp()
    {
        _stage.TakeWeapon(Key.Digit2);
        // Slowed only after the first change is complete, so the sight races with the change back
        // to the rifle alone.
        _stage.Network.Delay = 0.05;
        _stage.Press(Key.Digit1);
        _stage.Run(0.1);
        _stage.Press(Key.MouseRight);
        _stage.Run(1);
        Assert.True(_stage.ServerWeapon.IsAim.Value);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(0.1)]
    public void WhoPutsAWeaponAwayInItsReloadIsNotSeenReloadingTheNextOne(double secondsOfReload)
    {
        _stage.Network.Delay = 0.35;
        _stage.Run(4);
        _stage.Press(Key.MouseLeft);
        _stage.Run(1);
        _stage.Press(Key.R);
        _stage.Run(secondsOfReload);
        _stage.Press(Key.Digit2);
        for (var frame = 0; frame < 60; frame++)
        {
            // Checked before the step, so the very frame in which the key was pressed counts too.
            Assert.NotEqual(ViewMyHand.RELOAD_STATE, _stage.Rig!.Hand.CurrentStateName);
            _stage.Step();
        }
    }

    [Fact]
    public void AReloadLowersTheScopeOnlyUntilItsEndWhileTheRightButtonIsHeld()
    {
        _stage.TakeWeapon(Key.Digit2);
        _stage.Feed.Set(Key.MouseRight, true);
        _stage.Run(0.5);
        _stage.Press(Key.MouseLeft);
        _stage.Run(1.5);
        _stage.Press(Key.R);
        _stage.RunUntil(() => _stage.ServerWeapon.State.Value == WeaponState.Reload);
        _stage.Run(0.5);
        Assert.Equal(1, _stage.Get<CameraController>().ZoomFactor);

        _stage.RunUntil(() => _stage.ServerWeapon.State.Value == WeaponState.Ready);
        _stage.Run(0.5);
        // A factor of 1 is the plain view. A weapon with a zoom of 4 would give 0.25, reached here
        // without a new press of the right button.
        Assert.Equal(1 / _stage.Rig!.Model.CurrentWeaponDef.Value.Zoom, _stage.Get<CameraController>().ZoomFactor);
        Assert.True(_stage.ServerWeapon.IsAim.Value);
    }

    [Fact]
    public void AGrenadeIsThrownByHandEvenIfSniperRiflesFireByThemselves()
    {
        _stage.Settings.AutoShootingSingleshotSniper.Value = true;
        _stage.AddTarget();
        _stage.TakeWeapon(Key.Digit3);
        // Gives automatic fire a second with a target present, in which no grenade may leave the
        // hand.
        _stage.Run(1);
        var grenades = Assert.IsType<ModelWeaponGrenadeHandThrower>(_stage.ServerWeapon);
        Assert.Equal(3, grenades.Bullets.Value);

        _stage.Press(Key.MouseLeft);
        _stage.Run(0.5);
        Assert.Equal(2, grenades.Bullets.Value);
    }

    [Fact]
    public void TheGunThatFollowsAGrenadeIsDrawnFromItsFirstFrameOn()
    {
        _stage.TakeWeapon(Key.Digit3);
        _stage.Press(Key.MouseLeft);
        var hands = _stage.Rig!.Hand;
        // Stops at the first frame in which the hands hold the next gun, so the step after it
        // would reveal a jump from a wrong first pose.
        _stage.RunUntil(() => hands.CurrentWeapon.Definition is not DefinitionWeaponGrenadeHandThrower);
        var before = PlaceOfGun();
        _stage.Step();
        Assert.InRange(Vector3.Distance(before, PlaceOfGun()), 0, 0.02f);

        // Measured relative to the hands, so that movement of the view does not count as movement
        // of the gun.
        Vector3 PlaceOfGun() => hands.Transform.ToLocal(hands.CurrentWeapon.Transform.Position);
    }

    [Fact]
    public void AShotCountsAsAimedHoweverItsMessagesOvertakeEachOther()
    {
        _stage.TakeWeapon(Key.Digit2);
        _stage.Network.Delay = 0.05;
        _stage.Network.Jitter = 0.03;
        var rifle = _stage.ServerWeapon;
        // One attack a second fits the 1.4 s that each touch takes below, so the rate of fire
        // holds back no shot.
        _stage.ServerCharacter.CurrentActiveWeapon!.LevelWeaponInfo.AttackPerSeconds = 1;
        List<bool> shots = [];
        // Notes whether the server's rifle is aimed at the very moment of its shot.
        rifle.OnShoot.AddSubscription((_, _) => shots.Add(rifle.IsAim.Value));
        var button = _stage.World.Find<GuiViewInputVariantSingleshotSniperCommon>()!.AimButton.Transform.Position.AsVector2();
        for (var touch = 0; touch < 20; touch++)
        {
            rifle.Bullets.Value = 5;
            _stage.Feed.Touch(0, TouchPhase.Began, button);
            _stage.Run(0.8);
            _stage.Feed.Touch(0, TouchPhase.Ended, button);
            _stage.Run(0.6);
            Assert.False(rifle.IsAim.Value);
        }
        // Needs exactly twenty aimed shots, so a missing or doubled one fails as well as an
        // unaimed one.
        Assert.Equal(Enumerable.Repeat(true, 20), shots);
    }

    [Fact]
    public void TheRightButtonTogglesTheSightWhichSlowsTheLook()
    {
        _stage.Press(Key.MouseRight);
        _stage.Run(0.6);
        var zoom = _stage.Get<CameraController>().ZoomFactor;
        Assert.True(zoom < 1 && _stage.ServerWeapon.IsAim.Value);
        _stage.Turn(10, 0);
        // The turn shrinks with the zoom factor: at 0.5, a turn of 10 degrees would end at 95.
        Assert.Equal(90 + 10 * zoom, _stage.Camera.Transform.Euler.Y, 0.01f);

        _stage.Press(Key.MouseRight);
        _stage.RunUntil(() => !_stage.ServerWeapon.IsAim.Value, 1);
    }

    [Theory]
    [InlineData(TeamNumber.Second, false, true)]
    [InlineData(TeamNumber.First, false, false)]
    [InlineData(TeamNumber.Second, true, false)]
    public void TheAssistanceTurnsToAnEnemyInSightAndFires(TeamNumber team, bool isBehindWall, bool helps)
    {
        if (isBehindWall)
        {
            var wall = _stage.World.Create("Wall");
            wall.Layer = PhysicsLayers.Level;
            // Stands 2 units ahead across the line of sight, 6 wide and 4 high, on the layer of
            // the level.
            wall.Transform.Position = PlayedStage.Yard + new Vector3(2, 1, 0);
            wall.Add<BoxCollider>(box => box.Size = new(0.2f, 4, 6));
        }
        _stage.AddTarget(team);
        // Turns the view to 92 degrees. Without help it stays there, above the limit of 91.5, and
        // with help it comes back towards the target. The settings are switched on only after
        // this, so they cannot disturb the starting values.
        _stage.Turn(2, -3);
        var rounds = _stage.ServerWeapon.Bullets.Value;
        _stage.Settings.AutoAim.Value = true;
        _stage.Settings.AutoShooting.Value = true;
        _stage.Run(1.2);

        Assert.Equal(helps, _stage.Camera.Transform.Euler.Y < 91.5f);
        Assert.Equal(helps, _stage.ServerWeapon.Bullets.Value < rounds);
    }
}
