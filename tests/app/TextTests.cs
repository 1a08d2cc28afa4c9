/*
 * Checks the choice of language, the fallback of missing texts and the loading of fonts that a
 * language needs. The constructor writes a small content folder, and Start builds a world and a
 * container over it, with this class as error handler and _game as receiver of crash reports.
 * Calling Start again acts as the next run of the game: new managers, but the same content and
 * user folders. Font loading advances as a test steps _world.
 */
using Core.ErrorHandling;
using Core.Serialization;
using EngineCore.Aggregators;
using EngineCore.CoroutineSystem;
using Tests.EngineLayer;

namespace Tests.Shell;

/// <summary>Texts in the player's language, and what replaces those that are missing.</summary>
public sealed class TextTests : IErrorHandler, IDisposable
{
    readonly TemporaryGame _game = new();
    readonly List<Exception> _errors = [];
    /// <summary>
    /// Start fills this field and the three below, so a test has to call it before using them.
    /// </summary>
    World _world = null!;
    IAssetsStorage _bundles = null!;
    ManagerFont _fonts = null!;
    ManagerLocalization _texts = null!;

    /// <summary>
    /// Texts belong to keys by position, with the blank line in Keys.txt not counted: "bye" is the
    /// second key and takes the second line of a language. Langs.txt holds a name, the language's
    /// own name and optional extra symbols, separated by tabs.
    /// </summary>
    public TextTests() =>
        _game
            .With("content/fonts/Crossfray.ttf", TinyFont.File("A"))
            .With(
                "content/Localization/Langs.txt",
                "English\tEnglish\nRussian\tРусский\tЯ\nUkrainian\tУкраїнська\nJapanese\t日本語\nKlingon\ttlhIngan\n"
            )
            .With("content/Localization/Keys.txt", "hello\r\n\r\nbye\r\nwins\r\nnobody\r\n")
            .With("content/Localization/English.txt", "Hello\nBye\n{0} beat {1}\n")
            .With("content/Localization/Russian.txt", "Привет\nПока\n\n")
            .With("content/Localization/Ukrainian.txt", "Привіт\n");

    public void Dispose() => _game.Dispose();

    void IErrorHandler.Process(Exception exception) => _errors.Add(exception);

    void Start(string? chosen = null)
    {
        _world = _game.Start();
        // The preference has to be stored before the container starts, because the managers choose
        // their language while starting. With null, whatever an earlier run stored stays in force.
        if (chosen is not null)
            _world.Host.Preferences.Set("currentLangKey", chosen);
        var container = new Container();
        container.Given(_world);
        container.Given<ICrashReports>(_game);
        container.Given<IErrorHandler>(this);
        container.Given<ISerializer>(new JsonSerializer(StoredTypes.All));
        container.Given<ICoroutineManager>(new CoroutineManager { TimeProvider = EngineComponentTimeProvider.Of(_world) });
        container.New<ProcessAggregator>().As<IProcessAggregator>();
        container.Single<AssetsStorage>().As<IAssetsStorage>();
        container.Single<ManagerFont>().AsAll();
        container.Single<ManagerLocalization>().AsAll();
        container.Start();
        _bundles = container.Resolve<IAssetsStorage>();
        _fonts = container.Resolve<ManagerFont>();
        _texts = container.Resolve<ManagerLocalization>();
    }

    [Fact]
    public void ATextThatALanguageLacksComesFromTheNextOne()
    {
        Start("Ukrainian");

        // Ukrainian has just the first line, so "bye" comes from Russian. Russian's third line is
        // empty and counts as missing, so "wins" comes from English. A key without a text anywhere
        // is returned itself, and an empty key gives "null".
        Assert.Equal(
            ["Привіт", "Пока", "A beat B", "nobody", "unknown", "null"],
            [
                _texts.GetTranslate("hello"),
                _texts.GetTranslate("bye"),
                _texts.GetTranslate("wins", "A", "B"),
                _texts.GetTranslate("nobody"),
                _texts.GetTranslate("unknown"),
                _texts.GetTranslate(""),
            ]
        );
        Assert.Equal("Я", _texts.GetUniqueLangSymbols());

        // One argument for two placeholders can't be formatted: the key is returned and the error
        // reported. Assert.Single also proves that the missing texts above reported nothing.
        Assert.Equal("wins", _texts.GetTranslate("wins", "A"));
        Assert.Equal("Localize getTranslate exception key:wins params:params count: 1i:0 param:A", Assert.Single(_errors).Message);
    }

    [Fact]
    public void AChosenLanguageIsRemembered()
    {
        Start("English");
        // Klingon is listed in Langs.txt but left out of the supported languages without stopping
        // the start.
        Assert.Equal([Language.English, Language.Russian, Language.Ukrainian, Language.Japanese], _texts.SupportedLangs);
        Assert.Equal(("Русский", "key_lang"), (_texts.GetTranslateLanguage(Language.Russian), _texts.GetTranslateLanguage(Language.Thai)));

        _texts.SetCurrentLang(Language.Russian);
        Assert.Equal("Пока", _texts.GetTranslate("bye"));
        // No language is passed, so the Russian text can come only from the preference that
        // SetCurrentLang stored.
        Start();
        Assert.Equal("Пока", _texts.GetTranslate("bye"));
    }

    [Fact]
    public void ALanguageWaitsForItsLetters()
    {
        Start("Japanese");
        // The wish is kept as PreferredLang while English is shown, since no font for Japanese is
        // there yet.
        Assert.Equal((Language.Japanese, Language.English), (_texts.PreferredLang, _texts.CurrentLang.Value));
        Assert.True(_fonts.SupportedLanguage(Language.Russian));
        Assert.False(_fonts.SupportedLanguage(Language.ChineseTraditional));

        _game.With("content/japanese.zip", BundleStorageTests.Pack("assets/content/bundles/Japanese/font.asset", TinyFont.File("B")));
        // The content is opened at the start of a run, so the bundle written above needs a new
        // one.
        Start("Japanese");
        _bundles.SetRemoteManifest(
            new()
            {
                Bundles =
                {
                    ["japanese"] = new() { CRC = 1 },
                    ["thai"] = new() { CRC = 1 },
                },
            }
        );
        List<Language> come = [];
        _fonts.OnNewSupportedLanguage += come.Add;
        // Listeners are called in the order they were added, so the language is recorded before
        // this one throws.
        _fonts.OnNewSupportedLanguage += _ => throw new IOException("A listener's own trouble ends only this attempt.");
        for (var attempt = 0; attempt < 2; attempt++)
        {
            _fonts.LoadingFonts([Language.Japanese]);
            for (var frame = 0; frame < 5; frame++)
                _world.Step(0.1);
        }

        // Two attempts announce the language once and add one fallback font, so neither the
        // repetition nor the throwing listener doubles anything.
        Assert.Equal([Language.Japanese], come);
        Assert.Single(_world.Resources.Load<FontsConfig>("Fonts/FontsConfig")!.StaticMainFont.Fallbacks);
        // The manifest lists a Thai bundle that the content lacks. That gives one crash report
        // over both attempts and doesn't keep Japanese from loading.
        Assert.Contains("Thai", Assert.Single(_game.CrashReports));

        // In the next run Japanese is current straight after the start, with no manifest set and
        // no call to LoadingFonts.
        Start("Japanese");
        Assert.Equal(Language.Japanese, _texts.CurrentLang.Value);
    }

    /// <summary>
    /// With a manifest that lists the bundle the font may still come, so the game waits 15 seconds
    /// before it turns to English. Without one it gives up at once.
    /// </summary>
    [Theory]
    [InlineData(true, 15)]
    [InlineData(false, 0)]
    public void WithoutItsFontTheGameGoesOnInEnglish(bool isFontOnItsWay, double seconds)
    {
        // The stored bundle with the font is damaged, so the game tries to load it again and again.
        _game.With("content/japanese", "damaged");
        Start("Japanese");
        if (isFontOnItsWay)
            _bundles.SetRemoteManifest(new() { Bundles = { ["japanese"] = new() { CRC = 1 } } });
        Assert.Equal(Language.Japanese, _texts.PreferredLang);

        new CoroutineManager { TimeProvider = EngineComponentTimeProvider.Of(_world) }.StartCoroutine(
            new DoPrepareFonts(_fonts, _texts, _world).Run()
        );
        var start = _world.RealTime;
        // The limit of 20 seconds lies beyond the longest expected wait, so a game that never
        // gives up fails the range check instead of hanging the test.
        while (_texts.PreferredLang != Language.English && _world.RealTime < start + 20)
        {
            // The clock and the world move by the same 0.1 seconds, so the wait passes in
            // simulated time.
            _game.Clock.Advance(0.1);
            _world.Step(0.1);
        }
        // The margin of 0.5 seconds allows five steps for the coroutine to notice that its wait is
        // over.
        Assert.InRange(_world.RealTime - start, seconds, seconds + 0.5);
    }
}
