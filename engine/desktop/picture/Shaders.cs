using System.Reflection;

namespace Engine.Desktop;

/// <summary>The feature flags of a shader variant.</summary>
[Flags]
enum Features
{
    None = 0,
    Skinned = 1,
    Textured = 2,
    Shadowed = 4,
    Lights = 8,
    Simple = 16,
}

/// <summary>The shaders that draw worlds, each made when it is first needed.</summary>
sealed class Shaders
{
    /// <summary>Texture units and binding points that all of them share.</summary>
    public const int MainTexture = 0,
        ShadowMap = 1,
        SceneBlock = 0,
        BoneBlock = 1;

    readonly Dictionary<(string, Features), SceneShader> _made = [];

    /// <summary>The shader of a name.</summary>
    public SceneShader Get(string name, Features features)
    {
        if (_made.TryGetValue((name, features), out var shader))
            return shader;
        _made.Add((name, features), shader = new SceneShader(Make(name, features)));
        // Compiles the point-light variant now, so that the first muzzle flash causes no hitch.
        if (name == Material.Lit)
            Get(name, features ^ Features.Lights);
        return shader;
    }

    static GpuProgram Make(string name, Features features) =>
        name switch
        {
            Material.Lit when features.HasFlag(Features.Simple) => Make(name, ["mesh.glsl", "simple.vert"], "simple.frag", features),
            Material.Lit => Make(name, ["mesh.glsl", "lit.vert"], "lit.frag", features),
            Material.Disc => Make(name, ["mesh.glsl", "unlit.vert"], "disc.frag", features),
            "Shadow" => Make(name, ["mesh.glsl", "unlit.vert"], "shadow.frag", features),
            "Outline" => Make(name, ["mesh.glsl", "outline.vert"], "outline.frag", features),
            "Sky" => Make(name, ["sky.vert"], "sky.frag", features),
            "SkyPicture" => Make(name, ["skypicture.vert"], "skypicture.frag", features),
            _ => Make(name, ["mesh.glsl", "unlit.vert"], "unlit.frag", features),
        };

    static GpuProgram Make(string name, string[] vertex, string fragment, Features features)
    {
        var head = "#version 330 core\n";
        foreach (var feature in Enum.GetValues<Features>())
            if ((features & feature) != 0)
                head += $"#define {feature.ToString().ToUpperInvariant()}\n";
        head += $"#define MAX_BONES {Mesh.MaxBones}\n";
        head += Read("scene.glsl");
        var program = new GpuProgram(name, head + string.Concat(vertex.Select(Read)), head + Read(fragment));
        program.SetBlock("Scene", SceneBlock);
        program.SetBlock("Bones", BoneBlock);
        program.SetUnit("mainTexture", MainTexture);
        program.SetUnit("shadowMap", ShadowMap);
        return program;
    }

    static string Read(string file)
    {
        using var stream = Assembly.GetExecutingAssembly().GetManifestResourceStream(file)!;
        using var reader = new StreamReader(stream);
        return reader.ReadToEnd();
    }
}

/// <summary>A shader and the uniform locations of its material's values.</summary>
sealed class SceneShader(GpuProgram program)
{
    public GpuProgram Program { get; } = program;

    public int Material { get; } = program.Find("material");
}
