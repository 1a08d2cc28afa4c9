namespace Engine.Desktop;

/// <summary>
/// Lowers the picture's quality on a machine that cannot keep up. It rises again after a long time at full speed, since another program may
/// have slowed the game down.
/// </summary>
sealed class AdaptiveQuality(PictureQuality best)
{
    const double SlowStep = 0.045;

    /// <summary>On a display of 50 Hz, steps at full speed take 0.02 s.</summary>
    const double FastStep = 0.025;

    /// <summary>Slow steps before the quality is lowered. A few are only a scene being loaded.</summary>
    const int SlowStepsToLower = 30;

    const double FirstSecondsToRaise = 20;

    /// <summary>What any slower step takes from the time at full speed, so that a rare hitch doesn't matter.</summary>
    const double SecondsLostByStep = 0.5;

    int _slowSteps;
    double _secondsAtFullSpeed;
    double _secondsToRaise = FirstSecondsToRaise;

    /// <summary>The quality to go on with after a step that took some seconds.</summary>
    public PictureQuality Choose(PictureQuality quality, double seconds)
    {
        _slowSteps = seconds > SlowStep ? _slowSteps + 1 : Math.Max(0, _slowSteps - 1);
        if (_slowSteps >= SlowStepsToLower)
        {
            _slowSteps = 0;
            _secondsAtFullSpeed = 0;
            return quality < PictureQuality.Simple ? quality + 1 : quality;
        }

        _secondsAtFullSpeed = seconds < FastStep ? _secondsAtFullSpeed + seconds : Math.Max(0, _secondsAtFullSpeed - SecondsLostByStep);
        if (_secondsAtFullSpeed < _secondsToRaise)
            return quality;
        _secondsAtFullSpeed = 0;
        if (quality <= best)
        {
            // It has held the best quality for as long as it would have waited for it.
            _secondsToRaise = FirstSecondsToRaise;
            return quality;
        }
        // Each time it takes longer, or a weak machine would swing.
        _secondsToRaise *= 3;
        return quality - 1;
    }
}
