namespace Game.Match;

/// <summary>Controls one entity of a match. A registry creates, initialises and releases it.</summary>
public interface IController
{
    void Init();
    void Uninit();
}

public interface IControllerModeled : IController
{
    void Set(IModel model);
}

/// <summary>A controller whose entity has a scene object.</summary>
public interface IControllerMapObject
{
    Transform Root { get; }
    void SetTransform(Transform transform);
}
