namespace Engine;

/// <summary>A switch that is on or off.</summary>
public sealed class Toggle : Control
{
    bool _isOn;

    /// <summary>On or off. Setting another value raises <see cref="Changed"/>.</summary>
    public bool IsOn
    {
        get => _isOn;
        set
        {
            if (_isOn == value)
                return;
            SetSilently(value);
            Changed?.Invoke(value);
        }
    }

    /// <summary>What is seen only while it is on.</summary>
    public Drawable? Mark
    {
        get;
        set
        {
            field = value;
            SetSilently(_isOn);
        }
    }

    /// <summary>Raised after each change, with the new value.</summary>
    public event Action<bool>? Changed;

    /// <summary>Sets the value without raising <see cref="Changed"/>.</summary>
    public void SetSilently(bool isOn)
    {
        _isOn = isOn;
        if (Mark is { } mark)
            mark.IsEnabled = isOn;
    }

    private protected override void Hear(PointerKinds kind, Pointer pointer)
    {
        if (kind == PointerKinds.Clicked)
            IsOn = !IsOn;
    }
}
