namespace EngineCore.GuiSystem;

/// <summary>Parameters passed to a screen's controller when it opens.</summary>
public abstract class GUIControllerInitialParams;

/// <summary>Parameters passed to a screen's view when it opens.</summary>
public abstract class GUIViewInitialParams;

public class GuiControllerSimpleParams(params object[] data) : GUIControllerInitialParams
{
    public object[] Data { get; } = data;
}

public class GuiViewSimpleParams(params object[] data) : GUIViewInitialParams
{
    public object[] Data { get; } = data;
}
