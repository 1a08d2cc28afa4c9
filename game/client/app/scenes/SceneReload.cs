namespace Client;

/// <summary>Holds the loading screen while the start sequence runs again.</summary>
public class SceneReload(ManagerLoadingScreen loadingScreen) : AbstractSceneManager
{
    public override string SceneName => Constants.Scenes.SCENE_EMPTY;

    protected override void CustomInit() => loadingScreen.Open(LockSource.SceneReload);

    protected override void CustomUninit() => loadingScreen.Close(LockSource.SceneReload);
}
