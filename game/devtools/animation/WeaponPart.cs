using Engine;

namespace Game.DevTools;

/// <summary>Takes the place, not the turn, that the clips of the player's hands give a magazine or a slide.</summary>
sealed class WeaponPart : Component
{
    public Transform Pivot { get; set; } = null!;

    protected override void Late() => Transform.Position = Pivot.Position;
}
