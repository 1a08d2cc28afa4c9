/*
 * Counts down on a label, which is rewritten when the model's date changes and at each interval of
 * the Writing coroutine. Both go through Write, which takes the time left from the world clock,
 * walks the units from MaxTimeUnit down to seconds and joins up to MaxDigitalCount of them. Total
 * gives the number for the first unit written, Part the number for those after it. When less than
 * a second is left, or the moment has passed, the text is empty.
 */
using System.Text;

namespace EngineCore.GuiSystem;

/// <summary>Time units, from largest to smallest.</summary>
public enum MaxTimeUnit
{
    /// <summary>
    /// Write steps through these values with ++, so their order and gapless numbering matter.
    /// </summary>
    Days,
    Hours,
    Minutes,
    Seconds,
}

/// <summary>Shows the time left until a UTC moment in its largest units, such as 2h 5m.</summary>
public class GuiViewDateTimeTimerVisualizerComponent : GuiViewComponentBase<ModelComponentDate>
{
    readonly StringBuilder _result = new();

    public float FrequencySeconds { get; set; } = 1;

    public MaxTimeUnit MaxTimeUnit { get; set; } = MaxTimeUnit.Hours;

    /// <summary>How many units are written at most.</summary>
    public int MaxDigitalCount { get; set; } = 2;

    public string DaysFormat { get; set; } = "{0}<size=60%>d<size=100%>";

    public string HoursFormat { get; set; } = "{0}<size=60%>h<size=100%>";

    public string MinutesFormat { get; set; } = "{0}<size=60%>m<size=100%>";

    public string SecondsFormat { get; set; } = "{0}<size=60%>s<size=100%>";

    public Label Label { get; set; } = null!;

    /// <summary>Writes 5 as 05.</summary>
    public bool UseZeroZeroFormat { get; set; }

    protected override void CustomInit()
    {
        Subscriber.Follow(Model.Value, _ => Write());
        Run(Writing());
    }

    IEnumerator Writing()
    {
        // Built once, so a later change of FrequencySeconds does not alter a running loop.
        var wait = new CoroutineSystemWaitForSeconds(FrequencySeconds);
        while (true)
        {
            yield return wait;
            Write();
        }
    }

    void Write()
    {
        var remaining = Model.Value.Value - World.Clock.Utc;
        _result.Clear();
        var left = MaxDigitalCount;
        for (var unit = MaxTimeUnit; unit <= MaxTimeUnit.Seconds && left > 0; unit++)
        {
            // Capped because the seconds of a span above about 68 years do not fit an int.
            var whole = (int)Math.Min(int.MaxValue, Total(remaining, unit));
            // Leading units that are zero are skipped; later ones are always written.
            if (_result.Length == 0 && whole < 1)
                continue;
            // The first unit takes in all larger ones: starting at Hours, 1 day 2 hours 5 minutes
            // gives 26 from Total and then 5 from Part, so 26h 5m.
            var number = _result.Length == 0 ? whole : Part(remaining, unit);
            if (_result.Length > 0)
                _result.Append(' ');
            _result.AppendFormat(Format(unit), UseZeroZeroFormat ? Game.Utilities.Utils.TimeToTTFormat(number) : number);
            left--;
        }
        Label.Text = _result.ToString();
    }

    string Format(MaxTimeUnit unit) =>
        unit switch
        {
            MaxTimeUnit.Days => DaysFormat,
            MaxTimeUnit.Hours => HoursFormat,
            MaxTimeUnit.Minutes => MinutesFormat,
            _ => SecondsFormat,
        };

    static double Total(TimeSpan time, MaxTimeUnit unit) =>
        unit switch
        {
            MaxTimeUnit.Days => time.TotalDays,
            MaxTimeUnit.Hours => time.TotalHours,
            MaxTimeUnit.Minutes => time.TotalMinutes,
            _ => time.TotalSeconds,
        };

    static int Part(TimeSpan time, MaxTimeUnit unit) =>
        unit switch
        {
            MaxTimeUnit.Days => time.Days,
            MaxTimeUnit.Hours => time.Hours,
            MaxTimeUnit.Minutes => time.Minutes,
            _ => time.Seconds,
        };
}
