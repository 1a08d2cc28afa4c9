namespace EngineCore.GuiSystem;

/// <summary>The parent transform of a layer's views. The front layer has the lowest order.</summary>
public record DrawOrderSettings(UILayers Layer, int Order, Transform Root);

public abstract class BaseGUISceneObjectReference : Component
{
    public List<DrawOrderSettings> OrderSettings { get; } = [];

    public Transform? GetRoot(UILayers layer) => Find(layer)?.Root;

    DrawOrderSettings? Find(UILayers layer)
    {
        foreach (var settings in OrderSettings)
            if (settings.Layer == layer)
                return settings;
        return null;
    }
}
