namespace Game.Client;

/// <summary>Tells the controller which element its key stands for.</summary>
public class GuiViewComponentContextSelections : GuiViewComponentBase<ModelComponentContextSelections>
{
    public Transform Elem { get; set; } = null!;

    /// <summary>Lets the tutorial select the piece under this key.</summary>
    public static void Offer(EngineObject piece, string key) =>
        piece.Bind<GuiViewComponentContextSelections>(key, component => component.Elem = piece.Object.Transform);

    protected override void CustomInit()
    {
        Model.Elem.Value = Elem;
        Model.Owner.Value = Transform;
    }
}
