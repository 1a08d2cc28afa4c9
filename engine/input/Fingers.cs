/*
 * Tracks each contact from touch to lift, so that a tap that begins and ends within one step still
 * shows Began first and its end in a later step. Step passes the reports to Take, which updates
 * the contacts, then rebuilds Touches with at most one touch per finger id.
 */
using System.Numerics;

namespace Engine;

/// <summary>Turns what a touch screen reports into one phase for each finger and step.</summary>
sealed class Fingers
{
    readonly List<Finger> _fingers = [];

    sealed class Finger(int id, Vector2 first)
    {
        public readonly int Id = id;
        public readonly Vector2 First = first;
        public Vector2 Latest = first;
        /// <summary>
        /// Once set, the contact takes no more reports, but it stays listed until this phase has
        /// been shown.
        /// </summary>
        public TouchPhase? End;
        public Touch? Shown;
    }

    public List<Touch> Touches { get; } = [];

    public void Step(List<InputFeed.Report> reports)
    {
        foreach (var report in reports)
            Take(report);
        reports.Clear();

        // Drops only contacts whose end was shown by an earlier step; an end that has just arrived
        // is still to be shown.
        _fingers.RemoveAll(static finger => finger.Shown is { Phase: TouchPhase.Ended or TouchPhase.Canceled });
        Touches.Clear();
        foreach (var finger in _fingers)
        {
            // A finger that has already come down again must wait until its lift has been reported.
            if (IsShown(finger.Id))
                continue;
            // Down at (10, 10) and moved to (14, 10) in one step gives Began at (10, 10), then
            // Moved by (4, 0) in the next.
            finger.Shown = finger.Shown is { } before
                ? new Touch(
                    finger.Id,
                    finger.Latest,
                    finger.Latest - before.Position,
                    finger.End ?? (finger.Latest == before.Position ? TouchPhase.Stationary : TouchPhase.Moved)
                )
                : new Touch(finger.Id, finger.First, Vector2.Zero, TouchPhase.Began);
            Touches.Add(finger.Shown.Value);
        }
    }

    bool IsShown(int id)
    {
        foreach (var touch in Touches)
            if (touch.FingerId == id)
                return true;
        return false;
    }

    void Take(InputFeed.Report report)
    {
        if (report.FingerId == InputFeed.AllFingers)
        {
            // A lift that is still waiting to be shown stays Ended.
            foreach (var finger in _fingers)
                finger.End ??= TouchPhase.Canceled;
            return;
        }
        var at = _fingers.Count - 1;
        while (at >= 0 && (_fingers[at].Id != report.FingerId || _fingers[at].End is not null))
            at--;
        if (at < 0)
        {
            // Without an open contact, a move starts one, while a lift is ignored.
            if (report.Phase is TouchPhase.Began or TouchPhase.Moved)
                _fingers.Add(new Finger(report.FingerId, report.Position));
            return;
        }
        _fingers[at].Latest = report.Position;
        if (report.Phase is TouchPhase.Ended or TouchPhase.Canceled)
            _fingers[at].End = report.Phase;
    }
}
