/*
 * Points the bot's visibility checker at its own eyes when started, then reads on each update what
 * that checker has seen. While nobody suitable is visible the action keeps running instead of
 * failing, so a tree can wait on it. The checker's settings are left in place when it ends, and
 * other tasks read the same visible characters.
 */
namespace Game.Match;

/// <summary>Sets up the bot's line-of-sight checks, waits until it sees matching characters and takes the nearest.</summary>
public sealed class SelectCharacterTarget(Parameter<ID> characterID, List<UnionType> unionTypes, List<StateCharacter> characterStates)
    : AiAction
{
    ManagerNetworkModelsCharacters _characters = null!;
    Predicate<ModelCharacter> _viewCone = null!;

    protected override string? Init()
    {
        _characters = Agent.Resolve<ManagerNetworkModelsCharacters>();
        // The angle is measured to one side of the look direction, so a VisibleAngle of 120 admits
        // characters less than 60 off it.
        var halfVisibleAngle = Agent.DefinitionParamsAi.VisibleAngle / 2;
        _viewCone = other =>
            Vectors.Angle(Agent.Model.LookDirection.Value, other.Position.Value - Agent.ShootPivot.Position) < halfVisibleAngle;
        return null;
    }

    protected override void Execute()
    {
        var eyes = Agent.VisibilityChecker;
        eyes.FromCheckPosition = Agent.ShootPivot;
        eyes.TeamOwner = Agent.Model.Team.Value;
        eyes.UnionTypes.Clear();
        eyes.UnionTypes.AddRange(unionTypes);
        eyes.Filters.Clear();
        eyes.Filters.Add(_viewCone);
    }

    protected override void Update()
    {
        var visible = Agent.VisibilityChecker.VisibleCharacters;
        if (visible.Count == 0)
            return;
        var nearest = float.PositiveInfinity;
        foreach (var (id, other) in _characters.Models)
        {
            var distance = Vector3.DistanceSquared(other.Position.Value, Agent.Model.Position.Value);
            // The states are checked only here, since the checker is given relations and the view
            // cone but no states. Squared distances suffice because they are only compared.
            if (distance >= nearest || !visible.ContainsKey(id) || !Matches(other))
                continue;
            nearest = distance;
            characterID.Value = id;
            End(true);
        }
    }

    bool Matches(ModelCharacter other) =>
        unionTypes.Contains(Agent.RelationTo(other.Team.Value)) && characterStates.Contains(other.State.Value);
}
