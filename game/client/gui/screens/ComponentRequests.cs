namespace EngineCore.GuiSystem;

public enum RequestState
{
    FindHandler = 0,
    InProgress = 1,
    Done = 2,
}

/// <summary>Reaches one named component of an open screen without holding the screen.</summary>
public interface IComponentRequest
{
    RequestState State { get; }

    string ComponentName { get; }

    void ProcessRequest(IGuiControllerComponent component);
}

public interface IComponentRequestHandler
{
    /// <summary>True if some component took the request.</summary>
    bool Handle(IComponentRequest request);
}
