/*
 * Connects the podium screen to the code that runs the step: clicks go out as events, while the
 * result, the times and the like sound come in through methods. CustomInit registers the
 * components under the string keys that the view is bound to. The banner, the sound and the
 * statistics component exist only after it has run.
 */
namespace EngineCore.GuiSystem;

/// <summary>Frames the podium: the result, the time that is left for likes, and a panel for each figure.</summary>
public class GuiControllerBestCharactersStep : GuiControllerElem
{
    /// <summary>
    /// Created with the controller, so SetStateTime may be called even before CustomInit. The same
    /// object is registered as a component, and later times therefore reach the view without
    /// registering again.
    /// </summary>
    readonly ModelComponentDoubleFloat _timer = new();
    GuiControllerComponentCustomEvent _likeSound = null!;
    ResultFlags _banner = null!;

    /// <summary>
    /// These strings are the only link to the view, so their spelling, "timmer" included, has to be
    /// the same on both sides.
    /// </summary>
    public static class Keys
    {
        public const string LikeSound = "likeSoundEvent";
        public const string LeftButton = "leftButton";
        public const string RightButton = "rightButton";
        public const string Win = "widgetWin";
        public const string Defeat = "widgetDefeat";
        public const string Draw = "widgetDraw";
        public const string Timer = "timmer";
        public const string Statistics = "charactersStatistics";
    }

    /// <summary>
    /// Null until CustomInit; callers reach the panels of the single figures through it.
    /// </summary>
    public GuiControllerComponentCharactersStatistics CharacterStatisticsComponent { get; private set; } = null!;

    public GameEvent<GameEventArgs> OnClickLeft { get; } = new();
    public GameEvent<GameEventArgs> OnClickRight { get; } = new();

    public void SetMatchResult(MatchResult result) => _banner.Show(result);

    /// <summary>Both in real seconds since the application started.</summary>
    public void SetStateTime(float timeStart, float timeEnd)
    {
        _timer.Value1.Value = timeStart;
        _timer.Value2.Value = timeEnd;
    }

    public void PlayCharacterLikeSound() => _likeSound.DoEvent();

    protected override void CustomInit()
    {
        _likeSound = ComponentContainer.AddEvent(Keys.LikeSound);
        ComponentContainer.AddClick(Keys.LeftButton, () => OnClickLeft.Dispatch(this, GameEventArgs.Empty));
        ComponentContainer.AddClick(Keys.RightButton, () => OnClickRight.Dispatch(this, GameEventArgs.Empty));
        _banner = new ResultFlags(ComponentContainer, Keys.Win, Keys.Defeat, Keys.Draw);
        ViewModel.RegisterComponent(Keys.Timer, _timer);
        CharacterStatisticsComponent = ComponentContainer.RegisterComponent(
            Keys.Statistics,
            new GuiControllerComponentCharactersStatistics(this)
        );
    }
}
