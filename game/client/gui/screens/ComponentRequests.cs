namespace EngineCore.GuiSystem;

public enum RequestState
{
    FindHandler = 0,
    InProgress = 1,
    Done = 2,
}

/// <summary>A request to a keyed component of whichever open screen has it.</summary>
public interface IComponentRequest
{
    RequestState State { get; }

    string ComponentName { get; }

    void ProcessRequest(IGuiControllerComponent component);
}

public interface IComponentRequestHandler
{
    /// <summary>Returns true if a component handled the request.</summary>
    bool Handle(IComponentRequest request);
}
