namespace Engine;

/// <summary>Shows one option and, when clicked, the list of all.</summary>
public sealed class Dropdown : Control
{
    /// <summary>What can be chosen.</summary>
    public IReadOnlyList<string> Options { get; set; } = [];

    /// <summary>The chosen option, or −1 for none. Setting another one raises <see cref="Changed"/>.</summary>
    public int Index { get; set; } = -1;

    /// <summary>The text of the chosen option, or empty.</summary>
    public string Text => throw new NotImplementedException();

    /// <summary>The label that shows the chosen option.</summary>
    public Label? Caption { get; set; }

    /// <summary>The panel with the list: an inactive object below this one, shown in front of everything while the list is open.</summary>
    public SceneObject? List { get; set; }

    /// <summary>What each option is copied from: an inactive object within the list, made by a build function, with a button and a label.</summary>
    public SceneObject? Option { get; set; }

    /// <summary>True while the list is shown.</summary>
    public bool IsOpen => throw new NotImplementedException();

    /// <summary>After each change of the choice, with the new index.</summary>
    public event Action<int>? Changed;

    /// <summary>Chooses without raising <see cref="Changed"/>.</summary>
    public void SetSilently(int index) => throw new NotImplementedException();
}
