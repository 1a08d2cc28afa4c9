/*
 * Gives the perks window its texts, its perk list and its close button. CustomInit creates the
 * text components and the inner list, so the setters and Perks can be used only after it has run.
 * The model is itself the container of the components and also holds the list's model.
 */
namespace EngineCore.GuiSystem;

public class GuiModelPerksWindow : ModelsComponentContainer
{
    public GuiModelElemsContainer ModelPerkList { get; } = new();
}

public class GuiControllerPerksWindow : GuiControllerElem<GuiModelPerksWindow>
{
    GuiControllerComponentText _title = null!;
    GuiControllerComponentText _description = null!;
    GuiControllerComponentText _openRules = null!;

    /// <summary>
    /// The names under which CustomInit adds the components to the container.
    /// </summary>
    public static class Keys
    {
        public const string Title = "perkTitle";
        public const string Description = "perkDescription";
        public const string OpenRules = "perkOpenRules";
        public const string Close = "closeButton";
    }

    public GuiControllerPerkList Perks { get; private set; } = null!;

    public void SetPerkName(string text) => _title.Text = text;

    public void SetPerkDescription(string text) => _description.Text = text;

    public void SetPerkOpenRules(string text) => _openRules.Text = text;

    protected override void CustomInit()
    {
        Perks = CreateInnerController<GuiControllerPerkList, GuiModelElemsContainer>(ViewModel.ModelPerkList);
        _title = ComponentContainer.AddText(Keys.Title);
        _description = ComponentContainer.AddText(Keys.Description);
        _openRules = ComponentContainer.AddText(Keys.OpenRules);
        // Only reports the click; closing is left to the listener.
        ComponentContainer.AddClick(Keys.Close, () => OnCloseClick.Dispatch(this, GameEventArgs.Empty));
    }
}
