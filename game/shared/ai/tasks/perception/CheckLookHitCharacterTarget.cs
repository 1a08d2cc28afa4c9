namespace Game.Match;

/// <summary>Whether the bot's line of sight passes through a character's head or body. Walls are ignored.</summary>
public sealed class CheckLookHitCharacterTarget(Parameter<ID> idCharacterTarget) : AiCondition
{
    const float RayLength = 1000;

    protected override bool Check() =>
        Agent.Resolve<ManagerControllerCharacters>().TryGetController(idCharacterTarget.Value, out var target)
        && (IsHit(target.CharacterSceneObjectsSettings.Head) || IsHit(target.CharacterSceneObjectsSettings.Body));

    bool IsHit(Collider hitBox) => hitBox.CastRay(Agent.ShootPivot.Position, Agent.Model.LookDirection.Value, RayLength, out _);
}
