namespace EngineCore.GuiSystem;

/// <summary>Keeps a pool of instances for each template.</summary>
public interface IGUIViewSpawner
{
    bool ExistEnginePool(string id);

    T GetItemFromEnginePool<T>(string id)
        where T : Component;

    void RegisterViewSpawner<T>(string name, T template)
        where T : Component;

    void DisposeItem(Component view);
}
