namespace Client;

/// <summary>The lobby's camera, which drifts along one of the level's two paths.</summary>
public class LogicCameraLobby : Component
{
    /// <summary>The camera aims this many metres lower than the level says, which lifts the turntable above the preset slots.</summary>
    const float SlotRowClearance = 0.35f;

    VirtualCamera _virtualCameraLobby = null!;
    VirtualCamera _armoryCharacterTargetVirtualCamera = null!;
    CameraDolly[] _dollies = [];

    /// <summary>In path points a second.</summary>
    public float Speed { get; set; } = 0.3f;

    /// <summary>A level has only virtual cameras, so the first entry into the lobby adds the real one.</summary>
    public static LogicCameraLobby FindOrCreate(World world) =>
        world.Find<LogicCameraLobby>() ?? world.Create("MainCamera").Add<LogicCameraLobby>();

    public void WatchDollyTrack() => MakeLive(_virtualCameraLobby);

    public void WatchForArmoryCharacter() => MakeLive(_armoryCharacterTargetVirtualCamera);

    protected override void Woken()
    {
        // The previews of items and characters stand farther away than this.
        Object.Add<Camera>(camera => camera.Far = 190);
        Object.Add<CameraBrain>();
        Object.Add<AudioListener>();
        _virtualCameraLobby = FindCamera("LobbyCamera");
        _armoryCharacterTargetVirtualCamera = FindCamera("ArmoryCamera");
        _virtualCameraLobby.LookAt!.Position -= Vector3.UnitY * SlotRowClearance;
        _dollies = [_virtualCameraLobby.Object.Get<CameraDolly>()!, _armoryCharacterTargetVirtualCamera.Object.Get<CameraDolly>()!];
    }

    protected override void Frame()
    {
        foreach (var dolly in _dollies)
            dolly.PathPosition += Speed * World.FrameTime;
    }

    VirtualCamera FindCamera(string name) =>
        World.Find(name)?.Get<VirtualCamera>() ?? throw new InvalidOperationException($"The lobby's level has no camera \"{name}\".");

    void MakeLive(VirtualCamera live)
    {
        _virtualCameraLobby.Priority = 0;
        _armoryCharacterTargetVirtualCamera.Priority = 0;
        live.Priority = 1;
    }
}
