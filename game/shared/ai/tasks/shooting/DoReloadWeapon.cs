namespace Game.Match;

/// <summary>Reloads the weapon in hand if less than half of its magazine is left.</summary>
public sealed class DoReloadWeapon : AiAction
{
    protected override void Execute()
    {
        if (Bot.CurrentActiveWeapon is { } weapon && weapon.Model.Bullets.Value * 2 < weapon.Definition.BulletsInHolder)
            Bot.ReloadWeapon();
        End(true);
    }
}
