namespace Game.Client;

public class GuiModelContextMarker : ModelsComponentContainer
{
    public NotifierList<Transform> Elems { get; } = [];
}

/// <summary>A marker that can be placed over an element.</summary>
public class GuiViewContextMarker : Component
{
    const float Margin = 8;

    public Transform Target { get; set; } = null!;
    public Transform Elem { get; set; } = null!;

    /// <summary>Adds a frame around an element, with an arrow above it. It stays until its object is destroyed.</summary>
    public static GuiViewContextMarker AddOver(Rectangle target)
    {
        var place = target.Parent!.Object.AddChild("Marker");
        place.Rectangle.IgnoresLayout = true;
        place.Rectangle.Pivot = target.Pivot;
        place.Rectangle.SizeDelta = target.Area.Size;
        place.AddChosen().Rectangle.Stretch(-Margin, -Margin, -Margin, -Margin);
        var arrow = place.AddIcon("lobby/back", 64, HouseStyle.Accent).At(Alignment.UpperCenter, 0, -48);
        arrow.Rectangle.Pivot = new Vector2(0.5f);
        arrow.Transform.LocalRotation = Rotations.FromEuler(0, 0, 90);

        var marker = place.Add<GuiViewContextMarker>();
        marker.Target = target;
        marker.Elem = place.Transform;
        marker.TestTarget();
        return marker;
    }

    public void TestTarget() => Elem.Position = Target.Position;
}
