using Game.Utilities;

namespace Game.Match;

/// <summary>A cooldown in battle time, replicated as a byte that falls from 254 to 0.</summary>
struct Cooldown
{
    float _start;
    float _end;

    public void Start(float now, float seconds)
    {
        _start = now;
        _end = now + seconds;
    }

    public readonly byte GetLeft(float now) => _start == _end ? (byte)0 : Utils.GetByteFromPositiveFloat((_end - now) / (_end - _start));
}
