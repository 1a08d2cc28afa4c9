/*
 * Shows kills as rows that live for a set time and then fade out. OnKill puts a row at the top,
 * and a routine ages all rows every frame. Each row first uses up its time, then its opacity, and
 * is then removed. OnClear only ends the remaining time, so rows still fade and don't vanish
 * abruptly.
 */
using Client.Views;

namespace EngineCore.GuiSystem;

/// <summary>A column of kills, the newest on top. Each row stays for a while and then fades.</summary>
public class GUIViewKillingBoard : GuiViewShooterBase<GUIModelKillingBoard>
{
    readonly List<(ViewKillingInfoRow Row, float TimeLeft)> _rows = [];

    /// <summary>Older rows than these start to fade at once.</summary>
    public int RowsCount { get; set; }

    /// <summary>Opacity that is lost in a second.</summary>
    public float FadeSpeed { get; set; } = 4;

    public float RowLifeTime { get; set; }
    public ViewDescription RowTemplate { get; set; } = null!;

    protected override void CustomInit()
    {
        SubscribeAggregator.ListenEvent(ViewModel.OnKill, (_, args) => AddRow(args.value));
        SubscribeAggregator.ListenEvent(ViewModel.OnClear, (_, _) => EndRows());
        ProcessAggregator.RegisterIEnumerateProcessor(Routines.EveryFrame(AgeRows));
    }

    protected override void CustomUninit() => _rows.Clear();

    void AddRow(GUIKillingInfo info)
    {
        var row = CreateInnerUnmanagedView<ViewKillingInfoRow>(RowTemplate, this);
        // The list and the children on screen are both filled from the front, so an index in _rows
        // is also the row's position from the top.
        _rows.Insert(0, (row, RowLifeTime));
        row.Transform.SetFirst();
        row.Init(info);
    }

    void EndRows()
    {
        for (var i = 0; i < _rows.Count; i++)
            _rows[i] = _rows[i] with { TimeLeft = 0 };
    }

    void AgeRows()
    {
        // Runs from the end, because Age may remove the row at its index, which would shift rows
        // not yet visited.
        for (var i = _rows.Count - 1; i >= 0; i--)
            Age(i, ProcessAggregator.DeltaTime);
    }

    void Age(int index, float seconds)
    {
        var (row, timeLeft) = _rows[index];
        // A row pushed to index RowsCount or beyond fades even with time left. At the default
        // FadeSpeed of 4, full opacity is gone in a quarter of a second.
        if (timeLeft > 0 && index < RowsCount)
        {
            _rows[index] = (row, timeLeft - seconds);
        }
        else if (row.Alpha > 0)
        {
            row.Alpha = MathF.Max(0, row.Alpha - FadeSpeed * seconds);
        }
        else
        {
            _rows.RemoveAt(index);
            RemoveInnerUnmanagedView(row);
        }
    }
}
