using System.Numerics;

namespace Engine;

/// <summary>Shows one option and, when clicked, the list of all.</summary>
public sealed class Dropdown : Control
{
    readonly List<SceneObject> _shown = [];
    int _index = -1;
    bool _isTurned;

    /// <summary>The texts of the selectable options.</summary>
    public IReadOnlyList<string> Options
    {
        get;
        set
        {
            field = value;
            SetSilently(_index);
        }
    } = [];

    /// <summary>The chosen option, or −1 for none. Setting another one raises <see cref="Changed"/>.</summary>
    public int Index
    {
        get => _index;
        set
        {
            var before = _index;
            SetSilently(value);
            if (_index != before)
                Changed?.Invoke(_index);
        }
    }

    /// <summary>The text of the chosen option, or empty.</summary>
    public string Text => _index < 0 ? "" : Options[_index];

    /// <summary>The label that shows the chosen option.</summary>
    public Label? Caption
    {
        get;
        set
        {
            field = value;
            SetSilently(_index);
        }
    }

    /// <summary>
    /// The panel with the list: an inactive object below this one, shown in front of everything while the list is open. If it
    /// would leave the screen, it opens to the other side.
    /// </summary>
    public SceneObject? List { get; set; }

    /// <summary>What each option is copied from: an inactive object within the list, made by a build function, with a button and a label.</summary>
    public SceneObject? Option { get; set; }

    /// <summary>True while the list is shown.</summary>
    public bool IsOpen => _shown.Count > 0;

    /// <summary>After each change of the choice, with the new index.</summary>
    public event Action<int>? Changed;

    /// <summary>Chooses without raising <see cref="Changed"/>. An index without an option means none.</summary>
    public void SetSilently(int index)
    {
        _index = index >= 0 && index < Options.Count ? index : -1;
        if (Caption is { } caption)
            caption.Text = Text;
    }

    private protected override void Hear(PointerKinds kind, Pointer pointer)
    {
        if (kind == PointerKinds.Clicked && !IsOpen)
            Open();
    }

    void Open()
    {
        if (List is not { } list || Option is not { } option)
            return;
        // A press beside the list closes it and reaches nothing else.
        var beside = Object.AddChild("Beside the list");
        beside.Rectangle.SizeDelta = new Vector2(100_000);
        beside.Rectangle.IgnoresLayout = true;
        beside.Rectangle.IsInFront = true;
        beside.Rectangle.SetFirst();
        beside.Add<Image>().Color = Color.Clear;
        beside.Add<PointerEvents>().Down += _ => Close();
        _shown.Add(beside);

        list.Rectangle.IsInFront = true;
        list.Active = true;
        for (var i = 0; i < Options.Count; i++)
        {
            var index = i;
            var shown = World.Copy(option, option.Transform.Parent);
            shown.Active = true;
            if (shown.GetBelow<Label>() is { } label)
                label.Text = Options[i];
            if (shown.GetBelow<Button>() is { } button)
                button.Clicked += () => Choose(index);
            _shown.Add(shown);
        }

        World.LayoutQueue.Settle(this.Rectangle);
        var outside = CountOutside(list.Rectangle);
        if (outside <= 0)
            return;
        Turn(list.Rectangle);
        if (CountOutside(list.Rectangle) >= outside)
            Turn(list.Rectangle);
    }

    /// <summary>Pixels by which a rectangle reaches beyond the lower or the upper edge of the screen.</summary>
    float CountOutside(Rectangle list)
    {
        var lower = list.ToWorld(new Vector3(list.Area.Min, 0)).Y;
        var upper = list.ToWorld(new Vector3(list.Area.Max, 0)).Y;
        return MathF.Max(-lower, upper - World.Host.Screen.Size.Y);
    }

    /// <summary>Flips the list between opening downwards and upwards.</summary>
    void Turn(Rectangle list)
    {
        _isTurned = !_isTurned;
        var bottom = list.AnchorMin.Y;
        list.AnchorMin = list.AnchorMin with { Y = 1 - list.AnchorMax.Y };
        list.AnchorMax = list.AnchorMax with { Y = 1 - bottom };
        list.Pivot = list.Pivot with { Y = 1 - list.Pivot.Y };
        list.AnchoredPosition = list.AnchoredPosition with { Y = -list.AnchoredPosition.Y };
    }

    void Choose(int index)
    {
        Close();
        Index = index;
    }

    void Close()
    {
        foreach (var shown in _shown)
            shown.Destroy();
        _shown.Clear();
        if (!List.Exists())
            return;
        List.Active = false;
        if (_isTurned)
            Turn(List.Rectangle);
    }

    /// <inheritdoc/>
    protected internal override void Disabled()
    {
        base.Disabled();
        if (IsOpen)
            Close();
    }
}
