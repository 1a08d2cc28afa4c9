/*
 * Lists the supported languages as tabs and announces the one the player picks. CustomInit fills
 * the tabs, selects the current language and then starts to listen; HandlePick turns a clicked tab
 * back into a language and publishes it through SelectedLanguage.
 */
namespace EngineCore.GuiSystem;

public class GuiModelLangSelect : GuiModelShooterBase
{
    public GUIModelTabsContainer Langs { get; } = new();
    public GameEvent<GameEventArgs> OnCloseClick { get; } = new();
}

/// <summary>Lists the languages. It only reports a pick; its owner changes the language.</summary>
public class GuiControllerLangSelect : GuiControllerShooterBase<GuiModelLangSelect>
{
    [Inject]
    readonly ManagerLocalization _localization = null!;

    /// <summary>Announces every pick of another language than the current one, also a repeated one.</summary>
    public NotifierProperty<Language> SelectedLanguage { get; } = new(TypeDispatchEventMode.Always);

    protected override void CustomInit()
    {
        var current = _localization.CurrentLang.Value;
        SelectedLanguage.Value = current;
        var tabs = CreateInnerController<GUIControllerTabsContainer, GUIModelTabsContainer>(ViewModel.Langs);
        foreach (var language in _localization.SupportedLangs)
            tabs.AddTab($"{language}", _localization.GetTranslateLanguage(language));
        // A current language that is not among the supported ones has no tab, so none is selected
        // then.
        if (tabs.ExistTab($"{current}"))
            tabs.SelectTab($"{current}");
        // Listening starts after the preselection, so that this is not taken for a pick.
        SubscribeAggregator.ListenEvent(tabs.OnTabClick, HandlePick);
        SubscribeAggregator.Redispatch(ViewModel.OnCloseClick, OnCloseClick);
    }

    void HandlePick(object sender, TabEventArgs args)
    {
        // The tab's ID is the language's name and is parsed back here. An unknown name or the
        // current language is ignored.
        if (Enum.TryParse<Language>(args.Model.ID.Value, out var language) && language != _localization.CurrentLang.Value)
            SelectedLanguage.Value = language;
    }
}
