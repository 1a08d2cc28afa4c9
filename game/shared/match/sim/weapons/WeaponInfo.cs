namespace Game.Match;

/// <summary>A weapon's figures at one level.</summary>
public class WeaponInfo
{
    /// <summary>The weapon's contribution to a player's power rating.</summary>
    public int Power;

    public float Damage;
    public float AttackPerSeconds;
    public ushort BulletsInHolder;
    public ushort HoldersCount;
    public float PrepareTime;
    public float ReloadTime;
    public float Zoom = 1;
    public float HeadDamageModifier = 1;
    public float RagdollForce = 0.5f;
}
