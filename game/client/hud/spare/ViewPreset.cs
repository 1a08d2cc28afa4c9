namespace EngineCore.GuiSystem;

/// <summary>A loadout as a tile with a picture. The preset selector uses tabs instead.</summary>
public class GuiModelPreset : GuiModelShooterBase
{
    public NotifierProperty<Texture?> Image { get; } = new();
    public NotifierProperty<string?> Name { get; } = new();
    public GameEvent<GameEventSimpleArg<GuiModelPreset>> OnClick { get; } = new();
}

public class ViewPreset : GuiViewShooterBase<GuiModelPreset>
{
    public TextureImage Icon { get; set; } = null!;
    public Label LabelName { get; set; } = null!;
    public Button Button { get; set; } = null!;
}
