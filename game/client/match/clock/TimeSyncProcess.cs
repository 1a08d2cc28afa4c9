/*
 * A measurement starts as Processing, with Success and Failed both false, until Finish settles
 * which of the two pollers will see.
 */
namespace Game.Match;

/// <summary>One measurement of the server's clock.</summary>
public sealed class TimeSyncProcess
{
    bool _isComplete;

    public bool Processing { get; private set; } = true;

    public bool Success => _isComplete && !Processing;

    public bool Failed => !_isComplete && !Processing;

    internal void Finish(bool isComplete)
    {
        _isComplete = isComplete;
        Processing = false;
    }
}
