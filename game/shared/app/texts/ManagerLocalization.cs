using System.Globalization;
using Core.ErrorHandling;

namespace App;

/// <summary>
/// The texts of the game in the player's language. Files in content/Localization hold them: "Keys" the keys, one a line, and a
/// file for each language the translations, line by line the same. A line left empty is looked for in related languages, then in English.
/// </summary>
public class ManagerLocalization(World world) : IInitializable, IDisposable
{
    public const string DecimalSignKey = "key_decimal_sign";

    const string KEYS = "Keys";
    const string LANGS = "Langs";
    const string LOCALIZATION_FOLDER = "Localization";
    const string CURRENT_LANG_KEY = "currentLangKey";
    const string _nullRequest = "null";

    static readonly Dictionary<Language, Language[]> _translatePriority = new()
    {
        [Language.Ukrainian] = [Language.Russian],
        [Language.Belarusian] = [Language.Russian],
        [Language.Chinese] = [Language.ChineseSimplified],
        [Language.ChineseTraditional] = [Language.ChineseSimplified],
    };

    Dictionary<string, string> _keyTranslateMap = [];
    readonly List<LanguageAdditionalInfo> _supportedLanguages = [];
    string _currentUniqueSymbols = "";

    // Optional, because the start failure screen needs texts before any service exists.
    [Inject]
    readonly ICrashReports? _analyticsManager = null;

    [Inject]
    readonly ManagerFont? _fontManager = null;

    [Inject]
    readonly IErrorHandler _errorHandler = null!;

    /// <summary>A selectable language: its native name and the characters it needs beyond the main font.</summary>
    public record LanguageAdditionalInfo(Language Lang, string Translate, string UniqueSymbols);

    public NotifierProperty<Language> CurrentLang { get; } = new(TypeDispatchEventMode.ValueChange);

    /// <summary>The language the player chose. <see cref="CurrentLang"/> follows once its fonts are loaded.</summary>
    public Language PreferredLang { get; private set; }

    /// <summary>Writes decimals as the language does.</summary>
    public NumberFormatInfo Numbers { get; private set; } = NumberFormatInfo.InvariantInfo;

    public IEnumerable<Language> SupportedLangs => _supportedLanguages.Select(info => info.Lang);

    public void Initialize()
    {
        LoadSupportedLanguages();
        LoadCurrentLang();
        BuildMap();
    }

    public void Dispose() { }

    public string GetTranslate(string? key) => string.IsNullOrEmpty(key) ? _nullRequest : GetLocalizeNotProcessed(key);

    /// <summary>Translates a key and formats the values into its placeholders.</summary>
    public string GetTranslate(string key, params object?[] values)
    {
        var text = GetTranslate(key);
        try
        {
            return string.Format(Numbers, text, values);
        }
        catch (Exception exception) when (exception is System.FormatException or ArgumentNullException)
        {
            var details = values is null
                ? "params data is null"
                : $"params count: {values.Length}{string.Concat(values.Select((value, i) => $"i:{i} param:{value ?? "null"}"))}";
            _errorHandler.Process(new ArgumentException($"Localize getTranslate exception key:{key} params:{details}", exception));
            return key;
        }
    }

    /// <summary>Returns the unformatted translation, or the key if there is none.</summary>
    public string GetLocalizeNotProcessed(string key) => _keyTranslateMap.GetValueOrDefault(key, key);

    public string GetTranslateLanguage(Language lang) => _supportedLanguages.Find(info => info.Lang == lang)?.Translate ?? "key_lang";

    /// <summary>Changes the texts that are asked for from now on. Screens that are open keep theirs.</summary>
    public void SetCurrentLang(Language lang)
    {
        PreferredLang = lang;
        CurrentLang.Value = lang;
        world.Host.Preferences.Set(CURRENT_LANG_KEY, lang.ToString());
        BuildMap();
    }

    /// <summary>The letters that the texts need beyond the main font's.</summary>
    public string GetUniqueLangSymbols() => _currentUniqueSymbols;

    void LoadSupportedLanguages()
    {
        _supportedLanguages.Clear();
        foreach (var line in LoadLocalizationFile(LANGS).Split('\n', StringSplitOptions.RemoveEmptyEntries))
        {
            var fields = line.TrimEnd('\r').Split('\t', StringSplitOptions.RemoveEmptyEntries);
            if (TryParse(fields.ElementAtOrDefault(0), out var lang))
                _supportedLanguages.Add(new(lang, fields.ElementAtOrDefault(1) ?? "", fields.ElementAtOrDefault(2) ?? ""));
        }
    }

    void LoadCurrentLang()
    {
        if (!TryParse(world.Host.Preferences.Get(CURRENT_LANG_KEY, ""), out var wanted))
        {
            wanted = TryParse(Device.Language, out var system) ? system : Language.English;
            if (!SupportedLangs.Contains(wanted))
                wanted = _translatePriority.GetValueOrDefault(wanted, [Language.English])[0];
        }
        PreferredLang = wanted;
        CurrentLang.Value = _fontManager?.SupportedLanguage(wanted) != false ? wanted : Language.English;
    }

    void BuildMap()
    {
        Dictionary<string, string> translations = [];
        // Set before the loop, so that the start screen still has the texts above a line that is refused.
        _keyTranslateMap = translations;
        HashSet<char> symbols = [];
        List<string[]> loaded = [];
        var related = _translatePriority.GetValueOrDefault(CurrentLang.Value, []);
        var languagesLeft = new Queue<Language>(related.Prepend(CurrentLang.Value).Append(Language.English).Distinct());

        var keys = LoadLocalizationFile(KEYS).Split(['\r', '\n'], StringSplitOptions.RemoveEmptyEntries);
        for (var i = 0; i < keys.Length; i++)
        {
            var text = loaded.Select(lines => lines.ElementAtOrDefault(i)).FirstOrDefault(line => !string.IsNullOrEmpty(line));
            while (string.IsNullOrEmpty(text) && languagesLeft.TryDequeue(out var lang))
            {
                loaded.Add(LoadTranslations(lang, symbols));
                text = loaded[^1].ElementAtOrDefault(i);
            }
            if (!translations.TryAdd(keys[i], string.IsNullOrEmpty(text) ? keys[i] : text))
                throw new SetupException(
                    $"The file content/{LOCALIZATION_FOLDER}/{KEYS}.txt has the key \"{keys[i]}\" twice. "
                        + "Delete one of these lines, and the same line in the file of each language."
                );
        }
        _currentUniqueSymbols = string.Concat(symbols);
        Numbers = new() { NumberDecimalSeparator = translations.GetValueOrDefault(DecimalSignKey, ".") };
    }

    string[] LoadTranslations(Language lang, HashSet<char> symbols)
    {
        if (world.Host.Library.Load<string>($"{LOCALIZATION_FOLDER}/{lang}") is not { } text)
            return [];
        if (_supportedLanguages.Find(info => info.Lang == lang) is { } info)
            symbols.UnionWith(info.UniqueSymbols);
        else
            _analyticsManager?.SendCrashReport($"Not found additional info for lang: {lang}", $"Sender: {this}");
        return text.Replace("\r", "").Split('\n');
    }

    /// <summary>Loads a required file of the localisation folder.</summary>
    string LoadLocalizationFile(string fileName) =>
        world.Host.Library.Load<string>($"{LOCALIZATION_FOLDER}/{fileName}")
        ?? throw new SetupException($"The file content/{LOCALIZATION_FOLDER}/{fileName}.txt is missing.");

    static bool TryParse(string? name, out Language lang) => Enum.TryParse(name, out lang) && lang.ToString() == name;
}
