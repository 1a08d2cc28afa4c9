using EngineCore.TaskSystem;

namespace Client;

/// <summary>Waits for the fonts of the player's language. If there are none or they do not come, the game switches to English.</summary>
public class DoPrepareFonts(ManagerFont fonts, ManagerLocalization localization, World world) : BaseTask
{
    const double TimeoutSeconds = 15;

    protected override IEnumerator Execute()
    {
        var preferred = localization.PreferredLang;
        if (fonts.SupportedLanguage(preferred))
        {
            fonts.LoadingFonts([]);
            yield break;
        }
        fonts.LoadingFonts([preferred]);
        for (var deadline = world.RealTime + TimeoutSeconds; !fonts.SupportedLanguage(preferred); )
        {
            if (!fonts.IsLoading(preferred) || world.RealTime > deadline)
            {
                localization.SetCurrentLang(Language.English);
                yield break;
            }
            yield return null;
        }
        if (localization.CurrentLang.Value != preferred)
            localization.SetCurrentLang(preferred);
    }
}
