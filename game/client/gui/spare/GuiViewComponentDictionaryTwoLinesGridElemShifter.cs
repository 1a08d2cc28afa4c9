namespace EngineCore.GuiSystem;

/// <summary>Sets the left padding flag on the first half of the elements of a two-row grid.</summary>
public class GuiViewComponentDictionaryTwoLinesGridElemShifter : GuiViewComponentBase<ModelComponentEvent<GameEventArgs>>
{
    public GuiViewComponentDictionaryElems List { get; set; } = null!;

    protected override void CustomInit() =>
        Listen(
            Model.OnEvent,
            (_, _) =>
            {
                var elements = List.GetElems().ToArray();
                for (var i = 0; i < elements.Length; i++)
                    if (elements[i].Model.ComponentsModels.GetSafe("leftPadding") is ModelComponentBool padding)
                        padding.Value.Value = i < elements.Length / 2;
            }
        );
}
