using Engine;
using EngineCore.Pool;

namespace EngineCore.GuiSystem;

/// <summary>Stands on a template whose instances are not pooled, or are made in advance.</summary>
public class GUIViewSettings : Component
{
    public PoolSettings Settings { get; set; } = new();
}

public class EngineGuiViewSpawner : IGUIViewSpawner
{
    readonly PoolManager _poolManager;
    readonly SceneObject _poolContainer;

    /// <summary>What is not in use waits below an object that must stand on no canvas.</summary>
    public EngineGuiViewSpawner(PoolManager poolManager, SceneObject under)
    {
        _poolManager = poolManager;
        _poolContainer = under.AddChild("-EngineGuiPoolContainer");
        _poolContainer.Layer = under.World.Layers["UI"];
    }

    public bool ExistEnginePool(string id) => _poolManager.ExistPool(id);

    public void RegisterViewSpawner<T>(string name, T template)
        where T : Component
    {
        var settings = template.Object.Get<GUIViewSettings>()?.Settings ?? new PoolSettings();
        // Whole objects: what one screen asks for as its own kind of view, another may ask for as any view.
        _poolManager.CreatePool<SceneObject, EngineObjectsPool<SceneObject>>(
            name,
            new EnginePoolSettings(settings)
            {
                Pooling = settings.Pooling,
                Context = template.Object,
                Root = _poolContainer.Transform,
            }
        );
    }

    public T GetItemFromEnginePool<T>(string id)
        where T : Component
    {
        var item = _poolManager.GetItemFromPool<SceneObject>(id);
        if (item.Get<T>() is not { } view)
        {
            EnginePoolableObject.DisposeAny(item);
            throw new ArgumentException($"The template {id} has no {typeof(T).Name}");
        }
        item.Active = true;
        return view;
    }

    public void DisposeItem(Component view)
    {
        // At the end of the world it may be gone already.
        if (!view.Exists())
            return;
        EnginePoolableObject.DisposeAny(view);
        if (view.Exists())
            view.Object.Active = false;
    }
}
