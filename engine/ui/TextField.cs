using System.Numerics;

namespace Engine;

/// <summary>A line of text that can be typed into while it is selected.</summary>
public sealed class TextField : Control
{
    string _text = "";
    int _cursor;
    int _other;
    double _blinksFrom;

    /// <summary>What stands in it. Setting another text raises <see cref="Changed"/>.</summary>
    public string Text
    {
        get => _text;
        set
        {
            var before = _text;
            SetSilently(value);
            if (_text != before)
                Changed?.Invoke(_text);
        }
    }

    /// <summary>The most characters that it takes, or 0 for any number.</summary>
    public int MaxCharacters { get; set; }

    /// <summary>The label that shows the text.</summary>
    public Label? Label
    {
        get;
        set
        {
            field = value;
            Show();
        }
    }

    /// <summary>What is seen while the text is empty.</summary>
    public Drawable? Hint
    {
        get;
        set
        {
            field = value;
            Show();
        }
    }

    /// <summary>Raised after each edit, with the new text.</summary>
    public event Action<string>? Changed;

    /// <summary>Raised with the text when the field is deselected, which Enter does unless somebody hears <see cref="Submitted"/>.</summary>
    public event Action<string>? Ended;

    /// <summary>Raised with the text on Enter. The field stays selected, so that a refused text can be corrected at once.</summary>
    public event Action<string>? Submitted;

    /// <summary>Sets the text without raising <see cref="Changed"/>.</summary>
    public void SetSilently(string text)
    {
        _text = MaxCharacters > 0 && text.Length > MaxCharacters ? text[..MaxCharacters] : text;
        _cursor = Math.Min(_cursor, _text.Length);
        _other = Math.Min(_other, _text.Length);
        Show();
    }

    /// <summary>Takes the keyboard and marks the whole text, so that typing replaces it.</summary>
    public void Focus()
    {
        World.Pointers.Selected = this;
        _other = 0;
        _cursor = _text.Length;
    }

    private protected override PointerKinds WantedToo => PointerKinds.Drags;

    private protected override void Hear(PointerKinds kind, Pointer pointer)
    {
        if (kind is not (PointerKinds.Down or PointerKinds.Dragged) || Label is not { } label)
            return;
        var local = label.Rectangle.ToLocal(new Vector3(pointer.Position, 0));
        _cursor = label.PlaceAt(new Vector2(local.X, local.Y));
        if (kind == PointerKinds.Down)
            _other = _cursor;
        _blinksFrom = World.GameTime;
    }

    /// <inheritdoc/>
    protected internal override void Frame()
    {
        base.Frame();
        if (World.Pointers.Selected == this)
        {
            foreach (var stroke in World.Input.Strokes)
            {
                Take(stroke);
                if (World.Pointers.Selected != this)
                    return;
            }
        }
        ShowCursor();
    }

    internal override void Deselected()
    {
        ShowCursor();
        Ended?.Invoke(_text);
    }

    void Take(InputFeed.Stroke stroke)
    {
        _blinksFrom = World.GameTime;
        if (stroke.Key == Key.None)
        {
            if (!char.IsControl(stroke.Character))
                Replace(stroke.Character.ToString());
            return;
        }
        var marks = stroke.HasShift;
        var byWords = stroke.HasControl;
        switch (stroke.Key)
        {
            case Key.Left:
                MoveTo(marks || byWords || _cursor == _other ? Beside(-1, byWords) : Math.Min(_cursor, _other), marks);
                break;
            case Key.Right:
                MoveTo(marks || byWords || _cursor == _other ? Beside(1, byWords) : Math.Max(_cursor, _other), marks);
                break;
            case Key.Home:
                MoveTo(0, marks);
                break;
            case Key.End:
                MoveTo(_text.Length, marks);
                break;
            case Key.Backspace:
                Delete(-1, byWords);
                break;
            case Key.Delete:
                Delete(1, byWords);
                break;
            // With Alt it changes the window to full screen.
            case Key.Enter or Key.KeypadEnter when !World.Input.IsHeld(Key.LeftAlt) && !World.Input.IsHeld(Key.RightAlt):
                if (Submitted is { } submit)
                    submit(_text);
                else
                    World.Pointers.Selected = null;
                break;
            case Key.Escape:
                World.Pointers.Selected = null;
                break;
            default:
                if (stroke.HasControl)
                    TakeCommand(stroke.Key);
                break;
        }
    }

    void TakeCommand(Key key)
    {
        var from = Math.Min(_cursor, _other);
        var to = Math.Max(_cursor, _other);
        if (key == Key.A)
        {
            _other = 0;
            _cursor = _text.Length;
        }
        if (World.Host.Devices is not { } devices)
            return;
        if (key is Key.C or Key.X && from < to)
            devices.Clipboard = _text[from..to];
        if (key == Key.X)
            Replace("");
        if (key == Key.V)
            Replace(string.Concat(devices.Clipboard.Where(character => !char.IsControl(character))));
    }

    void MoveTo(int place, bool marks)
    {
        _cursor = place;
        if (!marks)
            _other = place;
    }

    void Delete(int side, bool byWords)
    {
        if (_cursor == _other)
            _other = Beside(side, byWords);
        Replace("");
    }

    /// <summary>The index before or after the character at the cursor, which may be a surrogate pair, or the word there.</summary>
    int Beside(int side, bool byWords)
    {
        if (byWords)
            return BesideWord(side);
        var place = Math.Clamp(_cursor + side, 0, _text.Length);
        return place > 0 && place < _text.Length && char.IsLowSurrogate(_text[place]) ? place + side : place;
    }

    /// <summary>The start of the word before the cursor, or the end of the one after it.</summary>
    int BesideWord(int side)
    {
        var place = _cursor;
        foreach (var isInWord in new[] { false, true })
            while (NextIndex() is var next && next >= 0 && next < _text.Length && char.IsLetterOrDigit(_text[next]) == isInWord)
                place += side;
        return place;

        int NextIndex() => side < 0 ? place - 1 : place;
    }

    /// <summary>Puts a text in place of what is marked.</summary>
    void Replace(string with)
    {
        var from = Math.Min(_cursor, _other);
        var to = Math.Max(_cursor, _other);
        if (MaxCharacters > 0)
            with = with[..Math.Clamp(MaxCharacters - (_text.Length - (to - from)), 0, with.Length)];
        if (from == to && with.Length == 0)
            return;
        var text = string.Concat(_text.AsSpan(0, from), with, _text.AsSpan(to));
        _cursor = _other = from + with.Length;
        Text = text;
    }

    void Show()
    {
        if (Label is { } label)
            label.Text = _text;
        if (Hint is { } hint)
            hint.IsEnabled = _text.Length == 0;
    }

    void ShowCursor()
    {
        if (Label is not { } label)
            return;
        var isSelected = World.Pointers.Selected == this;
        label.Marked = isSelected ? (Math.Min(_cursor, _other), Math.Max(_cursor, _other)) : default;
        label.Cursor = isSelected && (World.GameTime - _blinksFrom) % 1 < 0.5 ? _cursor : -1;
        label.Reveal(isSelected ? _cursor : 0);
    }
}
