/*
 * Renders a world with OpenGL, one render target at a time and the window last. The first camera
 * of a target settles the light, the shadow maps, the sky and the frame to draw into, and the
 * target's later cameras reuse them. Each pass fills the one shared draw list, uploads its
 * matrices and bones, and then draws its batches, so a list must be drawn before the next Fill
 * replaces it. Bind copies the scene block to the GPU, so it must be called again after a change
 * to the block.
 */
using System.Numerics;

namespace Engine.Desktop;

/// <summary>Draws what the cameras of a world see: those with textures first, then the window's.</summary>
sealed unsafe class WorldPainter(Textures textures)
{
    /// <summary>The strength of the rim light that makes characters stand out.</summary>
    const float FigureRim = 0.35f;

    /// <summary>
    /// Triangles between two flushes. They let a software renderer rasterise on other cores while more triangles are submitted.
    /// </summary>
    const int TrianglesAtOnce = 40_000;

    /// <summary>In metres, how far a player's body reaches from his hands towards the sun.</summary>
    const float OwnBody = 1.5f;

    readonly Meshes _meshes = new();
    readonly Shaders _shaders = new();
    readonly DrawList _list = new();
    readonly GpuBuffer _scene = new(Gl.UniformBuffer);
    readonly GpuBuffer _bones = new(Gl.UniformBuffer);
    readonly GpuBuffer _places = new(Gl.ArrayBuffer);
    readonly LooseShapes _loose = new();
    readonly SkyPicture _sky = new();
    readonly Sky _plainSky = new();
    SampledFrame _frame = new(samples: 4);
    SunShadow _shadow = new(PictureQuality.Full);

    /// <summary>Also has the shadows of <see cref="Camera.ShadowLayers"/>. It is not used in the simplest picture.</summary>
    SunShadow _shadowWithUnseen = new(PictureQuality.Full);
    Vector4[] _boneRows = [];
    double _time;
    Features _light;
    /// <summary>
    /// Choose sets this while batches are drawn. DrawAll must read it before the next DrawBatches,
    /// which resets it.
    /// </summary>
    bool _hasOutlines;
    SceneShader? _shader;
    Material? _material;

    public PictureQuality Quality
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            _shadow.Delete();
            _shadow = new SunShadow(value);
            _shadowWithUnseen.Delete();
            _shadowWithUnseen = new SunShadow(value);
            _frame.Delete();
            _frame = new SampledFrame(value >= PictureQuality.HardEdges ? 0 : 4);
        }
    }

    public void Draw(World world, int width, int height)
    {
        _meshes.FreeCollected();
        _time = world.GameTime;
        Gl.Enable(Gl.DepthTest);
        Gl.DepthFunc(Gl.LessOrEqual);
        var cameras = world.Visuals.Cameras;
        // Each target is drawn once, at its first camera. With the targets A, none, A and B, index
        // 0 draws both cameras of A, index 2 is skipped and index 3 draws B.
        for (var i = 0; i < cameras.Length; i++)
            if (cameras[i].Target is { IsReleased: false } target && IsFirst(cameras, i))
                DrawAll(
                    world,
                    cameras,
                    target,
                    textures.GetFrame(target).Id,
                    target.Width * target.Oversampling,
                    target.Height * target.Oversampling
                );
        DrawAll(world, cameras, null, 0, width, height);
    }

    static bool IsFirst(ReadOnlySpan<Camera> cameras, int at)
    {
        for (var i = 0; i < at; i++)
            if (cameras[i].Target == cameras[at].Target)
                return false;
        return true;
    }

    /// <summary>Draws the cameras of one target over each other.</summary>
    void DrawAll(World world, ReadOnlySpan<Camera> cameras, RenderTexture? target, uint frame, int width, int height)
    {
        var isFirst = true;
        var scene = new SceneBlock();
        var sky = world.Visuals.Sky;
        foreach (var camera in cameras)
        {
            if (camera.Target != target)
                continue;
            var view = camera.DrawnView;
            if (isFirst)
            {
                var sun = FindSun(world);
                scene.Light(world, sky ?? _plainSky, sun, view.Position);
                if (sun is { CastsShadows: true })
                    DrawShadows(world, sun, view, camera.ShadowLayers, ref scene);
                if (sky is not null && !_sky.IsOf(scene))
                {
                    Bind(scene);
                    _sky.Paint(_shaders, scene);
                }
                _light = (sun is { CastsShadows: true } ? Features.Shadowed : 0) | (scene.Fog.Z > 0 ? Features.Lights : 0);
                _frame.Begin(width, height);
            }
            var showsSky = sky is not null && camera.Background.A >= 1 && camera.Clear == CameraClear.Everything;
            Clear(camera, isFirst, showsSky);
            isFirst = false;
            scene.Look(view, width, height, isUpsideDown: target is not null);
            // Turning the picture upside down reverses the winding of its triangles, so the front
            // face has to switch together with isUpsideDown. Otherwise culling would remove the
            // wrong sides.
            Gl.FrontFace(target is null ? Gl.Clockwise : Gl.CounterClockwise);
            Bind(scene);

            _list.Fill(world, view);
            Upload();
            // The solid batches come first and fill the depth buffer. The sky has to follow before
            // the clear batches, since those blend with the colour already behind them.
            DrawBatches(_list.Solid, isShadow: false);
            if (_hasOutlines)
                DrawOutlines(_list.Solid);
            if (showsSky)
                _sky.Show(_shaders);
            DrawBatches(_list.Clear, isShadow: false);
            // This takes effect for the cameras that follow on the same target, as this one has
            // already been drawn.
            if (camera.ShadowLayers != 0)
                KeepUnseenOffHands(ref scene);
        }
        if (isFirst)
        {
            if (target is not null)
                return;
            Gl.BindFramebuffer(Gl.Framebuffer, 0);
            Gl.Viewport(0, 0, width, height);
            Gl.ClearColor(0, 0, 0, 1);
            Gl.Clear(Gl.ColorBufferBit);
            return;
        }
        _frame.CopyTo(frame, width, height);
    }

    void Bind(in SceneBlock scene)
    {
        _scene.Stream(new ReadOnlySpan<SceneBlock>(in scene));
        Gl.BindBufferRange(Gl.UniformBuffer, Shaders.SceneBlock, _scene.Id, 0, sizeof(SceneBlock));
    }

    static Light? FindSun(World world)
    {
        foreach (var light in world.Visuals.Lights)
            if (light.Kind == LightKind.Sun)
                return light;
        return null;
    }

    static void Clear(Camera camera, bool isFirst, bool showsSky)
    {
        // OpenGL clears depth only while depth writes are on, and the blended batches of the
        // camera before may have turned them off.
        Gl.DepthMask(1);
        // The first camera clears colour too, even if it asks for depth alone, because the shared
        // frame may still hold another target's picture.
        if (!isFirst && camera.Clear == CameraClear.Depth)
        {
            Gl.Clear(Gl.DepthBufferBit);
            return;
        }
        // Sky covers everything that the clear would.
        var color = showsSky ? default : camera.Background;
        // Render textures use premultiplied alpha, so that edges blend correctly wherever they are shown.
        Gl.ClearColor(color.R * color.A, color.G * color.A, color.B * color.A, color.A);
        Gl.Clear(Gl.ColorBufferBit | Gl.DepthBufferBit);
    }

    void DrawShadows(World world, Light sun, in View camera, int unseenLayers, ref SceneBlock scene)
    {
        var isSimple = Quality == PictureQuality.Simple;
        // The simplest picture puts seen and unseen casters into one map. Otherwise this map has
        // only the camera's own layers, and a second one adds the rest.
        var view = _shadow.GetView(sun, camera, isSimple ? camera.Layers | unseenLayers : camera.Layers);
        scene.ToShadow = SunShadow.ToMap(view);
        scene.ToSun.W = 1;
        scene.Sun.W = _shadow.PixelWidth * 2.2f;
        var seen = scene;
        seen.Look(view, _shadow.Pixels, _shadow.Pixels);
        Bind(seen);
        _list.Fill(world, view, shadowsOnly: true);
        _shadow.Begin();
        DrawCasters();
        if (isSimple || unseenLayers == 0)
        {
            _shadow.Bind();
            return;
        }
        // The scene block is not bound again: this pass is drawn with the matrix of the first
        // view, and one ToShadow serves both maps. So the two views may differ only in their
        // layers.
        _list.Fill(world, _shadow.GetView(sun, camera, unseenLayers), shadowsOnly: true);
        _shadowWithUnseen.BeginWith(_shadow);
        DrawCasters();
        _shadowWithUnseen.Bind();
    }

    /// <summary>A player's body, seen from within, must not darken the hands that another camera draws.</summary>
    void KeepUnseenOffHands(ref SceneBlock scene)
    {
        // A second map would cost a software renderer a fifteenth of its frame rate. Instead, the hands are lit as if they were nearer to the
        // sun than the body, and so than a wall or roof right beside them.
        if (Quality == PictureQuality.Simple)
            scene.ToShadow.M43 -= SunShadow.DepthOf(OwnBody);
        else
            _shadow.Bind();
    }

    void DrawCasters()
    {
        Upload();
        Gl.FrontFace(Gl.Clockwise);
        // Choose leaves blending alone for shadows, so it is set here once. This also turns depth
        // writes on, without which the map would stay empty.
        SetBlend(Blend.Solid);
        Gl.Enable(Gl.PolygonOffsetFill);
        // Pushes depths away from the light by 2.5 times the triangle's slope plus 4 of the
        // smallest depth steps, so that a lit surface does not shadow itself.
        Gl.PolygonOffset(2.5f, 4);
        DrawBatches(_list.Solid, isShadow: true);
        Gl.Disable(Gl.PolygonOffsetFill);
    }

    void Upload()
    {
        if (_list.Places.Length > 0)
            _places.Stream(_list.Places);
        _loose.Upload(_list);
        var bones = _list.Bones;
        if (bones.Length == 0)
            return;
        // The shader always reads Mesh.MaxBones bones, also for the last mesh, which may have fewer.
        var length = (bones.Length + Mesh.MaxBones) * 3;
        if (_boneRows.Length < length)
            _boneRows = new Vector4[length * 2];
        for (var i = 0; i < bones.Length; i++)
        {
            ref readonly var m = ref bones[i];
            // Matrix4x4 keeps its translation in the fourth row. Storing its columns makes each
            // coordinate one dot product with (x, y, z, 1). The fourth column is left out, because
            // it is (0, 0, 0, 1) for a bone that only moves, turns and scales.
            _boneRows[i * 3] = new Vector4(m.M11, m.M21, m.M31, m.M41);
            _boneRows[i * 3 + 1] = new Vector4(m.M12, m.M22, m.M32, m.M42);
            _boneRows[i * 3 + 2] = new Vector4(m.M13, m.M23, m.M33, m.M43);
        }
        _bones.Stream<Vector4>(_boneRows.AsSpan(0, length));
    }

    void DrawBatches(ReadOnlySpan<DrawBatch> batches, bool isShadow)
    {
        _shader = null;
        _material = null;
        _hasOutlines = false;
        GpuMesh? bound = null;
        var triangles = 0;
        foreach (ref readonly var batch in batches)
        {
            Choose(batch, isShadow);
            if (batch.Mesh is null)
            {
                // Loose shapes bind vertex data of their own, so the next batch must bind its mesh
                // again even if it is the same one as before.
                bound = null;
                _loose.Draw(batch.FirstIndex, batch.IndexCount);
                continue;
            }
            var mesh = _meshes.Get(batch.Mesh);
            if (mesh != bound)
                mesh.Bind();
            bound = mesh;
            // The place can differ between batches of one mesh. It is set after Bind, because the
            // attribute pointers belong to the vertex array that is bound.
            BindPlaces(batch);
            mesh.Draw(batch.FirstIndex, batch.IndexCount, batch.PlaceCount);
            // An instanced batch counts once per place: 3,000 indices at 50 places are 50,000
            // triangles, enough for a flush at once.
            triangles += batch.IndexCount / 3 * batch.PlaceCount;
            if (triangles < TrianglesAtOnce)
                continue;
            Gl.Flush();
            triangles = 0;
        }
    }

    void DrawOutlines(ReadOnlySpan<DrawBatch> batches)
    {
        Gl.Enable(Gl.CullFaces);
        Gl.CullFace(Gl.Front);
        var values = stackalloc Vector4[3];
        foreach (ref readonly var batch in batches)
        {
            if (batch.Mesh is null || batch.Material.GetNumber("_Outline") is var width && width <= 0)
                continue;
            var mesh = _meshes.Get(batch.Mesh);
            mesh.Bind();
            mesh.AddOutward(batch.Mesh);
            BindPlaces(batch);
            var shader = _shaders.Get("Outline", batch.FirstBone >= 0 ? Features.Skinned : Features.None);
            shader.Program.Use();
            values[0] = batch.Material.GetColor("_OutlineColor");
            values[1] = new Vector4(width);
            Gl.Uniform4fv(shader.Material, 3, (float*)values);
            mesh.Draw(batch.FirstIndex, batch.IndexCount, batch.PlaceCount);
        }
        // Choose only switches culling on or off and never picks the side, so back faces must be
        // the culled ones again.
        Gl.CullFace(Gl.Back);
    }

    /// <summary>Binds the matrices of a batch's instances, or the bones of a skinned mesh.</summary>
    void BindPlaces(in DrawBatch batch)
    {
        // A bone takes three rows of 16 bytes, so bone 20 starts at byte 960. The range always
        // spans Mesh.MaxBones, which is why Upload pads the end.
        if (batch.FirstBone >= 0)
            Gl.BindBufferRange(Gl.UniformBuffer, Shaders.BoneBlock, _bones.Id, batch.FirstBone * 48, Mesh.MaxBones * 48);
        else
            ReadPlaces(_places, batch.FirstPlace);
    }

    /// <summary>Makes the shader read the matrices of the instances from an index on.</summary>
    internal static void ReadPlaces(GpuBuffer places, int first)
    {
        places.Bind();
        // Three floats of each of the four rows suffice, as the fourth column is constant. The
        // start is given as an offset: for first = 10, row 2 begins at byte 10 * 64 + 32 = 672.
        for (var row = 0; row < 4; row++)
            VertexArray.Read(Input.Place + row, 3, Gl.Float, sizeof(Matrix4x4), first * sizeof(Matrix4x4) + row * 16, isPerInstance: true);
    }

    /// <summary>Binds a batch's shader and material, unless the last batch had the same ones.</summary>
    void Choose(in DrawBatch batch, bool isShadow)
    {
        var material = batch.Material;
        var texture = batch.Texture ?? material.MainTexture;
        var features = batch.FirstBone >= 0 ? Features.Skinned : Features.None;
        if (Quality == PictureQuality.Simple)
            features |= Features.Simple;
        if (!isShadow)
            features |= _light | (texture is not null ? Features.Textured : 0);
        var shader = _shaders.Get(isShadow ? "Shadow" : material.Shader, features);
        if (shader != _shader)
        {
            shader.Program.Use();
            _shader = shader;
            // Uniforms belong to a program, so the material must be uploaded again even if it
            // stays the same.
            _material = null;
        }
        if (!isShadow)
        {
            var uploaded = textures.Get(texture);
            uploaded.Bind(Shaders.MainTexture);
            uploaded.BlendMipmaps(Quality != PictureQuality.Simple);
        }
        if (material == _material)
            return;
        _material = material;
        if (material.IsTwoSided)
            Gl.Disable(Gl.CullFaces);
        else
            Gl.Enable(Gl.CullFaces);
        if (isShadow)
            return;
        SetBlend(material.Blend);
        var values = stackalloc Vector4[3];
        values[0] = material.Color;
        var isDisc = material.Shader == Material.Disc;
        values[1] = isDisc ? new Vector4(1, MathF.Tau, 0, 0) : default;
        var smoothness = 0.2f;
        // The drift is multiplied and wrapped as a double and only then becomes a float, so that
        // its steps stay fine however long the game runs. A value of 0.3 after 12 seconds gives
        // 3.6, and so 0.6.
        var drift = 0f;
        foreach (var (name, value) in material.Values)
            if (name == "_Emission")
                values[1] = value * value;
            else if (name == "_Roughness")
                smoothness = 1 - Math.Clamp(value.X, 0, 1);
            else if (name == "_Drift")
                drift = (float)(value.X * _time % 1);
            else if (isDisc && name == "_Size")
                values[1].X = value.X;
            else if (isDisc && name == "_Progress")
                values[1].Y = value.X;
            else if (name == "_Outline")
                _hasOutlines |= value.X > 0;
        // Smoothness is one minus roughness. The default of 0.2 gives 0.5 + 25 * 0.008 = 0.7 and
        // 0.04, and a roughness of 0 gives 25.5 and 1. Skinned meshes get the rim light on top in
        // the third number.
        values[2] = new Vector4(
            0.5f + 25 * smoothness * smoothness * smoothness,
            smoothness * smoothness,
            smoothness * smoothness + (batch.FirstBone >= 0 ? FigureRim : 0),
            drift
        );
        Gl.Uniform4fv(shader.Material, 3, (float*)values);
    }

    static void SetBlend(Blend blend)
    {
        if (blend == Blend.Solid)
            Gl.Disable(Gl.Blend);
        else
            Gl.Enable(Gl.Blend);
        Gl.DepthMask((byte)(blend == Blend.Solid ? 1 : 0));
        // Alpha has One as its source factor, so that coverage adds up: 0.5 over 0.5 gives 0.5 +
        // 0.5 * 0.5 = 0.75. Glow adds its light to what is there without dimming it.
        Gl.BlendFuncSeparate(
            Gl.SourceAlpha,
            blend == Blend.Glow ? Gl.One : Gl.OneMinusSourceAlpha,
            Gl.One,
            blend == Blend.Glow ? Gl.One : Gl.OneMinusSourceAlpha
        );
    }
}
