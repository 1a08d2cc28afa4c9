/*
 * Extends the main font with fallback fonts taken from one bundle per language. Initialize must
 * run first: it loads the config, remembers the font's own fallbacks and attaches the bundles that
 * can be loaded immediately. LoadingFonts queues the languages still missing, and one coroutine
 * works through the queue. After each completed load the whole fallback list is built again, and
 * newly covered languages are announced.
 */
using Core.ErrorHandling;

namespace App;

/// <summary>
/// ManagerFont replaces the fallback list of this font in place, so whoever uses the font gets the
/// added glyphs.
/// </summary>
public class FontsConfig
{
    /// <summary>The game's typeface.</summary>
    public required Font StaticMainFont { get; init; }
}

/// <summary>Loads fallback fonts for languages that the main font does not cover, from bundles named after the language.</summary>
public class ManagerFont(World world, IAssetsStorage assetsStorage, ICrashReports analyticsManager, IProcessAggregator processAggregator)
    : IInitializable,
        IDisposable
{
    /// <summary>
    /// The order decides both the loading order after the priority languages and the order of the
    /// fallbacks. The enum names double as bundle names.
    /// </summary>
    static readonly Language[] _downloadedLangs =
    [
        Language.Japanese,
        Language.Korean,
        Language.Thai,
        Language.Vietnamese,
        Language.Arabic,
        Language.ChineseSimplified,
    ];

    /// <summary>
    /// Languages whose font has been attached. Entries are only added, and each addition raises
    /// OnNewSupportedLanguage.
    /// </summary>
    readonly List<Language> _supportedLanguages = [];
    /// <summary>
    /// The language being loaded stays at the head until its load ends, so IsLoading includes it
    /// and LoadingFonts does not queue it again.
    /// </summary>
    readonly Queue<Language> _loadingQueue = new();
    FontsConfig _fontsConfig = null!;
    /// <summary>
    /// The fallbacks the main font came with. Each rebuild starts from them, so that repeated
    /// rebuilds do not add a font twice.
    /// </summary>
    IReadOnlyList<Font> _mainStaticFontFallback = [];
    ICoroutineProcessor? _loadingProcess;

    [Inject]
    readonly ManagerLocalization _localizationManager = null!;

    /// <summary>Raised when a language's font has been loaded.</summary>
    public event Action<Language>? OnNewSupportedLanguage;

    public void Initialize()
    {
        _fontsConfig =
            world.Resources.Load<FontsConfig>("Fonts/FontsConfig")
            ?? throw new FileNotFoundException("There are no fonts: Fonts/FontsConfig is missing");
        _mainStaticFontFallback = _fontsConfig.StaticMainFont.Fallbacks;
        CreateFallbackFontsList();
    }

    public void Dispose() => processAggregator.Uninit();

    /// <summary>Whether texts of the language can be shown.</summary>
    public bool SupportedLanguage(Language lang) =>
        !_downloadedLangs.Contains(GetFontLanguage(lang)) || _supportedLanguages.Contains(GetFontLanguage(lang));

    /// <summary>Whether the language's font is still loading. False if it is not available.</summary>
    public bool IsLoading(Language lang) => _loadingQueue.Contains(GetFontLanguage(lang));

    /// <summary>Gets what is still missing, in the background, the given languages first.</summary>
    public void LoadingFonts(IEnumerable<Language> priorityList)
    {
        // With Korean as the priority and nothing loaded, the queue becomes Korean, Japanese, Thai
        // and so on; the second Korean is skipped because it is already queued.
        foreach (var lang in priorityList.Select(GetFontLanguage).Concat(_downloadedLangs))
            if (_downloadedLangs.Contains(lang) && !_supportedLanguages.Contains(lang) && !_loadingQueue.Contains(lang))
                _loadingQueue.Enqueue(lang);
        // A running coroutine looks at the queue again after each language and picks up additions
        // itself, so a new one is needed only once the last has completed.
        if (_loadingProcess is null or { IsCompleted: true })
            _loadingProcess = processAggregator.RegisterIEnumerateProcessor(Loading());
    }

    /// <summary>Adds the fonts of all cached bundles as fallbacks of the main font.</summary>
    public void CreateFallbackFontsList()
    {
        List<Font> fallbacks = [.. _mainStaticFontFallback];
        List<Language> attached = [];
        foreach (var lang in _downloadedLangs)
        {
            // FindFont loads without waiting, so it is asked only for bundles that are available
            // immediately.
            if (!assetsStorage.CanLoadImmediately(lang.ToString()) || FindFont(lang) is not { } font)
                continue;
            fallbacks.Add(font);
            attached.Add(lang);
        }
        _fontsConfig.StaticMainFont.Fallbacks = fallbacks;
        // Listeners are told after the fallbacks are in place, so they can show the language from
        // within the event.
        foreach (var lang in attached.Except(_supportedLanguages).ToArray())
        {
            _supportedLanguages.Add(lang);
            OnNewSupportedLanguage?.Invoke(lang);
        }
    }

    public string GetUniqueSymbols() => _localizationManager.GetUniqueLangSymbols();

    /// <summary>Does nothing, because glyphs are rasterised on demand.</summary>
    public void Prebake() { }

    /// <summary>
    /// These variants share the simplified font, so a language has to pass through here before it
    /// is compared with the lists.
    /// </summary>
    static Language GetFontLanguage(Language lang) =>
        lang is Language.Chinese or Language.ChineseTraditional ? Language.ChineseSimplified : lang;

    IEnumerator Loading()
    {
        var delay = new CoroutineSystemWaitForSeconds(0);
        while (_loadingQueue.TryPeek(out var lang))
        {
            if (StartLoading(lang.ToString()) is not { } process)
            {
                // A bundle that is missing from the manifest or throws on starting is dropped
                // without a retry; a later LoadingFonts call queues it again.
                _loadingQueue.Dequeue();
                continue;
            }
            while (!process.Finished)
                yield return null;
            if (process.State == LoadingState.Completed)
            {
                _loadingQueue.Dequeue();
                delay.Seconds = 0;
                CreateFallbackFontsList();
            }
            else
            {
                // A failed language stays at the head and is tried again after 2, then 4, then 6
                // seconds; a success resets the wait to 0.
                delay.Seconds += 2;
            }
            yield return delay;
        }
    }

    /// <summary>Returns null if the bundle is not available.</summary>
    AssetBundleLoadProcess? StartLoading(string bundleName)
    {
        if (!assetsStorage.ExistInManifest(bundleName))
            return null;
        try
        {
            return assetsStorage.LoadBundle(bundleName);
        }
        catch (Exception exception)
        {
            analyticsManager.SendCrashReport($"Can't load bundle: {bundleName}", exception.ToString());
            return null;
        }
    }

    Font? FindFont(Language lang)
    {
        // For Korean this is assets/content/bundles/Korean/font.asset, and it must match an entry
        // of the bundle's paths exactly.
        var path = $"assets/content/bundles/{lang}/font.asset";
        var process = assetsStorage.LoadBundleLocal(lang.ToString());
        if (process.Bundle is not { } bundle)
        {
            analyticsManager.SendCrashReport($"Can't immediately loading bundle: {lang}. State: {process.State}", process.Error);
            return null;
        }
        if (!bundle.Paths.Contains(path))
        {
            analyticsManager.SendCrashReport($"Not found asset: {path}, from bundle: {lang}.", string.Join('\n', bundle.Paths));
            return null;
        }
        try
        {
            return bundle.Load<Font>(path);
        }
        catch (Exception exception)
        {
            analyticsManager.SendCrashReport($"Font null: {path}, from bundle: {lang}.", exception.ToString());
            return null;
        }
    }
}
