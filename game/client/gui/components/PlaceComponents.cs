/*
 * Carries an alignment from game code to a view; the controller keeps no copy but reads and writes
 * the model's notifying property.
 */
namespace EngineCore.GuiSystem;

/// <summary>The child alignment of a layout.</summary>
public class GuiModelComponentAnchor : ModelComponentBase
{
    public NotifierProperty<Alignment> Anchor { get; } = new();
}

public class GuiControllerComponentAnchor : GuiControllerComponentBase<GuiModelComponentAnchor>
{
    public Alignment Anchor
    {
        get => Model.Anchor.Value;
        set => Model.Anchor.Value = value;
    }
}
