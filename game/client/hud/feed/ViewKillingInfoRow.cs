/*
 * Base of the kill feed rows: Init fills a row from one kill and makes it opaque again after
 * earlier fading.
 */
using Client.Views;

namespace EngineCore.GuiSystem;

public abstract class ViewKillingInfoRow : GUIWidget
{
    [Inject]
    readonly ClientViewConfig _clientViewConfig = null!;

    public Group Group { get; set; } = null!;

    public float Alpha
    {
        get => Group.Alpha;
        set => Group.Alpha = value;
    }

    protected ClientViewConfig Config => _clientViewConfig;

    public virtual void Init(GUIKillingInfo info) => Alpha = 1;
}
