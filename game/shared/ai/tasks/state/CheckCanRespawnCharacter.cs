namespace Game.Match;

/// <summary>Whether no respawn timer runs for a character.</summary>
public sealed class CheckCanRespawnCharacter(Parameter<ID> idCharacter) : AiCondition
{
    protected override bool Check() => Agent.Resolve<ManagerRespawnCharacters>().CanRespawn(idCharacter.Value);
}
