/*
 * Checks how a library finds, reads, shares and releases resources. The tests write their input to
 * a temporary folder or register it in code, then load it through a library, a bundle or the
 * resources of a world. The helpers build pictures chunk by chunk and models through SharpGLTF, so
 * the expected values can be worked out from the test itself. xUnit makes a new instance for each
 * test case, so each case has a folder of its own, which Dispose deletes afterwards.
 */
using System.Buffers.Binary;
using System.IO.Compression;
using System.Text.Json.Nodes;
using Gltf = SharpGLTF.Schema2;

namespace Tests.EngineLayer;

public sealed class ResourceTests : IDisposable
{
    readonly string _folder = Directory.CreateTempSubdirectory("content").FullName;

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    void Write(string file, byte[] bytes)
    {
        // The path may lead through subfolders, as in "texts/english.txt", and WriteAllBytes does
        // not create them. A folder that exists already is left as it is.
        Directory.CreateDirectory(Path.GetDirectoryName(Path.Combine(_folder, file))!);
        File.WriteAllBytes(Path.Combine(_folder, file), bytes);
    }

    /// <summary>A picture of 2 × 2 pixels: a row of the raw bytes of each, with the filter in front.</summary>
    static byte[] Png(byte kind, params byte[][] rows)
    {
        var file = new MemoryStream();
        file.Write([0x89, (byte)'P', (byte)'N', (byte)'G', 0x0D, 0x0A, 0x1A, 0x0A]);
        // The big-endian length counts the data only, not the name or the checksum. The checksum
        // is written as four zero bytes, so the tests that expect pixels need a reader that does
        // not insist on it.
        void Chunk(string name, byte[] data)
        {
            var length = new byte[4];
            BinaryPrimitives.WriteInt32BigEndian(length, data.Length);
            file.Write(length);
            file.Write(System.Text.Encoding.ASCII.GetBytes(name));
            file.Write(data);
            file.Write([0, 0, 0, 0]);
        }
        // Width 2, height 2, 8 bits for each channel, then the colour type. The three zeros stand
        // for the usual compression, the usual filtering and no interlacing.
        Chunk("IHDR", [0, 0, 0, 2, 0, 0, 0, 2, 8, kind, 0, 0, 0]);
        // Only colour type 3 has a palette. Entry 0 is (9, 8, 7) and entry 1 is (6, 5, 4). The
        // single transparency byte gives entry 0 an alpha of 100, and entry 1, which has none,
        // counts as opaque.
        if (kind == 3)
        {
            Chunk("PLTE", [9, 8, 7, 6, 5, 4]);
            Chunk("tRNS", [100]);
        }
        var packed = new MemoryStream();
        // The packing stream has to be closed before the bytes are taken, since it writes its last
        // block and its checksum only then. leaveOpen keeps the memory stream usable after that.
        using (var packing = new ZLibStream(packed, CompressionMode.Compress, leaveOpen: true))
            foreach (var row in rows)
                packing.Write(row);
        Chunk("IDAT", packed.ToArray());
        Chunk("IEND", []);
        return file.ToArray();
    }

    [Fact]
    public void PathsFindTheirFilesInExactCaseAndOfTheirKind()
    {
        // The text starts with a byte order mark, which must not be part of the loaded string.
        Write("texts/english.txt", "\uFEFFhello"u8.ToArray());
        Write("texts/english.png", Png(0, [0, 10, 20], [0, 30, 40]));
        Write("broken.glb", [1, 2, 3]);
        var library = new Library(_folder);
        library.AddSettings("balance", _ => new List<int>());
        var world = new World(new Host { Library = library });
        var other = new World(new Host { Library = library });

        var text = world.Resources.Load<string>("texts/english");
        Assert.Equal("hello", text);
        // Both worlds share one library, so the second load and the load by the other world must
        // give the very same string, not an equal one.
        Assert.Same(text, world.Resources.Load<string>("texts/english"));
        Assert.Same(text, other.Resources.Load<string>("texts/english"));
        Assert.Equal(2, world.Resources.Load<Sprite>("texts/english")!.Size.X);
        // The file is found only in its exact case, even where the file system itself would ignore
        // case.
        Assert.Null(world.Resources.Load<string>("texts/English"));
        // A path that exists but holds no resource of the wanted kind gives null, just like an
        // unknown path. It is not an error.
        Assert.Null(world.Resources.Load<Model>("texts/english"));
        Assert.Null(world.Resources.Load<Mesh>("texts/english/Head"));
        // Paths come sorted and without extension, and the text and the picture named
        // "texts/english" share one entry. Settings registered in code are listed too, and so is
        // the broken model, because nothing is read until it is loaded.
        Assert.Equal(["balance", "broken", "texts/english"], library.Paths);
        Assert.Contains("broken.glb", Assert.Throws<InvalidDataException>(() => world.Resources.Load<Model>("broken")).Message);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void WhatIsReleasedStaysTheSameForWhoStillUsesIt(bool byTheNextScene)
    {
        Write("a.txt", "a"u8.ToArray());
        Write("b.txt", "b"u8.ToArray());
        var library = new Library(_folder);
        library.AddScene("Next", _ => []);
        var world = new World(new Host { Library = library });
        var used = world.Resources.Load<string>("a");
        // The string must be reachable through the weak reference only. A plain local here would
        // keep it alive and spoil the check after the collection.
        var unused = LoadAndForget(world);
        if (byTheNextScene)
        {
            // Load only begins the change of scene. It is the step that brings the empty scene in,
            // and with it the release of what the old one had loaded.
            world.Load("Next");
            world.Step(0);
        }
        else
        {
            world.Resources.Release("a");
            world.Resources.Release("b");
        }
        GC.Collect();
        // "a" was released as well, but the test still holds it, so the library must hand out the
        // same instance again instead of a second one. "b" is gone by then and is read anew from
        // its file.
        Assert.Same(used, world.Resources.Load<string>("a"));
        Assert.False(unused.IsAlive);
        Assert.Equal("b", world.Resources.Load<string>("b"));
    }

    void WriteModel(string file, params (string Name, string Extras)[] nodes)
    {
        var model = Gltf.ModelRoot.CreateModel();
        foreach (var (name, extras) in nodes)
        {
            var node = model.UseScene("all").CreateNode(name);
            // Three different numbers, so that a swapped or mirrored axis shows in the position
            // that is read back.
            node.LocalTransform = Matrix4x4.CreateTranslation(1, 2, 3);
            node.Extras = JsonNode.Parse(extras);
        }
        Write(file, [.. model.WriteGLB()]);
    }

    [Fact]
    public void NotesOfAModelBecomeCollidersLayersTagsAndMarkers()
    {
        // A layer can be given by number, as for the box, or by name, as for the zone. The post is
        // also a marker, and its further notes are there for the marker's callback to read.
        WriteModel(
            "crate.glb",
            ("Box", """{ "collider": "box", "size": [1, 2, 3], "layer": 9, "tag": "Level" }"""),
            ("Zone", """{ "collider": "sphere", "radius": 2.5, "trigger": true, "layer": "Zones" }"""),
            (
                "Post",
                """{ "collider": "capsule", "radius": 0.5, "height": 3, "marker": "post", "team": "First", "order": 2, "open": true }"""
            )
        );
        WriteModel("broken.glb", ("Box", """{ "collider": "box" }"""));
        var library = new Library(_folder);
        // The callback writes the notes it reads into the object's name, so finding "First 2 True"
        // later proves that a text, a number and a switch all arrived.
        library.AddMarker(
            "post",
            marker => marker.Object.Name = $"{marker.GetText("team")} {marker.GetNumber("order")} {marker.Is("open")}"
        );
        library.AddTemplate("Props/Crate", root => library.Load<Model>("crate")!.AddTo(root));
        var world = new World(new Host { Library = library });
        var crate = world.Copy(world.Resources.Load<SceneObject>("Props/Crate")!).Transform;

        var box = crate.Find("Box")!.Object;
        // The node was written at (1, 2, 3) and comes back at (-1, 2, 3): reading mirrors the X
        // axis. The size of the collider is a plain extent and keeps its sign.
        Assert.Equal((9, "Level", new Vector3(-1, 2, 3)), (box.Layer, box.Tag, box.Transform.Position));
        Assert.Equal(new Vector3(1, 2, 3), box.Get<BoxCollider>()!.Size);
        var zone = crate.Find("Zone")!.Object;
        Assert.Equal(
            (world.Layers["Zones"], 2.5f, true),
            (zone.Layer, zone.Get<SphereCollider>()!.Radius, zone.Get<SphereCollider>()!.IsTrigger)
        );
        var post = crate.Find("First 2 True")!.Object.Get<CapsuleCollider>()!;
        Assert.Equal((0.5f, 3f, false), (post.Radius, post.Height, post.IsTrigger));

        var error = Assert.Throws<InvalidDataException>(() => library.Load<Model>("broken"));
        Assert.EndsWith(
            "broken.glb could not be read: the object \"Box\" is a collider without a \"size\" of three numbers.",
            error.Message
        );
    }

    [Fact]
    public void ABadTemplateIsNamedWithTheWayToIt()
    {
        var library = new Library();
        // Making one template loads and copies the next, so a failure deep down passes through
        // each template on the way up.
        void Add(string path, string part) =>
            library.AddTemplate(path, root => root.World.Copy(root.World.Resources.Load<SceneObject>(part)!, root.Transform));
        Add("Town/Street", "Town/House");
        Add("Town/House", "Town/Door");
        library.AddTemplate("Town/Door", _ => throw new InvalidDataException("no handle"));
        Add("Hen", "Egg");
        Add("Egg", "Hen");
        var resources = new World(new Host { Library = library }).Resources;
        string ErrorOf(string path) => Assert.Throws<InvalidOperationException>(() => resources.Load<SceneObject>(path)).Message;
        // Each level puts its own path in front of the message it got from below, so the chain
        // reads from the template asked for down to the cause.
        Assert.Equal(
            "Town/Street could not be made: Town/House could not be made: Town/Door could not be made: no handle",
            ErrorOf("Town/Street")
        );
        // Hen needs Egg and Egg needs Hen. The load must notice the circle and show it instead of
        // recursing until the stack is full.
        Assert.Contains("Hen → Egg → Hen", ErrorOf("Hen"));
    }

    [Fact]
    public void ABundleHoldsResourcesOfItsOwn()
    {
        var packed = new MemoryStream();
        // The entry closes first, then the archive, which writes its table of contents at that
        // moment. Only then are the bytes a complete zip.
        using (var zip = new ZipArchive(packed, ZipArchiveMode.Create, leaveOpen: true))
        using (var entry = zip.CreateEntry("texts/thai/all.asset").Open())
            entry.Write("hello"u8);
        var library = new Library();
        var bundle = library.OpenBundle(packed.ToArray())!;
        // Paths in a bundle keep their extension, unlike those of a library on a folder, and
        // resources are loaded by that full name.
        Assert.Equal(["texts/thai/all.asset"], bundle.Paths);
        Assert.Equal("hello", bundle.Load<string>("texts/thai/all.asset"));
        Assert.Null(bundle.Load<string>("texts/thai/some.asset"));
        Assert.Null(library.OpenBundle([1, 2, 3]));
    }

    /// <summary>
    /// Inlined into the test, the string could stay in a register or stack slot of the caller and
    /// survive the collection. A call of its own leaves nothing but the weak reference.
    /// </summary>
    [System.Runtime.CompilerServices.MethodImpl(System.Runtime.CompilerServices.MethodImplOptions.NoInlining)]
    static WeakReference LoadAndForget(World world) => new(world.Resources.Load<string>("b"));

    // The filters of the PNG format in their order: none, left, above, average, Paeth.
    [Theory]
    [InlineData(
        0,
        new byte[] { 0, 10, 20 },
        new byte[] { 2, 30, 40 },
        new byte[] { 10, 10, 10, 255, 20, 20, 20, 255, 40, 40, 40, 255, 60, 60, 60, 255 }
    )]
    [InlineData(
        4,
        new byte[] { 1, 10, 255, 10, 1 },
        new byte[] { 3, 10, 0, 10, 0 },
        new byte[] { 10, 10, 10, 255, 20, 20, 20, 0, 15, 15, 15, 127, 27, 27, 27, 63 }
    )]
    [InlineData(
        2,
        new byte[] { 0, 1, 2, 3, 4, 5, 6 },
        new byte[] { 4, 1, 1, 1, 1, 1, 1 },
        new byte[] { 1, 2, 3, 255, 4, 5, 6, 255, 2, 3, 4, 255, 5, 6, 7, 255 }
    )]
    [InlineData(3, new byte[] { 0, 0, 1 }, new byte[] { 0, 1, 0 }, new byte[] { 9, 8, 7, 100, 6, 5, 4, 255, 6, 5, 4, 255, 9, 8, 7, 100 })]
    [InlineData(
        6,
        new byte[] { 0, 1, 2, 3, 4, 5, 6, 7, 8 },
        new byte[] { 0, 9, 9, 9, 9, 8, 8, 8, 8 },
        new byte[] { 1, 2, 3, 4, 5, 6, 7, 8, 9, 9, 9, 9, 8, 8, 8, 8 }
    )]
    public void PicturesOfEveryKindAreRead(byte kind, byte[] upper, byte[] lower, byte[] pixels)
    {
        // The first byte of each row names its filter, and sums wrap at 256. In the case of colour
        // type 4 the upper row adds the pixel to the left: 10 + 10 = 20, and for alpha 255 + 1 =
        // 0. The lower row adds the average of left and above, rounded down: 10 + (15 + 20) / 2 =
        // 27.
        Write("icon.png", Png(kind, upper, lower));
        var texture = new Library(_folder).Load<Texture>("icon")!;
        Assert.Equal((2, 2), (texture.Width, texture.Height));
        // Whatever the colour type, the pixels come out as four bytes each. Grey is repeated for
        // red, green and blue, and a missing alpha becomes 255.
        Assert.Equal(pixels, texture.Pixels.ToArray());
    }

    [Fact]
    public void ADamagedPictureIsClear()
    {
        // The closing chunk takes 12 bytes, so cutting 20 also removes the checksum of the picture
        // data and the last four bytes of the data itself. The length in that chunk then points
        // past the end of the file.
        Write("icon.png", Png(6, [0, 1, 2, 3, 4, 5, 6, 7, 8], [0, 9, 9, 9, 9, 8, 8, 8, 8])[..^20]);
        // No exception is expected here, but 2 × 2 pixels of four zero bytes each.
        Assert.Equal(new byte[16], new Library(_folder).Load<Texture>("icon")!.Pixels.ToArray());
    }
}
