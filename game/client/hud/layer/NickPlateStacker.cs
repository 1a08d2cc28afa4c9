namespace EngineCore.GuiSystem;

/// <summary>Stacks the plates of characters who stand in line, which would otherwise cover each other.</summary>
sealed class NickPlateStacker
{
    const float PlateHeight = 36;

    readonly List<GuiViewCharacterInfoPanel> _shown = [];
    readonly List<Area> _taken = [];

    /// <summary>The lowest plate keeps its place; each of the others rises until it is free.</summary>
    public void Arrange(Dictionary<ID, GuiViewCharacterInfoPanel>.ValueCollection panels)
    {
        foreach (var panel in panels)
            if (panel.IsPlateShown)
                _shown.Add(panel);
        _shown.Sort(static (a, b) => a.Transform.LocalPosition.Y.CompareTo(b.Transform.LocalPosition.Y));

        foreach (var panel in _shown)
        {
            var place = panel.Transform.LocalPosition.AsVector2();
            var size = new Vector2(panel.PlateWidth, PlateHeight);
            var corner = place - new Vector2(size.X / 2, 0);
            while (FindCovered(new Area(corner, corner + size)) is { } covered)
                corner.Y = covered.Max.Y;
            _taken.Add(new Area(corner, corner + size));
            panel.Plate.LocalPosition = new Vector3(0, corner.Y - place.Y, 0);
        }
        _shown.Clear();
        _taken.Clear();
    }

    Area? FindCovered(Area plate)
    {
        foreach (var other in _taken)
            if (other.And(plate).Size is { X: > 0, Y: > 0 })
                return other;
        return null;
    }
}
