using EngineCore.Pool;

namespace Client.Views;

/// <summary>One pool for each template, made at first need and named like the template.</summary>
public static class TemplatePools
{
    public static T Take<T>(this PoolManager pools, T template, out IPoolable poolable)
        where T : Component => pools.GetTemplatePool(template).GetItem(out poolable);

    /// <summary>Fails if the link leads to no template with such a component.</summary>
    public static T Take<T>(this PoolManager pools, ResourceLink<SceneObject>? link, out IPoolable poolable)
        where T : Component => pools.Take(link.GetTemplate<T>(), out poolable);

    public static T GetTemplate<T>(this ResourceLink<SceneObject>? link)
        where T : Component =>
        link?.Value?.Get<T>() ?? throw new InvalidOperationException($"There is no template \"{link}\" with a {typeof(T).Name}.");

    public static AbstractPool<T> GetTemplatePool<T>(this PoolManager pools, T template)
        where T : Component =>
        pools.ExistPool(template.Object.Name)
            ? pools.GetPool<T>(template.Object.Name)
            : pools.CreatePool<T, EngineObjectsPool<T>>(template.Object.Name, new EnginePoolSettings { Context = template });
}
