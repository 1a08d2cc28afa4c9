namespace Engine.Desktop;

/// <summary>A look-ahead limiter that keeps the mix below full scale without audible gain steps.</summary>
sealed class Limiter
{
    /// <summary>The look-ahead latency, in frames.</summary>
    public const int Ahead = 128;

    const float MaxPeak = 0.97f;
    const float Recovery = 1 + 1f / 9600;

    // More than the gain recovers within the look-ahead, so that a slightly lower second peak holds the gain down too.
    const float Margin = 1.02f;

    readonly float[] _sound = new float[Ahead * 2];
    readonly float[] _gains = new float[Ahead];
    double _sumOfGains = Ahead;
    float _gain = 1;
    int _hold;
    int _place;

    public Limiter() => _gains.AsSpan().Fill(1);

    /// <summary>Limits interleaved stereo samples in place.</summary>
    public void Process(Span<float> frames)
    {
        for (var i = 0; i < frames.Length; i += 2)
        {
            var peak = MathF.Max(MathF.Abs(frames[i]), MathF.Abs(frames[i + 1]));
            var wanted = peak > MaxPeak ? MaxPeak / peak : 1;
            if (wanted < 1 && wanted <= _gain * Margin)
            {
                _gain = MathF.Min(wanted, _gain);
                _hold = Ahead;
            }
            else if (--_hold < 0)
                _gain = MathF.Min(1, _gain * Recovery);

            // The mean gain over the look-ahead falls gradually, and is low enough when the peak leaves the buffer.
            _sumOfGains += _gain - _gains[_place];
            _gains[_place] = _gain;
            var gain = (float)(_sumOfGains / Ahead);
            var at = _place * 2;
            (frames[i], _sound[at]) = (_sound[at] * gain, frames[i]);
            (frames[i + 1], _sound[at + 1]) = (_sound[at + 1] * gain, frames[i + 1]);
            _place = (_place + 1) % Ahead;
        }
    }
}
