using ApplicationSystems;
using Engine;

namespace Game.Match;

/// <summary>Drives one entity of a match. A registry makes it, gives it what it works on, and ends it.</summary>
public interface IController
{
    void Init();
    void Uninit();
}

public interface IControllerModeled : IController
{
    void Set(IModel model);
}

/// <summary>A controller whose entity stands in the scene.</summary>
public interface IControllerMapObject
{
    Transform Root { get; }
    void SetTransform(Transform transform);
}
