using Gltf = SharpGLTF.Schema2;

namespace Tests.EngineLayer;

/// <summary>Loads the real model files and compares them with what was modelled.</summary>
public class ModelTests
{
    static readonly string _content = Library.FindContentFolder()!;
    static readonly Library _library = new(_content);

    readonly World _world = new(new Host { Clock = new ManualClock(), Library = _library });

    SceneObject Soldier(out Animator animator, string clip)
    {
        var model = _library.Load<Model>("models/soldier")!;
        var soldier = _world.Create("Soldier");
        model.Furnish(soldier, "SoldierView");
        var graph = new AnimatorGraph();
        graph.AddLayer("Base").AddState("only", clip, loops: true);
        animator = soldier.Add<Animator>();
        animator.Graph = graph;
        animator.Clips = model.Clips;
        return soldier;
    }

    static Dictionary<string, Transform> BranchOf(Transform root)
    {
        var all = new Dictionary<string, Transform> { [root.Object.Name] = root };
        foreach (var child in root.Children)
        foreach (var (name, transform) in BranchOf(child))
            all.TryAdd(name, transform);
        return all;
    }

    [Fact]
    public void AFigureMovesAsItWasAnimatedOnlyMirrored()
    {
        var soldier = Soldier(out var animator, "Run_FR");
        var file = Gltf.ModelRoot.Load(Path.Combine(_content, "models/soldier.glb"));
        var clip = file.LogicalAnimations.Single(animation => animation.Name == "Run_FR");
        var bones = BranchOf(soldier.Transform);
        Assert.True(bones["Hand_R"].Position.X > 0.1f);

        foreach (var part in new[] { 0, 0.37f, 0.8f })
        {
            animator.Show("only", part);
            foreach (var node in file.LogicalSkins[0].Joints)
            {
                var expected = node.GetWorldMatrix(clip, part * clip.Duration);
                var bone = bones[node.Name];
                Assert.Equal(0, Vector3.Distance(expected.Translation with { X = -expected.M41 }, bone.Position), 0.002);
                var up = Vector3.TransformNormal(Vector3.UnitY, expected);
                Assert.Equal(0, Vector3.Distance(up with { X = -up.X }, bone.Up), 0.01);
            }
        }
    }

    [Fact]
    public void ItsSurfaceFacesOutwardInMidClipToo()
    {
        var soldier = Soldier(out var animator, "Run_F");
        animator.Show("only", 0.4f);
        var list = new DrawList();
        list.Fill(_world, View.Perspective(new Vector3(0, 1, -5), Quaternion.Identity, 60, 1, 0.1f, 100));
        var mesh = soldier.GetBelow<SkinnedMeshRenderer>()!.Mesh!;
        var batches = list.Solid.ToArray().Where(batch => batch.Mesh == mesh).ToArray();
        Assert.Equal(mesh.Parts.Length, batches.Length);
        var first = batches[0].FirstBone;

        var points = new Vector3[mesh.Positions.Length];
        var middle = Vector3.Zero;
        for (var i = 0; i < points.Length; i++)
        {
            for (var j = 0; j < 4; j++)
                points[i] +=
                    Vector3.Transform(mesh.Positions.Span[i], list.Bones[first + mesh.Joints.Span[i * 4 + j]]) * mesh.Weights.Span[i][j];
            middle += points[i] / points.Length;
        }
        Assert.InRange(middle.Y, 0.7f, 1.4f);

        // The volume that a closed surface holds is positive only if its triangles face outward.
        var volume = 0f;
        var triangles = mesh.Triangles.Span;
        for (var i = 0; i < triangles.Length; i += 3)
            volume +=
                Vector3.Dot(
                    points[triangles[i]] - middle,
                    Vector3.Cross(points[triangles[i + 1]] - middle, points[triangles[i + 2]] - middle)
                ) / 6;
        Assert.InRange(volume, 0.02f, 0.3f);

        var agreeing = 0;
        for (var i = 0; i < triangles.Length; i += 3)
        {
            var a = triangles[i];
            var b = triangles[i + 1];
            var c = triangles[i + 2];
            var face = Vector3.Cross(mesh.Positions.Span[b] - mesh.Positions.Span[a], mesh.Positions.Span[c] - mesh.Positions.Span[a]);
            if (Vector3.Dot(face, mesh.Normals.Span[a] + mesh.Normals.Span[b] + mesh.Normals.Span[c]) >= 0)
                agreeing++;
        }
        Assert.InRange(agreeing, triangles.Length / 3 * 0.98f, triangles.Length / 3f);
    }

    [Fact]
    public void ALevelComesInBesideTheRunningLoop()
    {
        var library = new Library(_content);
        library.AddLevels("levels");
        var spawns = 0;
        library.AddMarker(
            "spawn",
            marker =>
            {
                Assert.Contains(marker.GetText("team"), new[] { "First", "Second" });
                spawns++;
            }
        );
        var world = new World(new Host { Clock = new ManualClock(), Library = library });
        var load = world.Load("SceneGame_level_1");
        var steps = 0;
        while (!load.IsDone)
        {
            world.Step(0.016);
            steps++;
            Thread.Sleep(1);
        }
        Assert.Null(load.Error);
        Assert.True(steps > 1);
        Assert.True(spawns >= 2);
        var hits = new RayHit[10];
        Assert.Equal(1, world.Physics.CastRay(new Vector3(0, 5, -27), -Vector3.UnitY, 20, Layers.Of(9), hits, Triggers.Skip));
        Assert.Equal(0, hits[0].Point.Y, 0.01f);
        Assert.Equal("Level", hits[0].Collider.Object.Tag);
        Assert.NotNull(world.Find<MeshRenderer>());
    }

    [Fact]
    public void AMeshWithMoreBonesThanCanBeDrawnIsRefusedByName()
    {
        var file = Gltf.ModelRoot.Load(Path.Combine(_content, "models/soldier.glb"));
        var skin = file.LogicalSkins[0];
        var more = Enumerable.Range(skin.Joints.Count, Mesh.MaxBones + 1 - skin.Joints.Count);
        skin.BindJoints([.. skin.Joints, .. more.Select(i => skin.Joints[0].CreateNode($"Bone {i}"))]);
        var folder = Directory.CreateTempSubdirectory("model").FullName;
        try
        {
            file.SaveGLB($"{folder}/giant.glb");
            var refusal = Assert.Throws<InvalidDataException>(() => new Library(folder).Load<Model>("giant"));
            Assert.Contains(file.LogicalMeshes[0].Name, refusal.Message);
        }
        finally
        {
            Directory.Delete(folder, recursive: true);
        }
    }
}
