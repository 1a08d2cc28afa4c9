namespace Game.Client;

/// <summary>A character with a skin and a weapon, which the player turns by dragging.</summary>
public class LogicControllerPreviewCharacter(IFactory3dView factory) : LogicControllerPreviewPart<GuiControllerPreviewCharacter>(ElemName)
{
    public const string ElemName = "viewCharacter";

    IView3dCharacter? _character;

    public void SetInfo(ShopPreviewScreen.CharacterRender info)
    {
        _character!.SetPreviewItem(info.skin);
        _character.SetPreviewItem(info.weapon);
    }

    protected override void CustomInit()
    {
        base.CustomInit();
        _character = factory.CreateCharacterView();
        Elem.Set(_character.RenderTexture);
        SubscribeAggregator.ListenEvent(Elem.OnRenderTextureDrag, (_, args) => _character.DoRotate(args.value));
    }

    protected override void CustomUninit()
    {
        Elem.Set(null);
        _character?.Dispose();
        base.CustomUninit();
    }
}
