namespace Game.Client;

/// <summary>Shows one kind of content as an element in a list that a window or tile owns. Release it before that owner closes.</summary>
/// <param name="elemName">Both the element's key and its view type.</param>
public abstract class LogicControllerPreviewPart<TElem>(string elemName) : LogicControllerBase
    where TElem : GuiControllerElem, new()
{
    GuiControllerComponentDictionaryElems _dictionary = null!;

    protected TElem Elem { get; private set; } = null!;

    public void Setup(GuiControllerComponentDictionaryElems dictionary) => _dictionary = dictionary;

    protected override void CustomInit() => Elem = _dictionary.AddOrUpdate<TElem>(elemName, elemName)!;

    protected override void CustomUninit() => _dictionary.Remove(elemName);
}
