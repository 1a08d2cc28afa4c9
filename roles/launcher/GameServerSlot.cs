using System.Diagnostics;

namespace Launcher;

/// <summary>Keeps one game server running: each ends after its match, and the next takes its place.</summary>
sealed class GameServerSlot
{
    static readonly TimeSpan _shortLife = TimeSpan.FromSeconds(10);
    static readonly TimeSpan _pause = TimeSpan.FromSeconds(5);

    readonly Stopwatch _sinceEarlyEnd = new();

    public RoleProcess? Current { get; private set; }

    /// <summary>Returns the last error of a game server that has just died right after its start.</summary>
    public string? Update()
    {
        if (Current is null)
        {
            if (!_sinceEarlyEnd.IsRunning || _sinceEarlyEnd.Elapsed > _pause)
                Current = new("peer");
            return null;
        }
        if (!Current.HasExited)
            return null;

        using var ended = Current;
        Current = null;
        if (ended.Age > _shortLife)
            return null;
        _sinceEarlyEnd.Restart();
        return ended.ReadLastError();
    }
}
