namespace EngineCore.GuiSystem;

/// <summary>Stacks the plates of characters who stand in line, which would otherwise cover each other.</summary>
sealed class NickPlateStacker
{
    const float PlateHeight = 36;

    /// <summary>How fast a plate approaches another place: units a second for each unit that is left.</summary>
    const float GlideSpeed = 15;

    List<GuiViewCharacterInfoPanel> _shown = [];
    List<GuiViewCharacterInfoPanel> _shownBefore = [];
    readonly List<Area> _taken = [];

    /// <summary>The lowest plate keeps its place; each of the others rises until it is free.</summary>
    public void Arrange(Dictionary<ID, GuiViewCharacterInfoPanel>.ValueCollection panels, float seconds)
    {
        (_shown, _shownBefore) = (_shownBefore, _shown);
        _shown.Clear();
        foreach (var panel in panels)
            if (panel.IsPlateShown)
                _shown.Add(panel);
        _shown.Sort(static (a, b) => GetRank(a).CompareTo(GetRank(b)));

        foreach (var panel in _shown)
        {
            var place = panel.Transform.LocalPosition.AsVector2();
            var size = new Vector2(panel.PlateWidth, PlateHeight);
            var corner = place - new Vector2(size.X / 2, 0);
            while (FindCovered(new Area(corner, corner + size)) is { } covered)
                corner.Y = covered.Max.Y;
            _taken.Add(new Area(corner, corner + size));
            var lift = corner.Y - place.Y;
            // Otherwise the plate appears in its place.
            if (_shownBefore.Contains(panel))
                lift = float.Lerp(lift, panel.Plate.LocalPosition.Y, MathF.Exp(-GlideSpeed * seconds));
            panel.Plate.LocalPosition = new Vector3(0, lift, 0);
        }
        _taken.Clear();
    }

    /// <summary>A lifted plate ranks a little higher, or two characters side by side would make theirs change places at each step.</summary>
    static float GetRank(GuiViewCharacterInfoPanel panel) => panel.Transform.LocalPosition.Y + panel.Plate.LocalPosition.Y / 3;

    Area? FindCovered(Area plate)
    {
        foreach (var other in _taken)
            if (other.And(plate).Size is { X: > 0, Y: > 0 })
                return other;
        return null;
    }
}
