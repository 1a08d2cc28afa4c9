namespace Game.Match;

/// <summary>Whether the weapon in hand is neither being drawn nor being reloaded.</summary>
public sealed class CheckWeaponReady : AiCondition
{
    protected override bool Check() => Agent.ControllerCharacter.CurrentActiveWeapon?.Model.State.Value == WeaponState.Ready;
}
