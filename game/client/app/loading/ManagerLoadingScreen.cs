namespace Client;

public enum LockSource
{
    None = 0,
    SceneReload = 1,
    TryToLobby = 2,
    TryToGame = 3,
}

/// <summary>Shows the loading screen for as long as anybody holds it.</summary>
public class ManagerLoadingScreen(GUIManager guiManager)
{
    readonly HashSet<LockSource> _held = [];
    GUIControllerLoadingScreen? _screen;

    public bool IsOpen => _screen is not null;

    /// <summary>With <see cref="LockSource.None"/> the screen opens without being held, and the next close ends it.</summary>
    public void Open(LockSource source)
    {
        if (source != LockSource.None)
            _held.Add(source);
        _screen ??= guiManager.CreateDialog<GUIControllerLoadingScreen>(GUIMap.ViewLoadingScreen, ShowDialogOptions.DefaultLoadingOption);
    }

    public void Close(LockSource source)
    {
        _held.Remove(source);
        if (_held.Count > 0)
            return;
        _screen?.Close();
        _screen = null;
    }

    public void SetProgress(float value) => _screen?.SetProgress(value);
}
