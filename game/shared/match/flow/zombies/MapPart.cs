using System.Numerics;
using Engine;

namespace Game.Match;

/// <summary>A piece of a level that is put together when the match begins. Sits on its root.</summary>
public class MapPart : Component
{
    /// <summary>Comes to lie where the part before ends.</summary>
    public Transform ConnectorIn { get; set; } = null!;

    /// <summary>The next part goes on from here, the way it points.</summary>
    public Transform ConnectorOut { get; set; } = null!;

    /// <summary>Only the first part needs one.</summary>
    public SpawnPoint? CurrentSpawnPoint { get; set; }

    /// <summary>Metres from one connector to the other.</summary>
    public int Length { get; set; } = 80;

    /// <summary>Makes an object the part that a model is, by the places that the model marks.</summary>
    public static void Furnish(SceneObject target, Model model)
    {
        model.AddTo(target);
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
