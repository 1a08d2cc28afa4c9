/*
 * Holds a current and a maximum value and calls OnValueChange after each assignment; neither value
 * is checked against the other.
 */
namespace Game.Core;

public class ModelComponentDigitalProgressbar : ModelComponentBase
{
    int _currentValue;
    int _maxValue;

    /// <summary>Raised at every assignment, even of an equal value.</summary>
    public Action? OnValueChange;

    /// <summary>
    /// Assigning both values calls back twice, and the first call still sees the other one's old
    /// value.
    /// </summary>
    public int CurrentValue
    {
        get => _currentValue;
        set
        {
            _currentValue = value;
            Dispatch();
        }
    }

    public int MaxValue
    {
        get => _maxValue;
        set
        {
            _maxValue = value;
            Dispatch();
        }
    }

    public void Dispatch() => OnValueChange?.Invoke();
}
