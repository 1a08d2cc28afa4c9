namespace Game.Match;

/// <summary>The battle's event hub. Arguments are reused, so handlers must not keep them.</summary>
public class GlobalBattleEvents
{
    public GameEvent<GameEventDieCharacterArgs> OnCharacterDie { get; } = new();

    public GameEvent<GameEventTakeDamageCharacterArgs> OnCharacterTakeDamage { get; } = new();

    public GameEvent<GameEventArgs> OnMatchCompleted { get; } = new();

    /// <summary>Raised for every kill, including the first of a combo.</summary>
    public GameEvent<GameEventKillCombo> OnKillCombo { get; } = new();

    /// <summary>Raised only on the server, when the post-match phase is over and the room can close.</summary>
    public GameEvent<GameEventArgs> OnRoomCompleted_PeerOnly { get; } = new();

    public bool MatchCompleted { get; set; }

    public GameEventDieCharacterArgs ArgsDieCharacter { get; } = new();

    public GameEventTakeDamageCharacterArgs ArgsCharacterTakeDamage { get; } = new();

    public GameEventKillCombo ArgsKillCombo { get; } = new();
}

public class GameEventDieCharacterArgs : GameEventArgs
{
    public ID Killer;
    public ID Target;
    public bool UseWeapon;
    public ID WeaponID;
    public bool IsProjectileKiller;
    public ID ProjectileId;

    /// <summary>The killer's share of the damage, in percent.</summary>
    public byte ContributionKillPercent;

    public CharacterHitType HitType;

    public bool IsEqual(GameEventDieCharacterArgs other) =>
        (Killer, Target, UseWeapon, WeaponID, IsProjectileKiller, ProjectileId, ContributionKillPercent, HitType)
        == (
            other.Killer,
            other.Target,
            other.UseWeapon,
            other.WeaponID,
            other.IsProjectileKiller,
            other.ProjectileId,
            other.ContributionKillPercent,
            other.HitType
        );

    public void Copy(GameEventDieCharacterArgs source)
    {
        Killer = source.Killer;
        Target = source.Target;
        UseWeapon = source.UseWeapon;
        WeaponID = source.WeaponID;
        IsProjectileKiller = source.IsProjectileKiller;
        ProjectileId = source.ProjectileId;
        ContributionKillPercent = source.ContributionKillPercent;
        HitType = source.HitType;
    }
}

public class GameEventTakeDamageCharacterArgs : GameEventArgs
{
    public ID DealerID;
    public ID TargetID;

    /// <summary>The damage, capped at 255.</summary>
    public byte Damage;

    public CharacterHitType HitType;
}

public class GameEventKillCombo : GameEventArgs
{
    public ID KillerID;
    public byte KillCount;

    /// <summary>The first death of the battle.</summary>
    public bool IsFirstBlood;
}
