namespace Engine;

/// <summary>The layers of a world by name, and masks of several.</summary>
public sealed class Layers
{
    readonly string?[] _names = new string?[32];

    /// <summary>A mask that holds every layer.</summary>
    public const int All = -1;

    /// <summary>The mask of some layers. A number above 31 counts from the start again.</summary>
    public static int Of(params ReadOnlySpan<int> layers)
    {
        var mask = 0;
        foreach (var layer in layers)
            mask |= 1 << (layer & 31);
        return mask;
    }

    /// <summary>Gives a layer its name.</summary>
    public void Name(int layer, string name) => _names[layer] = name;

    /// <summary>The layer of a name. An unknown name takes the highest free number.</summary>
    public int this[string name]
    {
        get
        {
            var layer = Array.IndexOf(_names, name);
            if (layer >= 0)
                return layer;
            layer = Array.LastIndexOf(_names, null);
            if (layer < 0)
                throw new InvalidOperationException($"All 32 layers have names; there is none left for \"{name}\".");
            _names[layer] = name;
            return layer;
        }
    }
}
