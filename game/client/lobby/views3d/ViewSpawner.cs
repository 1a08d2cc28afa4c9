using EngineCore.Pool;

namespace EngineCore.View;

public record ViewManagerContext(IGUIResourcesLoader ResourcesLoader, IGUIViewSpawner ViewCreator);

/// <summary>Pools 3D templates under an object of the current scene, so that they end with it.</summary>
public class ViewSpawner(PoolManager poolManager, World world) : EngineGuiViewSpawner(poolManager, world.Create("-ViewPoolContainer"));
