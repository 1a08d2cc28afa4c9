using Client;

namespace EngineCore.GuiSystem;

/// <summary>The placement of one control as it is shown: in the left-handed layout its position is the mirrored one.</summary>
public class GuiModelUIElement : GuiModelShooterBase
{
    public GuiModelUIElement(LayoutElementModel stored)
    {
        ID = stored.ID!;
        Alpha.Value = stored.Alpha;
        ViewScale.Value = stored.ViewScale;
        InteractiveAreaScale.Value = stored.InteractiveAreaScale;
        Position.Value = new Vector2(stored.PositionX, stored.PositionY);
    }

    public string ID { get; }

    /// <summary>Set by the view that is bound to it; none for a stored id that no control has.</summary>
    public Func<LayoutElementModel>? SerializeElementHandler { get; set; }

    public NotifierProperty<float> Alpha { get; } = new();
    public NotifierProperty<float> ViewScale { get; } = new();
    public NotifierProperty<float> InteractiveAreaScale { get; } = new();
    public NotifierProperty<Vector2> Position { get; } = new();
    public NotifierProperty<ElementsOrientation> Orientation { get; } = new();
    public GameEvent<LayoutElementActionArgs> OnClick { get; } = new();
    public GameEvent<LayoutElementActionArgs> OnDrag { get; } = new();
    public GameEvent<LayoutElementActionArgs> OnStartDrag { get; } = new();
    public GameEvent<GameEventArgs> OnDefaultPosition { get; } = new();
    public GameEvent<GameEventArgs> OnDefaultViewScale { get; } = new();
    public GameEvent<GameEventArgs> OnDefaultInteractiveAreaScale { get; } = new();
    public GameEvent<GameEventArgs> OnDefaultAlpha { get; } = new();
}

/// <summary>A gesture on a control in the layout editor.</summary>
public class LayoutElementActionArgs
{
    public GuiModelUIElement Model { get; set; } = null!;
    public Pointer Data { get; set; } = null!;

    /// <summary>Screen pixels for each canvas unit.</summary>
    public float ScaleFactor { get; set; }

    /// <summary>The id of the editor panel for this control.</summary>
    public string ActionWidgetSettings { get; set; } = "";
}

public class GuiModelUILayout : GuiModelShooterBase
{
    public NotifierDictionary<string, GuiModelUIElement> Elements { get; } = [];
    public NotifierProperty<JoystickType> JoystickType { get; } = new();
}

public class GuiModelLayoutAggregator : GuiModelShooterBase
{
    public GuiModelUILayout Layout { get; } = new();
    public NotifierProperty<bool> IsEditMode { get; } = new();
    public NotifierProperty<ElementsOrientation> Orientation { get; } = new();
    public GameEvent<LayoutElementActionArgs> OnClickElement { get; } = new();
    public GameEvent<LayoutElementActionArgs> OnDragElement { get; } = new();
    public GameEvent<LayoutElementActionArgs> OnStartDragElement { get; } = new();
}
