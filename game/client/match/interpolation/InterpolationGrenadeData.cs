using System.Numerics;

namespace Game.Match;

public class InterpolationGrenadeData : CommonInterpolationData<Vector3>
{
    ModelGrenadeProjectile _modelGrenade = null!;

    public event Action<Vector3>? OnInterpolatePosition;

    protected override Vector3 Current => _modelGrenade.Position.Value.Value;

    public void Setup(ModelGrenadeProjectile model) => _modelGrenade = model;

    protected override Vector3 Lerp(Vector3 from, Vector3 to, float part) => Vector3.Lerp(from, to, part);

    protected override void Dispatch(Vector3 values) => OnInterpolatePosition?.Invoke(values);
}
