namespace EngineCore.GuiSystem;

public interface IGUIResourcesLoader
{
    /// <summary>The component on the root of a template, or none.</summary>
    TWidget? GetResource<TWidget>(string resourceName)
        where TWidget : Component;
}

public class ResourceStorageGuiResourceLoader(World world) : IGUIResourcesLoader
{
    public TWidget? GetResource<TWidget>(string resourceName)
        where TWidget : Component => world.Resources.Load<TWidget>(resourceName);
}
