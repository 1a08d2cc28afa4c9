namespace EngineCore.GuiSystem;

/// <summary>What whoever opens a screen hands to its controller.</summary>
public abstract class GUIControllerInitialParams;

/// <summary>What whoever opens a screen hands to its view.</summary>
public abstract class GUIViewInitialParams;

public class GuiControllerSimpleParams(params object[] data) : GUIControllerInitialParams
{
    public object[] Data { get; } = data;
}

public class GuiViewSimpleParams(params object[] data) : GUIViewInitialParams
{
    public object[] Data { get; } = data;
}
