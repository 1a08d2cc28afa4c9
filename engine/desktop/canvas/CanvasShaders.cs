using System.Numerics;
using System.Reflection;

namespace Engine.Desktop;

/// <summary>The shaders of canvases, each made when it is first needed.</summary>
sealed unsafe class CanvasShaders(int glyphUnit)
{
    // The defaults of unset material values; otherwise the shader would keep the previous material's.
    static readonly (string Name, Vector4 Value)[] _unset =
    [
        ("_Color", Vector4.One),
        ("_ColorFrom", Vector4.One),
        ("_ColorTo", Vector4.One),
        ("_AimRadius", default),
        ("_SizeX", default),
        ("_SizeY", default),
    ];

    readonly Dictionary<(string Name, bool IsTextured, bool IsRendered), Shader> _made = [];

    /// <summary>A shader and its uniform locations by material property name.</summary>
    sealed class Shader(GpuProgram program)
    {
        readonly Dictionary<string, int> _places = [];

        public GpuProgram Program { get; } = program;

        public int PlaceOf(string value)
        {
            if (!_places.TryGetValue(value, out var place))
                _places.Add(value, place = Program.Find(value));
            return place;
        }
    }

    /// <summary>
    /// Binds a material's shader and sets its values; without a material, binds the canvas' default shader. Values that the shader lacks
    /// are ignored.
    /// </summary>
    public void Use(Material? material, Texture? texture, Vector2 window)
    {
        var kind = (material?.Shader ?? "", texture is not null, texture is RenderTexture);
        if (!_made.TryGetValue(kind, out var shader))
            _made.Add(kind, shader = Make(kind));
        shader.Program.Use();
        Gl.Uniform2f(shader.PlaceOf("window"), window.X, window.Y);
        foreach (var (name, value) in _unset)
            Set(shader, name, value);
        if (material is null)
            return;
        foreach (var (name, value) in material.Values)
            Set(shader, name, value);
    }

    static void Set(Shader shader, string name, Vector4 value) => Gl.Uniform4fv(shader.PlaceOf(name), 1, (float*)&value);

    Shader Make((string Name, bool IsTextured, bool IsRendered) kind)
    {
        var head = "#version 330 core\n";
        if (kind.IsTextured)
            head += "#define TEXTURED\n";
        if (kind.IsRendered)
            head += "#define RENDERED\n";
        if (kind.Name is Material.Gradient or Material.Hole)
            head += $"#define {kind.Name.ToUpperInvariant()}\n";
        var program = new GpuProgram("canvas " + kind.Name, head + Read("canvas.vert"), head + Read("canvas.frag"));
        program.SetUnit("glyphs", glyphUnit);
        program.SetUnit("mainTexture", 0);
        return new Shader(program);
    }

    static string Read(string file)
    {
        using var reader = new StreamReader(Assembly.GetExecutingAssembly().GetManifestResourceStream(file)!);
        return reader.ReadToEnd();
    }
}
