namespace Engine;

/// <summary>A line of text that can be typed into while it is selected.</summary>
public sealed class TextField : Control
{
    /// <summary>What stands in it. Setting another text raises <see cref="Changed"/>.</summary>
    public string Text { get; set; } = "";

    /// <summary>The most characters that it takes, or 0 for any number.</summary>
    public int MostCharacters { get; set; }

    /// <summary>The label that shows the text.</summary>
    public Label? Label { get; set; }

    /// <summary>What is seen while the text is empty.</summary>
    public Drawable? Hint { get; set; }

    /// <summary>After each edit, with the new text.</summary>
    public event Action<string>? Changed;

    /// <summary>On Enter or when it is no longer selected, with the text.</summary>
    public event Action<string>? Ended;

    /// <summary>Sets the text without raising <see cref="Changed"/>.</summary>
    public void SetSilently(string text) => throw new NotImplementedException();
}
