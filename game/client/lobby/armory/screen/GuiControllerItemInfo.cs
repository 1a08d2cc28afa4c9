/*
 * Passes the selected item's texts, icon and progress to the components that CustomInit registers.
 * Whether the level and the progress are seen at all is decided by flags in GuiControllerViewInfo.
 */
namespace EngineCore.GuiSystem;

/// <summary>The name, level and shard progress of the armory's selected item.</summary>
public class GuiControllerItemInfo : GuiControllerElem
{
    GuiControllerComponentText _name = null!;
    GuiControllerComponentText _level = null!;
    GuiControllerComponentText _progressText = null!;
    GuiControllerFloatComponent _progress = null!;
    GuiControllerComponentImage _shardIcon = null!;
    GuiControllerComponentBool _isGreen = null!;

    /// <summary>
    /// "value" is also the key of the description in GuiControllerViewInfo. The two don't clash,
    /// because the armory gives each controller a container of its own.
    /// </summary>
    public static class Keys
    {
        public const string Name = "name";
        public const string Level = "value";
        public const string ProgressText = "progressText";
        public const string Progress = "progress";
        public const string ShardIcon = "image";
        public const string IsGreen = "greenProgress";
    }

    public void SetName(string text) => _name.Text = text;

    public void SetLevel(string text) => _level.Text = text;

    public void SetShardIcon(Sprite? icon) => _shardIcon.Img = icon;

    /// <summary>
    /// The text is not derived from the value, so the caller must keep them in agreement, such as
    /// "30/40" with 0.75. The flag changes only the bar's color.
    /// </summary>
    public void SetProgress(string text, float value, bool isGreen)
    {
        _progressText.Text = text;
        _progress.Value = value;
        _isGreen.Value = isGreen;
    }

    protected override void CustomInit()
    {
        _name = ComponentContainer.AddText(Keys.Name);
        _level = ComponentContainer.AddText(Keys.Level);
        _progressText = ComponentContainer.AddText(Keys.ProgressText);
        _progress = ComponentContainer.AddNumber(Keys.Progress);
        _shardIcon = ComponentContainer.AddPicture(Keys.ShardIcon);
        _isGreen = ComponentContainer.AddFlag(Keys.IsGreen);
    }
}
