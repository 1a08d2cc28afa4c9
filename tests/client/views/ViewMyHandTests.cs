/*
 * Checks the player's own hands and weapon on a Range: shots, recoil, aiming, reloading, changing
 * weapons, crosshair, grenades, and the messages sent to the server. Tests usually call Arm, which
 * returns the hands with the weapon already taken out, then give input through the hand's Change
 * methods and step the world. Each test case gets a new Range, and its disposal fails the case if
 * an error was reported. Switch replaces the weapon in the character's model and in the hands
 * together, because the hands report no fire for a weapon that is not the character's current one.
 */
using Client.Views;
using Core.EventSystem;
using Core.Logging;
using Game.DevTools;
using Game.Views;
using NotEngineApplication.Network.UDP;

namespace Tests.Views;

public sealed class ViewMyHandTests : IDisposable
{
    readonly Range _range = new();

    ViewStage Stage => _range.Stage;

    /// <summary>Degrees that the player looks up.</summary>
    float Pitch => float.RadiansToDegrees(MathF.Asin(Stage.Camera.Camera.Transform.Forward.Y));

    public void Dispose() => _range.Dispose();

    [Fact]
    public void FlashTracerKickAndSoundComeInTheFrameOfTheShot()
    {
        var hand = _range.Arm(Range.Rifle);
        var muzzle = hand.CurrentWeapon.Transform.GetPart("Muzzle");
        // Read before the shot, because the recoil moves the muzzle in the same step.
        var start = muzzle.Position;

        hand.ChangeShooting(true);
        // A single step: a flash, tracer, kick or sound that came one frame later would fail.
        _range.World.Step(World.FixedStep);

        Assert.True(muzzle.GetPart("Star").Object.Get<Renderer>()!.IsEnabled);
        Assert.True(Vector3.Distance(start, Assert.Single(Stage.Get<ManagerViewProjectiles>().Projectiles).Transform.Position) < 0.01f);
        Assert.True(Stage.Camera.Camera.Transform.Forward.Y > 0.001f);
        Assert.Equal(1, _range.Playing("rifleShot"));
    }

    [Theory]
    [InlineData(Range.Rifle, 9)]
    [InlineData("Def_Weapon_Thompson", 14)]
    [InlineData(Range.Carbine, 2.6f)]
    public void TracersKeepTheWeaponsRateAndTheViewSettlesWhereItWas(string weapon, float shotsASecond)
    {
        ((DefinitionWeapon)Stage.Get<IDefinitionHolder>()[weapon]).AttackPerSeconds = shotsASecond;
        // The rate was changed before the weapon is taken out, so the weapon works with it from
        // its start.
        var hand = _range.Arm(weapon);
        var tracers = 0;
        var alive = 0;

        hand.ChangeShooting(true);
        _range.Run(
            3,
            () =>
            {
                var now = Stage.Get<ManagerViewProjectiles>().Projectiles;
                // Counts new tracers: a bullet that is still at its starting point, or an additional ray.
                tracers += now is [.., ViewFastBulletProjectile bullet]
                    ? (bullet.Transform.Position == bullet.From ? 1 : 0)
                    : Math.Max(now.Count - alive, 0);
                // Updated in every frame, so that the count above compares with the frame before
                // and projectiles that have vanished do not hide new ones.
                alive = now.Count;
            }
        );
        hand.ChangeShooting(false);
        // Leaves the last kick 0.6 s to die away; after that the view must be level again, with no
        // drift left over from the burst.
        _range.Run(0.6);

        // For the rifle, 3 s at 9 shots are 27, so 25.5 to 28 are accepted. The margin covers
        // where the first and last shots fall in the interval.
        Assert.InRange(tracers, 3 * shotsASecond - 1.5f, 3 * shotsASecond + 1);
        Assert.Equal(0, Stage.Camera.Camera.Transform.Forward.Y, 0.0001f);
    }

    /// <summary>The highest and the mean lift of the view in degrees, while the trigger is held for four seconds.</summary>
    [Theory]
    [InlineData(Range.Rifle, 9, 0.88f, 0.7f)]
    [InlineData("Def_Weapon_Thompson", 14, 0.78f, 0.69f)]
    [InlineData("Def_Weapon_AK47", 6, 1.1f, 0.77f)]
    [InlineData("Def_Weapon_Nightmare", 8, 0.72f, 0.57f)]
    [InlineData(Range.Carbine, 2.6f, 2.54f, 1.05f)]
    [InlineData(Range.Sniper, 0.9f, 5.45f, 0.9f)]
    [InlineData("Def_Weapon_Splitter", 1.5f, 3.63f, 0.9f)]
    public void AGunLiftsTheViewAlikeAtEveryFrameRate(string weapon, float shotsASecond, float highest, float mean)
    {
        ((DefinitionWeapon)Stage.Get<IDefinitionHolder>()[weapon]).AttackPerSeconds = shotsASecond;
        var hand = _range.Arm(weapon);
        // One hand goes through all the rates, so each round relies on the view having come back
        // to level after the one before.
        foreach (var rate in new[] { 20, 30, 60, 144, 240 })
        {
            hand.ChangeShooting(true);
            List<float> lifts = [];
            // 4 * rate steps of 1 / rate seconds are 4 s at every rate, from 80 steps to 960.
            while (lifts.Count < 4 * rate)
            {
                // Refilled before each step, so that an empty magazine never interrupts the burst.
                hand.CurrentWeapon.WeaponModel.Bullets.Value = 30;
                _range.World.Step(1.0 / rate);
                lifts.Add(Pitch);
            }
            hand.ChangeShooting(false);
            _range.Run(1.5);

            // At 20 frames a second the peak is sampled coarsely, so a third is allowed instead of
            // a fifth. For the rifle's 0.88 degrees that is 0.59 to 1.17 instead of 0.70 to 1.06.
            var tolerance = rate < 30 ? 1 / 3f : 0.2f;
            Assert.InRange(lifts.Max() / highest, 1 - tolerance, 1 + tolerance);
            Assert.InRange(lifts.Average() / mean, 1 - tolerance, 1 + tolerance);
        }
    }

    [Theory]
    [InlineData(0, 4)]
    [InlineData(88, 0.9f)] // the view rises no farther than to 89
    public void TheViewReturnsAlsoWhenTheWeaponIsChangedDuringTheKick(float pitch, float lift)
    {
        var hand = _range.Arm(Range.Sniper);
        // Sets the pitch from which the kick starts and to which the view has to return.
        Stage.Camera.Rotate(0, pitch);
        hand.ChangeShooting(true);
        _range.Run(0.1);
        Assert.InRange(Pitch, pitch + lift, 89.01f);

        // Changes the weapon while the view is still lifted, so the rest of the kick must be taken
        // back although its weapon is gone.
        Switch(hand, Range.Rifle);
        _range.Run(0.4);
        // Starting at 88, the limit of 89 cuts the kick short. Taking back the full kick instead
        // of the part that was really applied would end below 88.
        Assert.Equal(pitch, Pitch, 0.01f);
    }

    [Theory]
    [InlineData(WeaponState.Ready, 30, true, true)]
    [InlineData(WeaponState.Ready, 0, true, false)]
    [InlineData(WeaponState.Prepare, 30, true, false)]
    [InlineData(WeaponState.Reload, 30, true, false)]
    [InlineData(WeaponState.Ready, 30, false, false)]
    public void AnAutomaticWeaponTellsTheServerInEveryStepWhetherItFires(WeaponState state, int bullets, bool isCurrent, bool fires)
    {
        var hand = _range.Arm(Range.Rifle);
        hand.CurrentWeapon.WeaponModel.State.Value = state;
        hand.CurrentWeapon.WeaponModel.Bullets.Value = (ushort)bullets;
        var owner = hand.ViewModel.CurrentCharacter.Value;
        // Makes another weapon current in the character's model, while the hands still hold the
        // rifle.
        if (!isCurrent)
            owner.CurrentWeaponID.Value = Stage.AddWeapon(Range.Sniper, owner.ID).ID;
        List<(bool, Channels)> sent = [];
        // Subscribed after arming, so messages from taking the weapon out are not recorded. The
        // cast makes a message of any other type fail the test.
        Stage.Client.Sent += (message, channel) => sent.Add((((MessageInputShooting)message).IsShooting, channel));

        hand.ChangeShooting(true);
        // One long step that contains three fixed steps, so three messages are expected even
        // though a single frame is shown.
        _range.World.Step(3 * World.FixedStep);

        // The first message of a burst may be its only one.
        var first = fires ? Channels.FastReliable : Channels.Unreliable;
        // A step that does not fire is reported too, as false and over the unreliable channel. In
        // a burst, the first message alone goes over FastReliable.
        Assert.Equal([(fires, first), (fires, Channels.Unreliable), (fires, Channels.Unreliable)], sent);
    }

    [Fact]
    public void TheStatesFollowAimFireAndReload()
    {
        var hand = _range.Arm(Range.Rifle);
        // The camera's factor is the reciprocal of the weapon's Zoom, and 1 means no zoom.
        var zoom = 1 / hand.CurrentWeapon.Definition.Zoom;
        (Action Input, string State, float Zoom)[] steps =
        [
            (() => hand.ChangeAim(true), ViewMyHand.AIM_STATE, zoom),
            (() => hand.ChangeShooting(true), ViewMyHand.SHOOTING_STATE, zoom),
            (() => hand.ChangeShooting(false), ViewMyHand.AIM_STATE, zoom),
            (() => hand.ChangeReload(true), ViewMyHand.RELOAD_STATE, 1),
            (() => hand.ChangeReload(false), ViewMyHand.IDLE_STATE, 1),
            (() => hand.ChangeShooting(true), ViewMyHand.SHOOTING_STATE, 1),
            (() => hand.ChangeAim(true), ViewMyHand.SHOOTING_STATE, zoom),
        ];

        // Each row continues from the state that the one before left. Thus the reload ends the
        // aim, which does not come back afterwards, and aiming during fire zooms without leaving
        // the shooting state.
        foreach (var step in steps)
        {
            step.Input();
            _range.Run(0.4);
            Assert.Equal(step.State, hand.CurrentStateName);
            Assert.Equal(step.Zoom, Stage.Camera.ZoomFactor, 0.001f);
            // The crosshair has to be shown exactly when there is no zoom.
            Assert.Equal(
                step.Zoom == 1,
                hand.CurrentWeapon.GetCustomComponent<ComponentViewMyWeaponCrosshair>()!.Crosshair.CrosshairViewRoot.Active
            );
        }
    }

    [Theory]
    [InlineData(Range.Rifle)]
    [InlineData("Def_Weapon_AK47")]
    [InlineData(Range.Carbine)]
    public void TheSightLinesUpWithTheShot(string weapon)
    {
        var hand = _range.Arm(weapon);

        hand.ChangeAim(true);
        _range.Run(0.5);

        // The viewport runs from 0 to 1, so its centre, where the shot goes, is (0.5, 0.5). The
        // sight belongs to the weapon in the hands and is therefore projected with the HandCamera.
        var sight = Stage.Camera.HandCamera.ToViewport(hand.CurrentWeapon.Transform.GetPart("Sight").Position);
        Assert.True(Vector2.Distance(sight.AsVector2(), new(0.5f)) < 0.005f, $"{sight}");
    }

    [Fact]
    public void DroppingTheZoomWhileFiringUnaimsEveryComponent()
    {
        var hand = _range.Arm(Range.Rifle);
        var second = hand.CurrentWeapon.Object.Add<ComponentAnimatorSetParamsAtAimViewMyWeapon>();
        // With a second entry in the list, the test notices if only the first component were told
        // about the end of the aim.
        hand.CurrentWeapon.AimComponents.Add(second);
        hand.ChangeAim(true);
        hand.ChangeShooting(true);
        _range.Run(0.1);
        Assert.True(second.IsAim.Value);

        // The trigger is still held, so the hand is in its shooting state and not in the aiming
        // one when the zoom is dropped. No frame runs before the check.
        hand.ChangeAim(false);

        Assert.All(hand.CurrentWeapon.AimComponents, component => Assert.False(component.IsAim.Value));
    }

    [Fact]
    public void AnotherWeaponOfTheSameKindIsTakenOutAndFires()
    {
        var hand = _range.Arm(Range.Rifle);
        // Passing the weapon that is already held must not start the taking out again.
        hand.ChangeWeapon(hand.CurrentWeapon.WeaponModel, hand.CurrentWeapon.Definition);
        Assert.Equal(ViewMyHand.IDLE_STATE, hand.CurrentStateName);

        // The definition is the same but the weapon is another one, so the change has to be
        // recognised by the weapon and not by its kind.
        Switch(hand, Range.Rifle);
        Assert.Equal(ViewMyHand.CHANGE_WEAPON_STATE, hand.CurrentStateName);
        // Pressed while the weapon is still being taken out. The press must be remembered, since
        // it is not repeated before the shooting state is expected.
        hand.ChangeShooting(true);
        _range.Run(1);

        Assert.Equal(ViewMyHand.SHOOTING_STATE, hand.CurrentStateName);
    }

    [Fact]
    public void WithoutPrepareAndReloadTimesTheClipsPlayAtNormalSpeed()
    {
        var hand = _range.Arm(Range.Rifle);
        hand.CurrentWeapon.Definition.PrepareTime = 0;
        hand.CurrentWeapon.Definition.ReloadTime = 0;

        Switch(hand, Range.Rifle);
        // A speed worked out by dividing by a time of 0 would not be finite.
        Assert.Equal(1, hand.Animator.Speed);
        // One frame is enough to end a preparation that takes no time, after which the reload can
        // start.
        _range.Run(0.02);
        hand.ChangeReload(true);

        Assert.Equal(ViewMyHand.RELOAD_STATE, hand.CurrentStateName);
        Assert.Equal(1, hand.Animator.Speed);
    }

    [Fact]
    public void AChangeInTheMiddleOfAZoomLeavesNoZoomNoScopeAndNoTurningHands()
    {
        var hand = _range.Arm(Range.Sniper);
        var weapon = hand.CurrentWeapon;
        // Kept from before the changes, as its transform is what a zoom with an offset turns.
        var hands = hand.CurrentHandAnimationSettings;
        // Gives the zoom a clear turn of 40 degrees, so that any part of it left after the change
        // would be visible.
        weapon.CustomOffsetForHandSettings[0] = weapon.CustomOffsetForHandSettings[0] with { HandEulerOffsetAtZoom = new(0, 40, 0) };
        hand.ChangeAim(true);
        // Six frames, after which the zoom is still on its way.
        _range.Run(0.1);

        // The first change is to the same kind of weapon, and the turn must be gone in each of the
        // next 3 frames. The second comes 0.05 s later, in the middle of the first.
        Switch(hand, Range.Sniper);
        _range.Run(0.05, () => Assert.Equal(0, Rotations.Angle(hands.Transform.LocalRotation, Quaternion.Identity)));
        Switch(hand, Range.Rifle);
        _range.Run(0.3);

        Assert.Equal(1, Stage.Camera.ZoomFactor);
        // The scope is a screen of its own, so it has to be closed in addition to resetting the
        // camera's zoom.
        Assert.DoesNotContain(Stage.Get<GUIManager>().History, screen => screen.ViewDescription == GUIMap.ViewSniperAim);
    }

    [Fact]
    public void TheRigStaysWhereItIsOnceItsBodyIsGone()
    {
        var hand = _range.Arm(Range.Rifle);
        var owner = hand.ViewModel.CurrentCharacter.Value;
        // Fetched while the character still exists, so that the test can move the old body after
        // the model is removed.
        var body = Stage.Rig.Owner;
        Stage.Get<ManagerNetworkModelsCharacters>().RemoveModel(owner.ID);

        // A rig that still followed its former owner would go to x = 50 with it.
        body.Position = new(50, 0, 0);
        _range.Run(0.2);

        Assert.Equal(Vector3.Zero, Stage.Rig.Transform.Position);
    }

    [Theory]
    [InlineData(Range.Rifle, TeamNumber.Second, 5)]
    [InlineData(Range.Carbine, TeamNumber.Second, 5)]
    [InlineData(Range.Rifle, TeamNumber.First, 9)]
    public void AShotAtOnceStrikesTheEnemyOrTheWallUnderTheCrosshair(string weapon, TeamNumber team, float distance)
    {
        var hand = _range.Arm(weapon);
        // The wall's near face is at z = 9, behind the target at z = 5.
        _range.AddWall(new(0, 0, 9.5f), new(10, 10, 1));
        var target = Stage.AddCharacter(weapon, new(0, 0, 5), team);
        // Lets the new wall and target take part in the physics before the shot.
        _range.Run(0.1);

        hand.ChangeShooting(true);
        _range.World.Step(World.FixedStep);

        var impact = Assert.Single(Stage.Get<ManagerViewProjectiles>().Projectiles.OfType<ViewImpact>()).Impact!;
        Assert.True(impact.IsPlaying);
        // An enemy stops the shot at 4.3 to 5. With a member of team First in the same place it
        // passes through and strikes the wall, at 8.3 to 9.
        Assert.InRange(impact.Transform.Position.Z, distance - 0.7f, distance);
        var place = Stage.Camera.Camera.ToViewport(impact.Transform.Position);
        Assert.True(Vector2.Distance(place.AsVector2(), new(0.5f)) < 0.03f, $"{place}");
        Assert.Equal(team == TeamNumber.Second, impact.Object.Name == "smoke");
        // The impact is only a picture of the hit; the target's model must not change through it.
        Assert.True(target.Model.IsAlive);
    }

    [Fact]
    public void TheMarksConfirmOnlyOwnHitsAndKillsAndFadeOut()
    {
        var hand = _range.Arm(Range.Rifle);
        var me = hand.ViewModel.CurrentCharacter.Value.ID;
        // Three kinds of dealer: a stranger, whose hits show nothing; the player against another,
        // which shows both marks; and the player against himself, which shows the hit but not the
        // kill.
        var widget = hand.CurrentWeapon.GetCustomComponent<ComponentViewMyWeaponCrosshair>()!.Crosshair;
        (ID Dealer, ID Target, float Hit, float Kill)[] cases = [(new(90), new(91), 0, 0), (me, new(91), 1, 1), (me, me, 1, 0)];

        foreach (var (dealer, target, hit, kill) in cases)
        {
            Stage.Events.OnCharacterTakeDamage.Dispatch(this, new() { DealerID = dealer, TargetID = target });
            Stage.Events.OnCharacterDie.Dispatch(this, new() { Killer = dealer, Target = target });
            _range.Run(0.05);
            Assert.Equal((hit, kill), (widget.HitMark.Alpha, widget.KillMark.Alpha));
            // Besides checking the fading, this brings both marks to 0, so that the next case
            // cannot profit from those of this one.
            _range.Run(1);
            Assert.Equal((0, 0), (widget.HitMark.Alpha, widget.KillMark.Alpha));
        }
    }

    [Fact]
    public void TheCrosshairStaysOpenForAsLongAsTheServersWeaponSpreads()
    {
        var hand = _range.Arm(Range.Rifle);
        var spread = hand.CurrentWeapon.GetCustomComponent<ComponentViewMyWeaponCrosshair>()!.WeaponDispersionComponent.Model;
        hand.SetMoveForce(1);
        _range.Run(0.5);
        hand.SetMoveForce(0);

        // Seven frames after stopping, the dispersion must still be complete; six frames later it
        // must have begun to fall. The hold therefore ends between about 0.12 and 0.22 s.
        _range.Run(0.12);
        Assert.Equal(1, spread.DispersionProgress.Value);
        _range.Run(0.1);
        Assert.InRange(spread.DispersionProgress.Value, 0, 0.9f);
    }

    [Fact]
    public void ASniperRifleThatFiresByItselfWaitsForItsCircle()
    {
        var hand = _range.Arm(Range.Sniper);
        Stage.Get<ManagerSettings>().ControlSettings.AutoShootingSingleshotSniper.Value = true;
        hand.ChangeShooting(true);
        // The trigger is held for a whole second without a target, so the weapon may not fire from
        // the trigger alone.
        _range.Run(1, () => Assert.Equal(0, _range.Tracers));

        // Set by hand, since there is no target on the range that the detector could find.
        Stage.Get<ManagerDetectorCrosshairTargets>().ExistInAimZone.Value = true;
        // The shot must come between 0.65 and 0.8 s after the target has entered the zone: none in
        // these 39 frames, one within the following 9.
        _range.Run(0.65, () => Assert.Equal(0, _range.Tracers));
        _range.Run(0.15);

        Assert.Equal(1, _range.Tracers);
        Assert.False(hand.CurrentWeapon.GetCustomComponent<IShootingSuccessorViewMyWeapon>()!.CanShooting);
    }

    [Fact]
    public void AGrenadeFliesAlongItsPreviewAndTheNextWaitsForTheCooldown()
    {
        var hand = _range.Arm(Range.Grenade);
        var preview = hand.CurrentWeapon.GetCustomComponent<ComponentTrajectoryDrawerAtAimViewMyWeapon>()!;
        var power = ((DefinitionWeaponGrenadeHandThrower)hand.CurrentWeapon.Definition).ThrowPower;
        // The player looks along +Z, so 3 is his sideways speed and 5 his forward speed. The throw
        // is expected to take over only the forward part.
        hand.MovableComponent.MoveVelocity = new(3, 0, 5);
        List<(Vector3 From, Vector3 Velocity, Vector3 Extra)> throws = [];
        Stage.Client.Sent += (message, _) =>
        {
            // The message holds a direction without its strength, so the starting velocity is
            // direction * power plus the additional force.
            if (message is MessageClientRequestThrowGrenade thrown)
                throws.Add((thrown.Position, thrown.Direction * power + thrown.AdditionalForce, thrown.AdditionalForce));
        };
        hand.ChangeAim(true);
        _range.Run(1);
        // Point 30 of the line stands for the grenade's place one second after the throw. The line
        // is in the preview's own space and is converted while the preview is still shown.
        var afterOneSecond = preview.Transform.ToWorld(preview.Line[30]);

        hand.ChangeShooting(true);
        _range.Run(2);

        // The trigger was held for 2 s, so a single message also shows that the cooldown kept back
        // a second throw.
        var (from, velocity, extra) = Assert.Single(throws);
        Assert.True(Vector3.Distance(extra, new(0, 0, 5)) < 0.001f);
        // The path after t = 1 s is from + velocity * t + gravity * t² / 2, which leaves velocity
        // and half the gravity.
        Assert.True(Vector3.Distance(afterOneSecond, from + velocity + _range.World.Physics.Gravity / 2) < 0.25f);
    }

    [Fact]
    public void AParameterThatEachShotSetsIsLoggedAsDebugOnly()
    {
        var hand = _range.Arm(Range.Carbine);
        var component = hand.CurrentWeapon.Object.Add<ComponentSetAnimatorParamForSlowShooting>();
        component.AnimatorParamName = HandAnimatorSettingsNames.Jump;
        component.Value = true;
        // The component was added by hand, so the test has to inject its dependencies before Init.
        Stage.Get<Container>().Inject(component);
        component.Init(hand.CurrentWeapon, hand);
        var log = new MemoryLogHandler();
        // Registered after Init, so that only what the shot logs is recorded.
        LogManager.Instance.RegisterLogHandler(log);

        hand.CurrentWeapon.GetCustomComponent<IClientLogicSlowShooting>()!.OnShoot.Dispatch(this, GameEventArgs.Empty);
        // LogManager is a shared instance, so the handler is removed before the asserts; a failing
        // one would otherwise leave it registered for other tests.
        LogManager.Instance.UnregisterLogHandler(log);

        Assert.True(hand.Animator.GetBool(HandAnimatorSettingsNames.Jump));
        Assert.Equal((int)LogLevel.Debug, log.LogRecords.Single(record => record.Message.StartsWith("Animator instance id")).Level);
    }

    [Fact]
    public void TheSplitterChargesWhileAimedAndSpendsItWithAShot()
    {
        var hand = _range.Arm("Def_Weapon_Splitter");
        var definition = (DefinitionWeaponSplitter)hand.CurrentWeapon.Definition;
        // Looks through all labels in the world for one that begins with 100, so it checks what
        // the player reads and not the weapon's inner value.
        bool ShowsFullCharge()
        {
            List<Label> labels = [];
            _range.World.FindAll(labels);
            return labels.Exists(label => label.Text.StartsWith("100"));
        }

        // Waits for the full charging time without aiming; had it charged meanwhile, the check
        // after the next wait would fail.
        _range.Run(definition.TimeReachMaxPower);
        hand.ChangeAim(true);
        _range.Run(definition.TimeReachMaxPower - 0.1);
        Assert.False(ShowsFullCharge());
        // Goes from 0.1 s before the full charge to 0.1 s after it.
        _range.Run(0.2);
        Assert.True(ShowsFullCharge());

        hand.ChangeShooting(true);
        _range.Run(0.1);
        Assert.False(ShowsFullCharge());
    }

    [Fact]
    public void ACrosshairTargetOnTheWeaponLeadsTheShots()
    {
        var hand = _range.Arm(Range.Rifle);
        var crosshair = Stage.Get<ManagerCrosshair>();
        var muzzle = hand.CurrentWeapon.Transform.GetPart("Muzzle");
        // The muzzle serves as its own target because it lies off the view's centre line, so a led
        // shot differs from a straight one.
        var target = muzzle.Object.Add<ComponentSetCrosshairTargetViewMyWeapon>(component => component.Target = muzzle);
        Stage.Get<Container>().Inject(target);

        target.SetCustomCrosshairTarget();
        // The direction is expected to start at the camera and not at the muzzle.
        Assert.True(Vectors.Angle(crosshair.DirectionForShooting, muzzle.Position - Stage.Camera.Camera.Transform.Position) < 0.1f);
        target.DropCrosshairTarget();
        Assert.True(Vectors.Angle(crosshair.DirectionForShooting, Vector3.UnitZ) < 0.1f);
    }

    [Fact]
    public void StepsAreHeardOnlyWhileThePlayerMoves()
    {
        var hand = _range.Arm(Range.Rifle);
        // Sums over all step sounds, because which of them plays for a given step is not fixed
        // here.
        int Steps() => Stage.Rig.CharacterSoundController.StepsSounds.Sum(_range.Playing);

        // A small force, as a slight push of the stick gives, must stay silent in all 30 frames.
        hand.SetMoveForce(0.1f);
        _range.Run(0.5, () => Assert.Equal(0, Steps()));
        hand.SetMoveForce(2);
        _range.Run(0.02);

        Assert.Equal(1, Steps());
    }

    /// <summary>
    /// Gives the character a new weapon and puts it into the hands. The model's current ID is set
    /// first, so that the hands never hold a weapon that the model does not call current.
    /// </summary>
    void Switch(ViewMyHand hand, string definition)
    {
        var owner = hand.ViewModel.CurrentCharacter.Value;
        var weapon = Stage.AddWeapon(definition, owner.ID);
        owner.CurrentWeaponID.Value = weapon.ID;
        hand.ChangeWeapon(weapon, Stage.DefinitionOf(weapon));
    }

    [Fact]
    public void AWeaponsFixedParameterIsSetAgainEachTimeItIsTakenOut()
    {
        var hand = _range.Arm(Range.Carbine);
        var component = hand.CurrentWeapon.Object.Add<ComponentSetAnimatorParamsViewMyWeapon>();
        component.ParamName = HandAnimatorSettingsNames.RepeatFire;
        component.InitValue = true;
        Stage.Get<Container>().Inject(component);

        for (var time = 0; time < 2; time++)
        {
            // Reset before each round, so that the true found below can only come from this
            // round's Init.
            hand.Animator.SetBool(component.ParamName, false);
            component.Init(hand.CurrentWeapon, hand);
            Assert.True(hand.Animator.GetBool(component.ParamName));
            // Ends the round as putting the weapon away would, so that the second Init is a real
            // second taking out.
            component.Uninit();
        }
    }

    [Theory]
    [InlineData(Range.Grenade)]
    [InlineData("Def_Weapon_Grenade_Rare")]
    public void AThrowIsHeard(string grenade)
    {
        var hand = _range.Arm(grenade);
        var isHeard = false;

        hand.ChangeShooting(true);
        // The sound starts at some moment of the throw and may have ended by the last frame, so
        // each frame is checked and one hit is kept.
        _range.Run(0.5, () => isHeard |= _range.Playing("grenadeThrow") == 1);

        Assert.True(isHeard);
    }
}
