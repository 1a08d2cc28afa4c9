/*
 * Draws a random duration in Begin, then counts it down by the seconds passed to Go.
 */
namespace Engine;

/// <summary>Lets a random time between two numbers of seconds pass.</summary>
public sealed class Wait(Parameter<float> min, Parameter<float> max) : Node
{
    readonly Parameter<float> _min = min;
    readonly Parameter<float> _max = max;
    float _left;

    private protected override void Begin() => _left = Tree.Random.Float(_min.Value, _max.Value);

    private protected override Outcome Go(float seconds)
    {
        // Tested before subtracting: with 0.03 left, steps of 0.02 give Running twice, then
        // Success.
        if (_left <= 0)
            return Outcome.Success;
        _left -= seconds;
        return Outcome.Running;
    }
}
