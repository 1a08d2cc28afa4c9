/*
 * Shows a small picture with a text and an optional count. The count has a flag for its visibility
 * and a separate component for its text. Both setters write to components that CustomInit creates,
 * so it has to run first.
 */
namespace Game.Client;

public class GuiControllerPreviewMicro : GuiControllerElem
{
    GuiControllerComponentText _text = null!;
    GuiControllerComponentImage _image = null!;
    GuiControllerComponentBool _showsCount = null!;
    GuiControllerComponentText _count = null!;

    public static class Keys
    {
        public const string Text = "text";
        public const string Image = "image";
        public const string CountView = "countView";
        public const string CountText = "countText";
    }

    /// <summary>
    /// Leaves the count as it was, so reuse for another item needs a call to SetWidgetCount as
    /// well.
    /// </summary>
    public void Set(string text, Sprite? sprite)
    {
        _image.Img = sprite;
        _text.Text = text;
    }

    /// <summary>
    /// The text is written even when the count is hidden: (false, "3") stores "3" but shows nothing
    /// until the flag is set.
    /// </summary>
    public void SetWidgetCount(bool enable, string text)
    {
        _showsCount.Value = enable;
        _count.Text = text;
    }

    protected override void CustomInit()
    {
        _text = ComponentContainer.AddText(Keys.Text);
        _image = ComponentContainer.AddPicture(Keys.Image);
        _showsCount = ComponentContainer.AddFlag(Keys.CountView);
        _count = ComponentContainer.AddText(Keys.CountText);
    }
}
