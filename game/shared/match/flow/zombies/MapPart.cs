namespace Game.Match;

/// <summary>A section of a generated level. The component is on the section's root.</summary>
public class MapPart : Component
{
    /// <summary>The connector that is aligned with the previous section's exit.</summary>
    public Transform ConnectorIn { get; set; } = null!;

    /// <summary>The connector whose position and direction the next section starts from.</summary>
    public Transform ConnectorOut { get; set; } = null!;

    /// <summary>Only the first part needs one.</summary>
    public SpawnPoint? CurrentSpawnPoint { get; set; }

    /// <summary>Metres from one connector to the other.</summary>
    public int Length { get; set; } = 80;

    /// <summary>Sets an object up as a section, from the markers in its model.</summary>
    public static void Furnish(SceneObject target, Model model)
    {
        model.AddTo(target);
        PhysicsLayers.SeparateEdges(target);
        var markers = new List<Marker>();
        target.GetAllBelow(markers, alsoInactive: true);
        target.Add<MapPart>(part =>
        {
            part.ConnectorIn = markers.Single(marker => marker.Kind == "connector_in").Transform;
            part.ConnectorOut = markers.Single(marker => marker.Kind == "connector_out").Transform;
            part.Length = (int)Vector3.Distance(part.ConnectorIn.Position, part.ConnectorOut.Position);
            part.CurrentSpawnPoint = markers.Find(marker => marker.Kind == "spawn") is { } spawn
                ? spawn.Object.Add<SpawnPoint>(point => point.Radius = spawn.GetNumber("radius"))
                : null;
        });
    }
}
