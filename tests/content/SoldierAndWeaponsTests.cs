/*
 * Poses models in a World and measures distances and directions between their named parts. Figure
 * builds an animated model with a single clip, Mount hangs a weapon on one of its pivots, and Find
 * looks parts up by name. Animator.Show sets the pose by a share of the clip, so no test steps the
 * world. Positions belong to the pose shown last and must be read again after each Show.
 */
namespace Tests.Content;

/// <summary>The models are made apart from each other; here they must fit together.</summary>
public class SoldierAndWeaponsTests
{
    static readonly Library _library = new(Library.FindContentFolder()!);

    readonly World _world = new(new Host { Clock = new ManualClock(), Library = _library });

    /// <summary>
    /// The graph has one state, "only", which plays the given clip in a loop; tests pass that name
    /// to Show. The figure is left at the clip's start, so it can be measured at once.
    /// </summary>
    Animator Figure(string path, string root, string clip)
    {
        var model = _library.Load<Model>(path)!;
        var figure = _world.Create(root);
        model.Furnish(figure, root);
        var graph = new AnimatorGraph();
        graph.AddLayer("Base").AddState("only", clip, loops: true);
        var animator = figure.Add<Animator>();
        animator.Graph = graph;
        animator.Clips = model.Clips;
        animator.Show("only", 0);
        return animator;
    }

    /// <summary>
    /// Throws with both names, so that a renamed part is told apart from one in the wrong place.
    /// </summary>
    static Transform Find(Transform root, string name) =>
        Search(root, name) ?? throw new KeyNotFoundException($"{root.Object.Name} has no {name}.");

    /// <summary>
    /// Goes depth first and starts with the root itself. If a name occurs twice, the first one
    /// found wins, and the lazy Select leaves the remaining children unsearched.
    /// </summary>
    static Transform? Search(Transform root, string name) =>
        root.Object.Name == name ? root : root.Children.Select(child => Search(child, name)).FirstOrDefault(found => found is not null);

    /// <summary>
    /// The weapon becomes a child of the pivot, so it takes part in the pose of whoever holds it.
    /// </summary>
    SceneObject Mount(string weapon, string view, Transform pivot)
    {
        var mounted = _world.Create(weapon, pivot);
        _library.Load<Model>("models/" + weapon)!.Furnish(mounted, view);
        return mounted;
    }

    [Theory]
    [InlineData("rifle")]
    [InlineData("sniper")]
    [InlineData("splitter")]
    [InlineData("compact")]
    [InlineData("heavy")]
    [InlineData("carbine")]
    [InlineData("reaper")]
    public void TheSoldiersLeftHandHoldsEveryGun(string weapon)
    {
        var soldier = Figure("models/soldier", "SoldierView", "Idle").Transform;
        var gun = Mount(weapon, "ViewCharacter", Find(soldier, "PivotWeapon"));
        var hand = Find(soldier, "Hand_L");
        var grip = Find(gun.Transform, "GripLeft");
        Assert.InRange(Vector3.Distance(hand.Position, grip.Position), 0, 0.05f);
        // For unit vectors, 0.95 allows about 18 degrees between hand and grip, and the 0.99 below
        // about 8 degrees between gun and soldier.
        Assert.True(Vector3.Dot(hand.Forward, grip.Forward) > 0.95f);
        Assert.True(Vector3.Dot(gun.Transform.Forward, soldier.Forward) > 0.99f);
    }

    [Fact]
    public void TheMagazineLeavesWithTheSoldiersLeftHandAndComesBack()
    {
        var soldier = Figure("models/soldier", "SoldierView", "Reload");
        var gun = Find(soldier.Transform, "PivotWeapon");
        var magazine = Find(soldier.Transform, "PivotMagazine");
        var hand = Find(soldier.Transform, "Hand_L");
        Assert.Equal(0, AwayAt(0), 0.001f);
        Assert.Equal(0, AwayAt(0.16f), 0.01f);
        // AwayAt has left the soldier at share 0.16, so this is the hand's distance as it grips
        // the magazine. The second measurement, taken at 0.45, must match it: the magazine then
        // moves with the hand. Moving either line changes the pose it measures.
        var reach = Vector3.Distance(hand.Position, magazine.Position);
        Assert.True(AwayAt(0.45f) > 0.15f);
        Assert.Equal(reach, Vector3.Distance(hand.Position, magazine.Position), 0.01f);
        Assert.Equal(0, AwayAt(0.7f), 0.001f);

        // Poses the soldier as well as measuring, and the pose stays for the lines after the call.
        float AwayAt(float share)
        {
            soldier.Show("only", share);
            return Vector3.Distance(gun.Position, magazine.Position);
        }
    }

    [Theory]
    [InlineData("rifle", "Rifle", "Shoot")]
    [InlineData("sniper", "Sniper", "Repeat")]
    [InlineData("splitter", "Splitter", "Repeat")]
    [InlineData("compact", "Compact", "Shoot")]
    [InlineData("heavy", "Heavy", "Shoot")]
    [InlineData("carbine", "Carbine", "Repeat")]
    [InlineData("reaper", "Reaper", "Shoot")]
    public void ThePlayersHandsKeepMagazineAndSlideInTheGun(string weapon, string kind, string shot)
    {
        var hands = Figure("models/hands", "HandsView", kind + "_Aim").Transform;
        var gun = Mount(weapon, "ViewHands", Find(hands, "WeaponPivot"));
        // The gun's parts and the hands' pivots come from two models, so they meet only if both
        // were made to the same measures.
        Assert.Equal(0, Vector3.Distance(Find(gun.Transform, "Magazine").Position, Find(hands, "MagazinePivot").Position), 0.002);
        Assert.Equal(0, Vector3.Distance(Find(gun.Transform, "Slide").Position, Find(hands, "SliderPivot").Position), 0.002);
        Assert.True(Find(gun.Transform, "Muzzle").Position.Z > Find(hands, "Hand_L").Position.Z);
        foreach (var clip in new[] { "Activate", "Idle", "Walk", "Run", "Jump", "Reload", shot })
            Assert.NotNull(_library.Load<AnimationClip>($"models/hands/{kind}_{clip}"));
        // The texts of the reload clip's events are the ends of sound names: a text "Out" on the
        // rifle would ask for sounds/rifle/rifleOut. "Shot" is appended so that the sound of
        // firing is looked up in the same way.
        foreach (
            var heard in _library.Load<AnimationClip>($"models/hands/{kind}_Reload")!.Events.ToArray().Select(e => e.Text).Append("Shot")
        )
            Assert.Contains($"sounds/{weapon}/{weapon}{heard}", _library.Paths);
    }

    [Theory]
    [InlineData("soldier/Skin_Ranger")]
    [InlineData("soldier/Skin_Breacher")]
    [InlineData("soldier/Skin_Scout")]
    [InlineData("soldier/Skin_Hazmat")]
    [InlineData("soldier/Skin_Pilot")]
    [InlineData("soldier/Skin_Paladin")]
    [InlineData("zombie/Skin_Zombie")]
    public void EverySkinFitsTheSoldierAndShowsItsTeamFromAllSides(string skin)
    {
        // The mesh that the soldier wears at first is the measure for each other skin.
        var worn = Find(Figure("models/soldier", "SoldierView", "Idle").Transform, "Skin_Ranger").Object.Get<SkinnedMeshRenderer>()!;
        var mesh = _library.Load<Mesh>("models/" + skin)!;
        // Skinned vertices refer to bones by index, so a mesh can be exchanged only if the bones
        // are the same and in the same order.
        Assert.Equal(worn.Mesh!.Bones.ToArray(), mesh.Bones.ToArray());
        // Parts and materials are matched by index, which is also how the team part is found
        // below.
        Assert.Equal(worn.Materials.Count, mesh.Parts.Length);
        // Ten armed soldiers must leave a level its share of a view's 100,000 triangles.
        Assert.InRange(mesh.Triangles.Length / 3, 1, 5500);

        // IndexOf gives -1 if no material is called "team", and the access to the part then
        // throws.
        var team = worn.Materials.Select(material => material.Name).ToList().IndexOf("team");
        foreach (var side in new[] { Vector3.UnitZ, -Vector3.UnitZ, Vector3.UnitX, -Vector3.UnitX })
            Assert.InRange(AreaFacing(mesh, mesh.Parts.Span[team], side), 0.2f, 2);
    }

    /// <summary>
    /// Half the cross product of two edges is the triangle's area along its normal, and the dot
    /// product keeps the share that faces the side. The corners (0,0,0), (1,0,0), (0,1,0) give 0.5
    /// towards +Z and 0 towards -Z, as Max drops triangles that are turned away. Triangles that
    /// hide each other are both counted.
    /// </summary>
    static float AreaFacing(Mesh mesh, MeshPart part, Vector3 side) =>
        mesh
            .Triangles.Slice(part.FirstIndex, part.IndexCount)
            .ToArray()
            .Select(index => mesh.Positions.Span[index])
            .Chunk(3)
            .Sum(corners => MathF.Max(0, Vector3.Dot(Vector3.Cross(corners[1] - corners[0], corners[2] - corners[0]), side) / 2));

    [Theory]
    [InlineData("Idle")]
    [InlineData("Walk_F")]
    [InlineData("Run_F")]
    [InlineData("Run_BL")]
    public void TheZombiesHandsStayNearTheirPivotsAndItsHeadNearTheHitBox(string clip)
    {
        var zombie = Figure("models/zombie", "ZombieView", clip);
        // The hit box comes from the soldier's model, so the zombie's head has to stay near a
        // place that its own model doesn't set.
        var hitBox = Find(Figure("models/soldier", "Soldier", "Idle").Transform, "HitboxHead").Position;
        // Eight poses, from 0 to 0.875. A step of 0.125 is exact in binary, so the sum meets 1
        // precisely and the loop ends there.
        for (var share = 0f; share < 1; share += 0.125f)
        {
            zombie.Show("only", share);
            Assert.InRange(Vector3.Distance(Place("Hand_R"), Place("RightHandPivot")), 0, 0.15f);
            Assert.InRange(Vector3.Distance(Place("Hand_L"), Place("LeftHandPivot")), 0, 0.15f);
            Assert.InRange(Vector3.Distance(Place("PivotHead"), hitBox), 0, 0.25f);
        }

        Vector3 Place(string name) => Find(zombie.Transform, name).Position;
    }

    [Theory]
    [InlineData("chest1")]
    [InlineData("chest2")]
    [InlineData("chest3")]
    public void AChestsLidOpensBackwardsAndItsBodyComesToRest(string name)
    {
        var chest = Figure("models/" + name, "Chest", "Open");
        var lid = Find(chest.Transform, "Lid");
        Assert.True(lid.Forward.Z > 0.99f);
        // Figure makes the clip loop, so its end is read just short of 1.
        chest.Show("only", 0.999f);
        // The lid's front now points up and a little backwards, so it has turned past the upright.
        Assert.True(lid.Forward is { Y: > 0.9f, Z: < 0 });
        // The chest stands at the world's origin, so the length of the position is the body's
        // distance from its place of rest.
        Assert.Equal(0, Find(chest.Transform, "Body").Position.Length(), 0.002f);
    }

    /// <summary>
    /// The figure walks on the spot, so a foot on the ground must slide back just as fast as the
    /// soldier would advance. Adding that advance to the foot's movement should leave almost
    /// nothing. At 1.7 per second, a clip of one second would need 1.7 / 60, about 0.028, for each
    /// moment.
    /// </summary>
    [Theory]
    [InlineData("Walk", 1.7f)]
    [InlineData("Run", 5f)]
    public void FeetOnTheGroundStandStill(string gait, float speed)
    {
        // The diagonal is normalized so that its speed is the same as that of the straight ways.
        foreach (var (side, way) in new[] { ("F", Vector3.UnitZ), ("R", Vector3.UnitX), ("BL", Vector3.Normalize(new Vector3(-1, 0, -1))) })
        {
            var animator = Figure("models/soldier", "SoldierView", $"{gait}_{side}");
            var seconds = _library.Load<AnimationClip>($"models/soldier/{gait}_{side}")!.Seconds;
            var ball = Find(animator.Transform, "Toes_R");
            var standing = 0;
            var before = ball.Position;
            const int moments = 60;
            for (var i = 1; i <= moments; i++)
            {
                animator.Show("only", (float)i / moments);
                var now = ball.Position;
                // Both ends of the moment must be low, which leaves out the moments in which the
                // foot lands or lifts.
                if (MathF.Max(now.Y, before.Y) < 0.037f)
                {
                    standing++;
                    var slid = now - before + way * speed * seconds / moments;
                    Assert.InRange(slid.Length(), 0, 0.012f);
                }
                before = now;
            }
            // Without this, a foot that hardly touches the ground would pass with little or
            // nothing checked.
            Assert.True(standing > 5);
        }
    }
}
