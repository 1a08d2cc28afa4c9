namespace Game.Match;

/// <summary>Fails if the character has to wait or is not dead.</summary>
public sealed class DoRespawnCharacter(Parameter<ID> characterID) : AiAction
{
    protected override void Execute() => End(Agent.Resolve<ManagerRespawnCharacters>().Respawn(characterID.Value));
}
