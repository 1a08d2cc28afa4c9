/*
 * Draws progress as stretched images, with an optional label for the numbers. The view component
 * copies both numbers from the model into DigitalProgressBar, whose setters refresh the label and
 * pass the fraction on to ProgressBar, which turns it into a width. Label and ProgressBar must
 * therefore be set before either number is.
 */
using System.Numerics;
using Engine;
using Game.Core;

namespace EngineCore.GuiSystem;

/// <summary>Stretches images over a part of a border.</summary>
public class ProgressBar : Component
{
    public IReadOnlyList<SpriteSettings> ForegroundSprites { get; set; } = [];

    /// <summary>As wide as the full bar.</summary>
    public Rectangle WidgetBorder { get; set; } = null!;

    /// <summary>Fills it from the right.</summary>
    public bool Inverted { get; set; }

    /// <summary>An image pinned to the border's left edge, and how much higher it is than its anchors.</summary>
    public record SpriteSettings(Image Sprite, float HeightDelta = 0);

    public void SetProgress(float progress)
    {
        // Read at each call, so a border that changes its size shows in the bar only at the next
        // SetProgress.
        var full = WidgetBorder.Width;
        // Keeps the images within the border: with a width of 200, a progress of 0.3 gives 60, and
        // 1.5 gives 200.
        var width = Math.Clamp(progress, 0, 1) * full;
        foreach (var (sprite, heightDelta) in ForegroundSprites)
        {
            sprite.Rectangle.SizeDelta = new Vector2(width, heightDelta);
            // Moves the image by the unfilled part, so that its right end meets that of the
            // border: 200 - 60 puts it at 140.
            sprite.Rectangle.AnchoredPosition = new Vector2(Inverted ? full - width : 0, 0);
        }
    }
}

/// <summary>A bar with its numbers: 3 / 10.</summary>
public class DigitalProgressBar : Component
{
    public Label Label { get; set; } = null!;

    public ProgressBar ProgressBar { get; set; } = null!;

    public int MaxValue
    {
        get;
        set
        {
            field = value;
            UpdateView();
        }
    }

    public int CurrentValue
    {
        get;
        set
        {
            field = value;
            UpdateView();
        }
    }

    /// <summary>
    /// Changing this does not redraw; it shows at the next UpdateView.
    /// </summary>
    public bool VisibleCurrentValue { get; set; } = true;

    public bool VisibleMaxValue { get; set; } = true;

    /// <summary>0 of 0 is nothing.</summary>
    public float Progress => MaxValue == 0 ? 0 : CurrentValue / (float)MaxValue;

    public void UpdateView()
    {
        SetText();
        ProgressBar.SetProgress(Progress);
    }

    public virtual void SetText() => Label.Text = (VisibleCurrentValue, VisibleMaxValue) switch
    {
        (true, true) => $"{CurrentValue} / {MaxValue}",
        (true, false) => $"{CurrentValue}",
        (false, true) => $"{MaxValue}",
        _ => "",
    };
}

public class GuiViewComponentDigitalProgressbar : GuiViewComponentBase<ModelComponentDigitalProgressbar>
{
    public DigitalProgressBar ProgressBar { get; set; } = null!;

    protected override void CustomInit()
    {
        // The event reports later changes only, so the present numbers are applied by hand right
        // after.
        Model.OnValueChange += Apply;
        Apply();
    }

    protected override void CustomUninit() => Model.OnValueChange -= Apply;

    void Apply()
    {
        // Each assignment redraws. Going from 5 / 10 to 8 / 20 passes through 5 / 20 before the
        // second one settles it.
        ProgressBar.MaxValue = Model.MaxValue;
        ProgressBar.CurrentValue = Model.CurrentValue;
    }
}
