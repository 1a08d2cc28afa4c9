namespace Game.Match;

/// <summary>Picks a point roughly towards the nearest living enemy who recently dealt damage; fails if there is none in earshot.</summary>
public sealed class SelectGunfireLookPoint(Parameter<Vector3> lookPoint, float earshot) : AiAction
{
    /// <summary>Degrees by which hearing may be wrong.</summary>
    const float Error = 25;

    protected override void Execute()
    {
        var characters = Agent.Resolve<ManagerNetworkModelsCharacters>().Models;
        Vector3? nearest = null;
        foreach (var (id, _) in Agent.LastDamageDealers)
        {
            if (!characters.TryGetValue(id, out var dealer) || !dealer.IsAlive || Agent.RelationTo(dealer.Team.Value) != UnionType.Enemy)
                continue;
            var offset = dealer.Position.Value - Agent.Position;
            if (offset.Length() < (nearest?.Length() ?? earshot))
                nearest = offset;
        }
        if (nearest is { } heard)
            lookPoint.Value = CalcLookRotationPointForMove.PointAhead(
                Agent.Position,
                Vector3.Transform(heard, Rotations.FromEuler(0, Random.Float(-Error, Error)))
            );
        End(nearest is not null);
    }
}
