using EngineCore.TaskSystem;

namespace App;

/// <summary>Replaces the open scene. Fails if the new one cannot be built.</summary>
public class LoadSceneTask(World world, string sceneName) : BaseTask
{
    protected override IEnumerator Execute()
    {
        var load = world.Load(sceneName);
        yield return load;
        if (load.Error is not null)
            throw load.Error;
    }
}
