using Engine;

namespace Game.Match;

/// <summary>An action of a bot's tree.</summary>
public abstract class AiAction : ActionTask<AiAdapterBehaviourTree>
{
    protected ControllerCharacter Bot => Agent.ControllerCharacter;

    protected RandomNumbers Random => Tree.Random;

    protected Navigation Navigation => Agent.World.Navigation;

    protected T PickRandom<T>(List<T> items) => items[Random.Int(0, items.Count)];
}
