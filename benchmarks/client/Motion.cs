using System.Numerics;

namespace Benchmarks.Client;

/// <summary>
/// Counts how often a moving thing stands still or leaps: its way in one frame is much shorter or longer than in frames within the tenth
/// of a second before and also after.
/// </summary>
/// <param name="slowest">Slower motion does not count. In units a second.</param>
sealed class Motion(double frameSeconds, float slowest)
{
    /// <summary>An even way is at least this part of the longest one around it.</summary>
    const float Evenness = 0.7f;

    readonly int _reach = (int)Math.Ceiling(0.1 / frameSeconds);
    readonly float _leastWay = slowest * (float)frameSeconds;
    readonly List<Vector3> _ways = [];
    Vector3? _last;
    Pace _pace;

    enum Pace
    {
        Even,
        Still,
        Leap,
    }

    public int Stumbles { get; private set; }

    /// <param name="place">Null while it can't be seen.</param>
    public void Record(Vector3? place)
    {
        if (place is null)
            _ways.Clear();
        else if (_last is { } last)
            Add(place.Value - last);
        _last = place;
    }

    void Add(Vector3 way)
    {
        _ways.Add(way);
        if (_ways.Count <= 2 * _reach)
            return;
        var pace = Judge(_ways[_reach].Length(), Summarize(0), Summarize(_reach + 1));
        if (pace != _pace && pace != Pace.Even)
            Stumbles++;
        _pace = pace;
        _ways.RemoveAt(0);
    }

    Pace Judge(float way, (float Least, float Most, Vector3 Sum) before, (float Least, float Most, Vector3 Sum) after)
    {
        if (way > _leastWay && way * Evenness > Math.Max(before.Least, after.Least))
            return Pace.Leap;
        // Whoever turns back stands still for a moment, too.
        var turnsBack = Vector3.Dot(before.Sum, after.Sum) < 0.7f * before.Sum.Length() * after.Sum.Length();
        var usual = Math.Min(before.Most, after.Most);
        return !turnsBack && usual > _leastWay && way < usual * Evenness ? Pace.Still : Pace.Even;
    }

    (float Least, float Most, Vector3 Sum) Summarize(int first)
    {
        var (least, most, sum) = (float.MaxValue, 0f, Vector3.Zero);
        for (var i = first; i < first + _reach; i++)
        {
            least = Math.Min(least, _ways[i].Length());
            most = Math.Max(most, _ways[i].Length());
            sum += _ways[i];
        }
        return (least, most, sum);
    }
}
