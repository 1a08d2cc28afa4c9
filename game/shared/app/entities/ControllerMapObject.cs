namespace Game.Match;

/// <summary>The controller of an entity that has a scene object.</summary>
public abstract class ControllerMapObject<T, TDef> : ControllerBaseDefinitions<T, TDef>, IControllerMapObject
    where T : class, IModel
    where TDef : class
{
    public virtual Transform Root { get; private set; } = null!;

    public virtual void SetTransform(Transform transform) => Root = transform;
}
