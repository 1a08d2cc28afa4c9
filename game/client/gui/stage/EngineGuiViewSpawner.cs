using EngineCore.Pool;

namespace EngineCore.GuiSystem;

/// <summary>Pool settings of a template: no pooling, or instances created in advance.</summary>
public class GUIViewSettings : Component
{
    public PoolSettings Settings { get; set; } = new();
}

public class EngineGuiViewSpawner : IGUIViewSpawner
{
    readonly PoolManager _poolManager;
    readonly SceneObject _poolContainer;

    /// <summary>Unused views are parked under an object that must not be on a canvas.</summary>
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
        // The pool holds whole objects, because screens may request the same template as different view types.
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
        // The view may already be destroyed when the world shuts down.
        if (!view.Exists())
            return;
        EnginePoolableObject.DisposeAny(view);
        if (view.Exists())
            view.Object.Active = false;
    }
}
