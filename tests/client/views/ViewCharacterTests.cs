/*
 * Puts characters on a Range, changes their models much as a server's state would, and checks what
 * their views show: bones, animator values, sounds, renderers and the ragdoll. xUnit creates a new
 * instance of the class for each test case, so every case has its own Range, whose disposal also
 * fails the case if an error was left behind. Poses need frames to follow a model, so tests
 * usually run the range before they assert; where they assert straight after a change, the effect
 * has to be immediate. Conditions that must hold during a movement are checked in the callback
 * after each frame.
 */
using Client.Views;
using Game.Components;
using Game.DevTools;
using Game.Views;

namespace Tests.Views;

public sealed class ViewCharacterTests : IDisposable
{
    readonly Range _range = new();

    ViewStage Stage => _range.Stage;

    public void Dispose() => _range.Dispose();

    [Fact]
    public void TheMoveDirectionBecomesTheBlendOfWalkAndRun()
    {
        var view = Stage.AddCharacter(Range.Rifle, default).ViewCharacter;
        // Playback is expected to rise above 1 once the speed exceeds RunningSpeed: 9 / 6 = 1.5.
        view.ViewSettings = new() { WalkingSpeed = 2, RunningSpeed = 6 };
        (float Speed, Vector3 Look, Vector2 Move, Vector2 Blend, float Playback)[] cases =
        [
            (6, Vector3.UnitZ, new(0, 0.25f), new(0, 0.375f), 1),
            (6, Vector3.UnitZ, new(0, 0.5f), new(0, 0.75f), 1),
            (6, Vector3.UnitX, new(2, 0), new(0, 1), 1),
            (6, Vector3.UnitX, new(0, -1), new(1, 0), 1),
            (9, Vector3.Zero, new(0, 1), new(0, 1), 1.5f),
            // The clip keeps its raised speed until the character stops.
            (6, Vector3.UnitZ, new(0, 0.25f), new(0, 0.375f), 1.5f),
            (6, Vector3.UnitZ, Vector2.Zero, new(0, 0.375f), 1),
        ];

        // The order of the rows matters because they share one view. The fifth raises the playback
        // to 1.5, the sixth still expects it, and the last, without movement, brings it back to 1
        // while the blend keeps its 0.375.
        foreach (var (speed, look, move, blend, playback) in cases)
        {
            // The blend is relative to the look, while the move is given in the world's X and Z.
            // Facing +X, a move of (0, -1) goes to the character's right and gives (1, 0). A zero
            // look must not keep the preceding row's +X: there, a move of (0, 1) counts as forward
            // again.
            view.SetLookDirection(look);
            view.SetSpeed(speed);
            view.SetMoveDirection(move);
            var animator = view.Animator;
            Assert.Equal(blend.X, animator.GetFloat(ViewCharacterAnimatorParams.MOVE_X_DIRECTION_PROPERTY_NAME), 0.001f);
            Assert.Equal(blend.Y, animator.GetFloat(ViewCharacterAnimatorParams.MOVE_Y_DIRECTION_PROPERTY_NAME), 0.001f);
            Assert.Equal(playback, animator.Speed, 0.001f);
        }
    }

    [Fact]
    public void AJumpingSoldiersShadeStaysOnTheGroundAndDoesNotStickOutOfAnEdge()
    {
        // The block's top is at y = 1 and it reaches from x = 18 to x = 22.
        _range.AddWall(new(20, 0.5f, 0), new(4, 1, 4));
        (Vector3 Feet, float Ground, float WidthAtLeast, float WidthAtMost)[] cases =
        [
            (new(0, 0, 0), 0, 2, 2.5f),
            (new(0, 1.2f, 0), 0, 2, 2.5f),
            (new(20, 1, 0), 1, 2, 2.5f),
            (new(21.8f, 1, 0), 1, 0.5f, 1),
        ];
        // The second row hangs 1.2 above the floor, yet its shade is expected at height 0. The
        // last stands 0.2 from the block's edge at x = 22, so its shade has to shrink from at
        // least 2 to at most 1 wide.
        foreach (var (feet, ground, widthAtLeast, widthAtMost) in cases)
        {
            var character = Stage.AddCharacter(Range.Rifle, feet);
            _range.Run(0.5);
            var shade = character.ViewRoot.Transform.GetPart("Shade");
            Assert.True(shade.Object.Get<Renderer>()!.IsEnabled);
            // The shade may float up to 5 cm above the ground but not sink below it.
            Assert.InRange(shade.Position.Y, ground, ground + 0.05f);
            Assert.InRange(shade.LocalScale.X, widthAtLeast, widthAtMost);
        }
    }

    [Fact]
    public void ASoldierAndHisWeaponAreNotDrawnFromInside()
    {
        var character = Stage.AddCharacter(Range.Rifle, default);
        var camera = character.World.Create("Eye").Add<Camera>();
        _range.Run(0.5f);
        List<Renderer> renderers = [];
        character.Object.GetAllBelow(renderers);
        // Assert.All passes on an empty list, so the checks below would prove nothing if no
        // renderers had been found.
        Assert.True(renderers.Count > 1);

        foreach (var (distance, isDrawn) in new[] { (0.3f, false), (1f, true) })
        {
            // The distance is measured from the head's pivot: at 0.3 everything is hidden, at 1
            // everything is drawn.
            camera.Transform.Position = character.ViewCharacter.PivotHead.Position + distance * Vector3.UnitX;
            _range.Run(0.1f);
            // A DrawDistance of 0 is what counts as not drawn. The list was filled once before the
            // loop, so the same renderers must vanish and come back.
            Assert.All(renderers, renderer => Assert.Equal(isDrawn, renderer.DrawDistance > 0));
        }
    }

    [Theory]
    [InlineData(Range.Rifle)]
    [InlineData(Range.Claws)]
    public void FeetStandStillOnTheGroundInAllEightDirections(string weapon)
    {
        var character = Stage.AddCharacter(weapon, default);
        var foot = character.Transform.GetPart("Toes_L");
        for (var side = 0; side < 8; side++)
        {
            // SinCos returns the sine first, so side 0 is (0, 1), straight along +Z, and side 2 is
            // (1, 0), along +X.
            var (x, z) = MathF.SinCos(side * MathF.Tau / 8);
            character.Model.MoveDirection.Value = new(new Vector2(x, z));
            // Gives the animation a second to settle into the new direction, so that the blend
            // from the preceding side is not measured.
            _range.Run(1);
            var last = foot.Position;
            var stillFrames = 0;

            _range.Run(
                1.2,
                () =>
                {
                    // The body moves 8 cm in a frame, so a foot on the ground must move far less.
                    stillFrames += Vector3.Distance(last, foot.Position) < 0.02f ? 1 : 0;
                    last = foot.Position;
                }
            );

            // The foot's position is taken in the world, not relative to the body. Of the 72
            // frames watched, at least 10 must have moved the left toes by less than 2 cm; a foot
            // that slides along with the body would give none.
            Assert.True(stillFrames >= 10, $"Direction {side}: {stillFrames}");
        }
    }

    [Theory]
    [InlineData(Range.Rifle)]
    [InlineData(Range.Claws)]
    public void WhoeverTurnsOnTheSpotLiftsHisFeet(string weapon)
    {
        var character = Stage.AddCharacter(weapon, default);
        var toes = new[] { "Toes_L", "Toes_R" }.Select(character.Transform.GetPart).ToList();
        _range.Run(1);
        // The same measurement without a turn gives the baseline, since toes are above the floor
        // even when standing.
        var standing = HighestStep(_ => 0);
        // Turns by 2 degrees a frame, which ends at 120 degrees.
        var turning = HighestStep(seconds => 120 * seconds);
        _range.Run(1);

        Assert.True(turning > standing + 0.02f, $"{turning} > {standing}");
        // Holds the yaw at which the turn ended. The toes must be down again to within 5 mm of the
        // baseline, so the stepping may not go on after the turn.
        Assert.Equal(standing, HighestStep(_ => 120), 0.005f);

        // Returns the greatest height that either foot's toes reach in 60 frames, while the look
        // follows the given yaw in degrees.
        float HighestStep(Func<float, float> yaw)
        {
            var highest = 0f;
            var seconds = 0f;
            _range.Run(
                1,
                () =>
                {
                    seconds += 1 / 60f;
                    // This runs after a frame, so the look set here takes effect in the next one.
                    character.Model.LookDirection.Value = Vector3.Transform(Vector3.UnitZ, Rotations.FromEuler(0, yaw(seconds)));
                    highest = Math.Max(highest, toes.Max(foot => foot.Position.Y));
                }
            );
            return highest;
        }
    }

    [Fact]
    public void NoFootLeapsWhenACharacterTurnsBackOrAims()
    {
        // Each call of the local Run continues from the pose in which the one before ended, so the
        // sequence of calls is part of the test.
        var character = Stage.AddCharacter(Range.Rifle, default);
        var feet = new[] { "Foot_L", "Foot_R" }.Select(character.Transform.GetPart).ToList();

        // Only brings him into his stride; the result is not used.
        Run(new(1, 0), 0.6f);
        var turningBack = Run(new(-1, 0), 0.6f);
        // At different moments of his steps.
        var turningAside = Enumerable.Range(0, 10).Max(turn => Run(turn % 2 == 0 ? new(0, -1) : new(1, 0), 0.3f + turn * 0.03f));
        // Stops for just 6 frames, so that he sets off again while the stop is still being
        // blended.
        Run(default, 0.1f);
        var afterStop = Run(new(1, 0), 0.3f);
        // A full second at rest, so that the next measurement contains the small turn of the look
        // and no remains of the run.
        Run(default, 1);
        // Turns the look by only 3 degrees, which is why the limit for aiming is 5 cm instead of
        // 20.
        character.Model.LookDirection.Value = Vector3.Transform(Vector3.UnitZ, Rotations.FromEuler(0, 3));
        var aiming = Run(default, 0.3f);

        Assert.True(turningBack < 0.2f, $"{turningBack}");
        Assert.True(turningAside < 0.2f, $"{turningAside}");
        Assert.True(afterStop < 0.2f, $"{afterStop}");
        Assert.True(aiming < 0.05f, $"{aiming}");

        // The longest way of a foot in one frame, seen from the body.
        float Run(Vector2 move, float seconds)
        {
            character.Model.MoveDirection.Value = new(move);
            var longest = 0f;
            // Taken before the first step, so a leap in the very frame after the change of
            // direction is counted.
            var last = feet.Select(GetPlace).ToList();
            _range.Run(
                seconds,
                () =>
                {
                    var now = feet.Select(GetPlace).ToList();
                    // Zip pairs each foot with its own earlier place, and the larger of the two
                    // ways counts.
                    longest = Math.Max(longest, now.Zip(last, Vector3.Distance).Max());
                    last = now;
                }
            );
            return longest;
        }

        // Takes away the body's movement but not its rotation, so the swing of the feet in a turn
        // still counts.
        Vector3 GetPlace(Transform foot) => foot.Position - character.Transform.Position;
    }

    [Fact]
    public void WhoeverTurnsRoundKeepsThePitchOfHisLook()
    {
        var character = Stage.AddCharacter(Range.Rifle, default);
        character.Model.LookDirection.Value = Vector3.Transform(Vector3.UnitZ, Rotations.FromEuler(20, 0));
        _range.Run(1);
        // The two looks are nearly opposite. Blending the vectors directly would cancel their
        // horizontal parts halfway and leave a look straight up or down, so the view has to turn
        // the yaw and keep the height.
        character.Model.LookDirection.Value = Vector3.Transform(Vector3.UnitZ, Rotations.FromEuler(20, 179));
        _range.Run(
            0.5,
            () => Assert.Equal(character.Model.LookDirection.Value.Y, character.ViewCharacter.ViewModel.LookDirection.Y, 0.02f)
        );
        // After half a second the body must face -Z to within about 8 degrees.
        Assert.True(Vector3.Dot(character.Transform.Forward, -Vector3.UnitZ) > 0.99f);
    }

    [Fact]
    public void CharactersTurnAndFallInEveryFrame()
    {
        var character = Stage.AddCharacter(Range.Rifle, default);
        var killer = Stage.AddCharacter(Range.Rifle, new(0, 0, 10), TeamNumber.Second);
        var head = character.ViewCharacter.PivotHead;
        var frame = 0;
        _range.Run(0.5);

        var turns = Watch(() =>
        {
            // A state of the server comes with every other frame.
            character.Model.LookDirection.Value = Vector3.Transform(Vector3.UnitZ, Rotations.FromEuler(0, ++frame / 2 * 3));
            return character.Transform.Forward;
        });
        Stage.Kill(character, Stage.WeaponOf(killer), CharacterHitType.Head);
        // Skips the start of the fall, where the speed still changes strongly from frame to frame.
        _range.Run(0.3);
        var falls = Watch(() => head.Position);

        // Evenly spread movement gives a ratio near 1, whereas following the model's jumps
        // directly would give 0 in the frames without a new state.
        Assert.True(turns > 0.8f, $"{turns}");
        Assert.True(falls > 0.4f, $"{falls}");

        // The shortest way in a frame as a share of that in the one before.
        float Watch(Func<Vector3> getPlace)
        {
            // Starting at 1 means that frames which speed up do not raise the result; only slowing
            // down lowers it.
            var lowest = 1f;
            var last = getPlace();
            var lastWay = 0f;
            _range.Run(
                0.3,
                () =>
                {
                    var place = getPlace();
                    var way = Vector3.Distance(last, place);
                    // The first frame has no predecessor and only records its way, which also
                    // avoids dividing by zero. A standstill right after a movement gives 0.
                    lowest = lastWay > 0 ? Math.Min(lowest, way / lastWay) : lowest;
                    (last, lastWay) = (place, way);
                }
            );
            return lowest;
        }
    }

    [Fact]
    public void AGrenadeIsHeldUpInTheLeftHandUntilAGunIsTaken()
    {
        var character = Stage.AddCharacter(Range.Grenade, default);
        var hand = character.Transform.GetPart("Hand_L");
        _range.Run(1);
        // The height is in the world, and the character stands at 0, so the hand is held at about
        // the level of the head.
        Assert.True(hand.Position.Y > 1.4f);
        Assert.True(LayerOf(character).CurrentWeapon!.Transform.Position.Y > 1.5f);

        // Only the model's weapon ID changes; the view has to notice this and leave the grenade's
        // pose by itself.
        character.Model.CurrentWeaponID.Value = Stage.AddWeapon(Range.Rifle, character.ID).ID;
        _range.Run(0.5);
        Assert.Equal("Carry", character.ViewCharacter.Animator.GetState(ViewCharacterAnimatorParams.UPPER_BODY_LAYER_NAME));
    }

    [Theory]
    [InlineData(Range.Rifle, 0.6f)]
    [InlineData(Range.Sniper, -0.6f)]
    [InlineData("Def_Weapon_AK47", 0)]
    public void TheWeaponPointsAlongTheAimWithBothHandsOnIt(string weapon, float height)
    {
        // A height of 0.6 to 1 forward is an aim of about 31 degrees upwards, -0.6 the same
        // downwards.
        var look = Vector3.Normalize(new(1, height, 0));
        var character = Stage.AddCharacter(weapon, default, setUp: model => model.LookDirection.Value = look);
        // He walks along +Z while he aims towards +X, so the legs go sideways under the aiming
        // upper body.
        character.Model.MoveDirection.Value = new(Vector2.UnitY);
        _range.Run(0.5);
        var held = LayerOf(character).CurrentWeapon!;

        // Checked in each of 36 frames, because the movement of the walk must not shake the barrel
        // by a degree or pull the left hand more than 3 cm off its grip.
        _range.Run(
            0.6,
            () =>
            {
                Assert.True(Vectors.Angle(held.Transform.Forward, look) < 1);
                Assert.InRange(Vector3.Distance(character.Transform.GetPart("Hand_L").Position, held.LeftHandIkPivot!.Position), 0, 0.03f);
            }
        );
    }

    [Fact]
    public void AReloadLetsGoOfTheGripAndTakesItAgainAtItsEnd()
    {
        var character = Stage.AddCharacter(Range.Rifle, default);
        var view = character.ViewCharacter;
        var weapon = Stage.WeaponOf(character);
        // Set before the state changes, since the speed of the clip is expected to depend on it:
        // over 4 s it plays at 0.5.
        Stage.DefinitionOf(weapon).ReloadTime = 4;

        weapon.State.Value = WeaponState.Reload;
        // With 0.4 s of the reload left, the left hand must still be off the grip and the right
        // hand's IK switched off.
        _range.Run(3.6);
        Assert.Equal((0.5f, 0, false), (view.Animator.Speed, view.LeftHandIKPositionWeight, view.EnabledRightHandIK));
        _range.Run(0.25);
        // At 3.85 s of 4 the left hand is halfway back, so its weight grows gradually instead of
        // jumping at the end.
        Assert.Equal(0.5f, view.LeftHandIKPositionWeight, 0.02f);

        var next = Stage.AddWeapon(Range.Sniper, character.ID);
        character.Model.CurrentWeaponID.Value = next.ID;
        // No frame has run since the change: a new weapon must end the reload's speed and hand
        // settings at once.
        Assert.Equal((1, 1, true), (view.Animator.Speed, view.LeftHandIKPositionWeight, view.EnabledRightHandIK));

        // A speed derived from a time of 0 would not be finite, so the clip has to stay at normal
        // speed.
        Stage.DefinitionOf(next).ReloadTime = 0;
        next.State.Value = WeaponState.Reload;
        Assert.Equal(1, view.Animator.Speed);
    }

    [Fact]
    public void ACharacterWithAnUnknownWeaponIsShownUnarmedUntilHisNextOne()
    {
        // No weapon with the ID 999 is added, so looking it up has to fail.
        var character = Stage.AddCharacter(Range.Rifle, default, setUp: model => model.CurrentWeaponID.Value = new(999));
        _range.Run(0.1);
        Assert.Contains("999", Assert.Single(_range.Errors).Message);
        // The error was expected; left in the list, it would make the disposal of the range fail.
        _range.Errors.Clear();
        Assert.Null(LayerOf(character).CurrentWeapon);

        character.Model.CurrentWeaponID.Value = Stage.AddWeapon(Range.Sniper, character.ID).ID;

        // The weapon must hang on the hand's pivot without a frame in between, so the earlier
        // failure has not stopped the view from following the model.
        Assert.Same(character.ViewCharacter.PivotWeapon, LayerOf(character).CurrentWeapon!.Transform.Parent);
    }

    [Fact]
    public void FireIsNeitherHeardNorTracedFromTheBodyThatThePlayerTakesOver()
    {
        var character = Stage.AddCharacter(Range.Rifle, default);
        // Gives the shots something to hit; its near face is at z = 9.5.
        _range.AddWall(new(0, 0, 10), new(20, 20, 1));
        Stage.WeaponOf(character).IsShooting.Value = true;
        _range.Run(0.3);
        Assert.Equal(1, _range.Playing("rifleShot"));
        Assert.NotEqual(0, _range.Tracers);

        // From here on the body is the player's own and hidden. IsShooting stays true, so silence
        // below cannot come from the end of the burst.
        character.SetIsMyCharacter(true);
        character.ChangeMode(ViewCharacterModeType.Hidden);
        // Long enough for sounds and tracers that were already under way to end.
        _range.Run(3);

        Assert.Equal((0, 0), (_range.Playing("rifleShot"), _range.Tracers));
    }

    [Fact]
    public void ASkinWithoutMaterialsKeepsTheModelsAndTheColorOfItsSide()
    {
        var friend = Stage.AddCharacter(Range.Rifle, default, TeamNumber.Second);
        var enemy = Stage.AddCharacter(Range.Rifle, default, TeamNumber.First);
        var config = Stage.Get<ClientViewConfig>();
        // Read before the skin changes, so the 4 asserted below belongs to the model that he had
        // first.
        var count = friend.ViewCharacter.SkinnedMesh.Materials.Count;
        var wall = _range.World.Create("Base").Add<MeshRenderer>(paint => paint.Material = new(Material.Lit, "team_second"));

        // Sides are relative to the player's team: with Second as his own, its members take the
        // Union color and those of First the Enemy color.
        Stage.Get<ManagerViewCharacters>().SetMainPlayerTeam(TeamNumber.Second);
        friend.Model.DefinitionSkinID.Value = "defSkin2";

        Assert.Equal("Skin_Breacher", friend.ViewCharacter.SkinnedMesh.Mesh!.Name);
        Assert.Equal(4, count);
        Assert.Equal(config.GetTeamColor(UnionType.Union), TeamColor(friend));
        Assert.Equal(config.GetTeamColor(UnionType.Enemy), TeamColor(enemy));
        // The wall is no character, yet its material named after the player's team must be painted
        // as well.
        Assert.Equal(config.GetTeamColor(UnionType.Union), wall.Material!.Color);

        // Single also fails the test if the new skin has no material called team, or more than
        // one.
        static Color TeamColor(ClientLogicControllerCharacterBattle character) =>
            character.ViewCharacter.SkinnedMesh.Materials.Single(material => material.Name == "team").Color;
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void TheDeadFallAwayFromWhatKilledThemComeToRestAndStandAgain(bool byGrenade)
    {
        var victim = Stage.AddCharacter(Range.Rifle, default);
        var killer = Stage.AddCharacter(byGrenade ? Range.Grenade : Range.Rifle, new(0, 0, 10), TeamNumber.Second);
        var head = victim.ViewCharacter.PivotHead;
        var knee = victim.Transform.GetPart("Ragdoll").GetPart("LowerLeg_L");
        var thigh = victim.Transform.GetPart("Ragdoll").GetPart("UpperLeg_L");
        // He dies while firing, so the check at the end also shows that his upper body does not
        // return to the firing pose.
        Stage.WeaponOf(victim).IsShooting.Value = true;
        _range.Run(0.3);
        var standing = head.Position;

        // The bullet comes from the killer at z = 10 and has to throw the victim towards -Z. The
        // grenade lies at x = -1 and has to throw him towards +X, wherever its thrower stands.
        Stage.Kill(victim, Stage.WeaponOf(killer), CharacterHitType.Body, byGrenade ? Stage.AddGrenade(new(-1, 0, 0)) : null);
        Stage.WeaponOf(victim).IsShooting.Value = false;
        // A knee bends backwards only, which turns the shin's downward direction towards the thigh's -Z.
        _range.Run(4, () => Assert.True(Vector3.Dot(-knee.Up, thigh.Forward) < 0.25f));
        var lying = head.Position;
        // Another second tells a body at rest from one that still slides: the head may move less
        // than 1 cm.
        _range.Run(1);

        // The victim stood at the origin, so the head's position itself shows the direction of the
        // fall; 0.8 rules out collapsing on the spot.
        Assert.True(Vector3.Dot(lying, byGrenade ? Vector3.UnitX : -Vector3.UnitZ) > 0.8f, $"{lying}");
        Assert.InRange(lying.Y, 0.05f, 0.4f);
        Assert.True(Vector3.Distance(lying, head.Position) < 0.01f);
        // By now 10.5 s have passed since the death, and the simulation must have been switched
        // off.
        _range.Run(5.5);
        Assert.False(victim.ViewCharacter.RagdollController.IsSimulated);

        // Only the state changes back. The view has to leave the ragdoll and bring the head to
        // within 10 cm of where it was.
        victim.Model.State.Value = StateCharacter.Live;
        _range.Run(0.5);
        Assert.True(Vector3.Distance(standing, head.Position) < 0.1f);
        Assert.Equal("Carry", victim.ViewCharacter.Animator.GetState(ViewCharacterAnimatorParams.UPPER_BODY_LAYER_NAME));
    }

    [Fact]
    public void ACharacterWhoIsDeadAlreadyLiesWhereTheServerSays()
    {
        var character = Stage.AddCharacter(Range.Rifle, new(20, 0, 20), setUp: model => model.State.Value = StateCharacter.Die);

        _range.Run(2);

        Assert.False(character.Owner.Object.Active);
        // A corpse left at the origin would be about 28 away, so a distance below 2 shows that he
        // was put at his own place.
        Assert.True(Vector3.Distance(character.ViewCharacter.PivotHead.Position, new(20, 0, 20)) < 2);
    }

    [Fact]
    public void AZombieStrikesByTheServersWordOrWhileControlledByTheFireInput()
    {
        var zombie = Stage.AddCharacter(Range.Claws, default);
        var hands = zombie.ComponentContainer.GetCustomComponent<ClientComponentLogicControlZombieWeapon>()!;
        bool Strikes() => zombie.ViewCharacter.Animator.GetBool(ViewCharacterAnimatorParams.ATTACK_PROPERTY_NAME);
        _range.Run(0.5);
        Assert.True(Vector3.Distance(zombie.Transform.GetPart("Hand_R").Position, hands.RightHandPivot.Position) < 0.05f);
        Assert.False(zombie.ViewCharacter.ViewModel.IsMoving);

        // Without prediction the strike follows the model's IsShooting, and the animator must show
        // it without a frame in between.
        Stage.WeaponOf(zombie).IsShooting.Value = true;
        Assert.True(Strikes());
        // With prediction the input decides instead. IsShooting is still true here, so the strike
        // has to stop until IsFire is set.
        hands.ChangeBehaviour(prediction: true);
        Assert.False(Strikes());
        Stage.Get<ModelClientInputActions>().IsFire.Value = true;
        Assert.True(Strikes());
    }

    /// <summary>
    /// The result is declared non-null, so a character without this component shows up as a null
    /// reference in the calling test.
    /// </summary>
    static ClientComponentLogicControlWeaponCharacter LayerOf(ClientLogicControllerCharacterBattle character) =>
        character.ComponentContainer.GetCustomComponent<ClientComponentLogicControlWeaponCharacter>()!;
}
