/*
 * Feeds a grenade's position through the shared snapshot buffer and raises an event with the
 * position for the time being rendered.
 */
namespace Game.Match;

public class InterpolationGrenadeData(ModelGrenadeProjectile model) : CommonInterpolationData<Vector3>
{
    public event Action<Vector3>? OnInterpolatePosition;

    protected override Vector3 Current => model.Position.Value.Value;

    protected override Vector3 Lerp(Vector3 from, Vector3 to, float part) => Vector3.Lerp(from, to, part);

    protected override void Dispatch(Vector3 values) => OnInterpolatePosition?.Invoke(values);
}
