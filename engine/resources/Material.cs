using System.Numerics;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>How a material is blended with what is behind it.</summary>
public enum Blend
{
    /// <summary>Opaque.</summary>
    Solid,

    /// <summary>Alpha blending.</summary>
    Clear,

    /// <summary>Additive blending.</summary>
    Glow,
}

/// <summary>
/// A shader name and its named numbers, colours and textures. Unknown properties are ignored. Materials are shared, so change a copy.
/// </summary>
public sealed class Material
{
    /// <summary>
    /// The shader of things that light and shadow fall on. Besides the colour and the main texture it knows "_Roughness" (0 mirrors
    /// the sky, 1 is dull, 0.8 unless set), "_Emission" (the colour in which it glows), "_Drift" (the share of the texture by which it
    /// flows in a second), "_Outline" (pixels of a line around it) and "_OutlineColor".
    /// </summary>
    public const string Lit = "Lit";

    /// <summary>The shader of things that show their own colours.</summary>
    public const string Unlit = "Unlit";

    /// <summary>
    /// An unlit shader for a round picture. "_Size" shrinks it about its middle (1 unless set). "_Progress" shows only a sector that
    /// reaches this many radians to each side of the top (the whole disc unless set).
    /// </summary>
    public const string Disc = "Disc";

    /// <summary>The shader of a canvas element with a vertical gradient from "_ColorFrom" at the top to "_ColorTo".</summary>
    public const string Gradient = "Gradient";

    /// <summary>
    /// The shader of a canvas element with a round hole in its middle. "_AimRadius" is the hole's radius; "_SizeX" and "_SizeY" are the
    /// element's width and height in the same unit.
    /// </summary>
    public const string Hole = "Hole";

    readonly List<(string Name, Vector4 Value)> _values;
    readonly List<(string Name, Texture? Value)> _textures;

    /// <summary>A material for a shader.</summary>
    public Material(string shader, string name = "")
    {
        Shader = shader;
        Name = name;
        _values = [];
        _textures = [];
    }

    Material(Material from)
    {
        Shader = from.Shader;
        Name = from.Name;
        Blend = from.Blend;
        IsTwoSided = from.IsTwoSided;
        _values = [.. from._values];
        _textures = [.. from._textures];
    }

    /// <summary>The name it has in its file.</summary>
    public string Name { get; }

    /// <summary>The shader that draws it.</summary>
    public string Shader { get; }

    /// <summary>The blend mode.</summary>
    public Blend Blend { get; init; }

    /// <summary>True if triangles are drawn from behind too.</summary>
    public bool IsTwoSided { get; init; }

    /// <summary>Changes whenever a value does, so that a renderer can keep what it made of them.</summary>
    public int Version { get; private set; }

    /// <summary>The colour that everything is multiplied with: "_Color", white unless set.</summary>
    public Color Color
    {
        get => GetColor("_Color");
        set => Set("_Color", value);
    }

    /// <summary>The texture drawn on the surface: "_MainTexture".</summary>
    public Texture? MainTexture
    {
        get => GetTexture("_MainTexture");
        set => Set("_MainTexture", value);
    }

    /// <summary>Numbers (in X) and colours by name.</summary>
    public ReadOnlySpan<(string Name, Vector4 Value)> Values => CollectionsMarshal.AsSpan(_values);

    /// <summary>Textures by name.</summary>
    public ReadOnlySpan<(string Name, Texture? Value)> Textures => CollectionsMarshal.AsSpan(_textures);

    /// <summary>A material of its own with the same values.</summary>
    public Material Copy() => new(this);

    /// <summary>Sets a number.</summary>
    public void Set(string name, float value) => Set(_values, name, new Vector4(value, 0, 0, 0));

    /// <summary>Sets a colour.</summary>
    public void Set(string name, Color value) => Set(_values, name, (Vector4)value);

    /// <summary>Sets a texture, or takes it away.</summary>
    public void Set(string name, Texture? value) => Set(_textures, name, value);

    /// <summary>A number, 0 unless set.</summary>
    public float GetNumber(string name) => Find(_values, name) is var at and >= 0 ? _values[at].Value.X : 0;

    /// <summary>A colour, white unless set.</summary>
    public Color GetColor(string name)
    {
        if (Find(_values, name) is var at && at < 0)
            return Color.White;
        var value = _values[at].Value;
        return new Color(value.X, value.Y, value.Z, value.W);
    }

    /// <summary>A texture, or null.</summary>
    public Texture? GetTexture(string name) => Find(_textures, name) is var at and >= 0 ? _textures[at].Value : null;

    void Set<T>(List<(string Name, T Value)> into, string name, T value)
    {
        var at = Find(into, name);
        if (at < 0)
            into.Add((name, value));
        else if (EqualityComparer<T>.Default.Equals(into[at].Value, value))
            return;
        else
            into[at] = (name, value);
        Version++;
    }

    static int Find<T>(List<(string Name, T Value)> among, string name)
    {
        for (var i = 0; i < among.Count; i++)
            if (among[i].Name == name)
                return i;
        return -1;
    }
}
