namespace Game.Match;

/// <summary>An action of a bot's tree.</summary>
public abstract class AiAction : ActionTask<AiAdapterBehaviourTree>
{
    protected ControllerCharacter Bot => Agent.ControllerCharacter;

    protected RandomNumbers Random => Tree.Random;

    protected Navigation Navigation => Agent.World.Navigation;

    protected T PickRandom<T>(List<T> items) => items[Random.Int(0, items.Count)];

    /// <summary>Of a few random level directions, the one that stays clear of walls longest, up to a limit.</summary>
    protected Vector3 PickOpenDirection(Vector3 from, float limit)
    {
        const int Tries = 4;
        var best = Vector3.UnitZ;
        var longest = -1f;
        for (var i = 0; i < Tries; i++)
        {
            var direction = Vector3.Transform(Vector3.UnitZ, Rotations.FromEuler(0, Random.Float(0, 360)));
            var clearance = Agent.MeasureClearance(from, direction, limit);
            if (clearance <= longest)
                continue;
            longest = clearance;
            best = direction;
        }
        return best;
    }
}
