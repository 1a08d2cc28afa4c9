/*
 * Keeps a label and a bar in step with two integers. Setting either number redraws both through
 * UpdateView, so Label and ProgressBar must be assigned before the first value.
 */
namespace EngineCore.GuiSystem;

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
    /// Takes effect at the next UpdateView; setting it redraws nothing.
    /// </summary>
    public bool VisibleCurrentValue { get; set; } = true;

    public bool VisibleMaxValue { get; set; } = true;

    /// <summary>The filled fraction; 0 if the maximum is 0.</summary>
    public float Progress => MaxValue == 0 ? 0 : CurrentValue / (float)MaxValue;

    public void UpdateView()
    {
        SetText();
        ProgressBar.SetProgress(Progress);
    }

    /// <summary>
    /// With 3 of 10, the flags give "3 / 10", "3", "10" or an empty text.
    /// </summary>
    public virtual void SetText() =>
        Label.Text = (VisibleCurrentValue, VisibleMaxValue) switch
        {
            (true, true) => $"{CurrentValue} / {MaxValue}",
            (true, false) => $"{CurrentValue}",
            (false, true) => $"{MaxValue}",
            _ => "",
        };
}
