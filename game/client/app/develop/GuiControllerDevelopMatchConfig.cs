/*
 * Reads the match window's fields when a mode button is clicked and raises IntentRunBattle with
 * the result. CustomInit binds the buttons and looks up the fields, so it has to run before Show,
 * which fills them. Run parses the numbers, picks the map and dispatches, but if a number can't be
 * parsed it passes the exception to the error handler and requests no match.
 */
namespace Client;

/// <summary>Lets a developer enter the parameters of a match and pick its mode.</summary>
public class GuiControllerDevelopMatchConfig : GuiControllerElem
{
    /// <summary>
    /// The zombie mode forces this map, whatever the map field says.
    /// </summary>
    public const string ZombieEscapeMap = "SceneGame_ZombieEscape";

    /// <summary>
    /// Run overwrites this one object, so a listener that keeps it sees its values change at the
    /// next click.
    /// </summary>
    readonly DevelopMatchInfo _matchInfo = new();

    [Inject]
    readonly IErrorHandler _errors = null!;

    GuiControllerComponentInputField _fieldMapSeed = null!;
    GuiControllerComponentInputField _fieldMapPlayers = null!;
    GuiControllerComponentInputField _fieldMatchDuration = null!;
    GuiControllerComponentInputField _fieldMapName = null!;

    public static class Keys
    {
        public const string Capture = "btnCapture";
        public const string TeamFight = "btnTeamFight";
        public const string ZombieEscape = "btnZombieEscape";
        public const string Interstitial = "btnInterstitialVideo";
        public const string Seed = "fieldMapSeed";
        public const string Players = "fieldMapPlayers";
        public const string Duration = "fieldMatchDuration";
        public const string Map = "dropDownMapName";
    }

    public GameEvent<GameEventArgs> IntentClose { get; } = new();

    /// <summary>Carries the same object each time.</summary>
    public GameEvent<GameEventSimpleArg<DevelopMatchInfo>> IntentRunBattle { get; } = new();

    public GameEvent<GameEventArgs> OnInterstitialIntent { get; } = new();

    /// <summary>Fills the fields.</summary>
    public void Show(DevelopMatchInfo match)
    {
        _fieldMapSeed.Text.Value = $"{match.MapSeed}";
        _fieldMapPlayers.Text.Value = $"{match.MaxPlayers}";
        _fieldMatchDuration.Text.Value = $"{match.PrepareMatchDuration}";
        // The zombie map is chosen by its button and is not among the dropdown's entries, so the
        // field keeps its previous text.
        if (match.MapName != ZombieEscapeMap)
            _fieldMapName.Text.Value = match.MapName;
    }

    protected override void CustomInit()
    {
        ComponentContainer.AddClick(Keys.Capture, () => Run(Constants.Matches.CAPTURE_POINT));
        ComponentContainer.AddClick(Keys.TeamFight, () => Run(Constants.Matches.TEAM_FIGHT));
        ComponentContainer.AddClick(Keys.ZombieEscape, () => Run(Constants.Matches.ZOMBIE_ESCAPE));
        ComponentContainer.AddClick(Keys.Interstitial, () => OnInterstitialIntent.Dispatch(this, GameEventArgs.Empty));
        _fieldMapSeed = ComponentContainer.AddField(Keys.Seed);
        _fieldMapPlayers = ComponentContainer.AddField(Keys.Players);
        _fieldMatchDuration = ComponentContainer.AddField(Keys.Duration);
        _fieldMapName = ComponentContainer.AddField(Keys.Map);
    }

    void Run(string matchType)
    {
        try
        {
            // The numbers are stored one by one. If the seed is unreadable, the first two are
            // already changed, but nothing is dispatched and the next run writes them again.
            _matchInfo.PrepareMatchDuration = int.Parse(_fieldMatchDuration.Text.Value);
            _matchInfo.MaxPlayers = int.Parse(_fieldMapPlayers.Text.Value);
            _matchInfo.MapSeed = int.Parse(_fieldMapSeed.Text.Value);
        }
        catch (Exception exception) when (exception is System.FormatException or OverflowException)
        {
            // An empty or non-numeric field ends here with a FormatException, and a number beyond
            // the range of int, such as 3000000000, with an OverflowException. Other exceptions
            // are not caught.
            _errors.Process(exception);
            return;
        }
        _matchInfo.MapName = matchType == Constants.Matches.ZOMBIE_ESCAPE ? ZombieEscapeMap : _fieldMapName.Text.Value;
        _matchInfo.MatchType = matchType;
        IntentRunBattle.Dispatch(this, new(_matchInfo));
    }
}
