/*
 * Shows one of three result banners, punches its word and plays a jingle by setting flags and
 * firing events under string keys. CustomInit registers these components and has to run before
 * SetMatchResult, which uses them unchecked.
 */
namespace EngineCore.GuiSystem;

/// <summary>The banner of a victory, a defeat or a draw.</summary>
public class GuiControllerMatchResultDialog : GuiControllerElem
{
    ResultFlags _banner = null!;
    GuiControllerComponentCustomEvent _animation = null!;
    GuiControllerComponentCustomEvent _audioWin = null!;
    GuiControllerComponentCustomEvent _audioDefeat = null!;

    /// <summary>
    /// ResultTemplates.BuildResult binds its banners and sounds to these same strings, so a key has
    /// to be used on both sides to work.
    /// </summary>
    public static class Keys
    {
        public const string Win = "win";
        public const string Defeat = "defeat";
        public const string Draw = "draw";
        public const string Animation = "animation";
        public const string AudioWin = "audioResultWin";
        public const string AudioDefeat = "audioResultDefeat";
    }

    public void SetMatchResult(MatchResult result)
    {
        _banner.Show(result);
        _animation.DoEvent();
        // A draw matches neither branch and stays silent.
        if (result == MatchResult.Win)
            _audioWin.DoEvent();
        else if (result == MatchResult.Defeat)
            _audioDefeat.DoEvent();
    }

    protected override void CustomInit()
    {
        _banner = new ResultFlags(ComponentContainer, Keys.Win, Keys.Defeat, Keys.Draw);
        _animation = ComponentContainer.AddEvent(Keys.Animation);
        _audioWin = ComponentContainer.AddEvent(Keys.AudioWin);
        _audioDefeat = ComponentContainer.AddEvent(Keys.AudioDefeat);
    }
}
