namespace Game.Match;

/// <summary>Finds the characters that reach into a sphere.</summary>
public class SelectorCharactersSphereCast
{
    readonly Collider[] _colliders = new Collider[100];
    public int layerMask = Layers.Of(PhysicsLayers.ServerHitBoxes);

    public float radius;

    /// <summary>The vertical distance in metres from which a character counts as being on another floor.</summary>
    public float? yRadius;

    readonly List<ModelCharacter> _result = [];

    /// <summary>Returns each character once. The list is reused.</summary>
    public List<ModelCharacter> Select(PhysicsSpace physics, ManagerNetworkModelsCharacters characters, Vector3 position, float radius)
    {
        _result.Clear();
        var colliders = _colliders.AsSpan(0, physics.OverlapSphere(position, radius, layerMask, _colliders));
        foreach (var collider in colliders)
        {
            var isOnOtherFloor = MathF.Abs(collider.Transform.Position.Y - position.Y) >= yRadius;
            if (!isOnOtherFloor && characters.FindOwner(collider) is { } character && !_result.Contains(character))
                _result.Add(character);
        }
        // Definitions outlive a battle, so the buffer must not keep its colliders.
        colliders.Clear();
        return _result;
    }
}
