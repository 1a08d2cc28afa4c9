/*
 * Gives false when the battle has no manager of capture points or the point's id is unknown, and
 * otherwise searches the point's EntitiesOnPoint.
 */
namespace Game.Match;

/// <summary>Whether a character stands on a capture point.</summary>
public sealed class CheckCharacterCapturedPoint(Parameter<ID> idCharacter, Parameter<ID> idTargetCapturedPoint) : AiCondition
{
    protected override bool Check() =>
        Agent.ContainerBattle.TryResolve<ManagerControllerCapturePoints>() is { } points
        && points.TryGetController(idTargetCapturedPoint.Value, out var point)
        && point.Model.EntitiesOnPoint.Contains(idCharacter.Value);
}
