namespace Game.Match;

public enum WeaponState
{
    Prepare = 1,
    Ready = 2,
    Reload = 3,
}

/// <summary>One weapon that a character carries.</summary>
public class ModelWeapon : ReplicatedModel
{
    public ModelWeapon()
        : base(new SerializerByteMask())
    {
        // The magazine count is sent as one byte.
        var bullets = new ReplicatedValue<ushort>(Bullets, (writer, count) => writer.Write((byte)count), (reader, _) => reader.ReadByte());
        AimField = ReplicatedField.Of(IsAim);
        Fields = DeltaFields = [
            ReplicatedField.Of(CharacterOwnerId),
            ReplicatedField.Of(Level),
            ReplicatedField.Of(State),
            bullets,
            ReplicatedField.Of(BulletsInHolder),
            ReplicatedField.Of(IsShooting),
            AimField,
        ];
    }

    public NotifierProperty<ID> CharacterOwnerId { get; } = new();

    public NotifierProperty<byte> Level { get; } = new(1);

    public NotifierProperty<WeaponState> State { get; } = new();

    /// <summary>Left in the magazine.</summary>
    public NotifierProperty<ushort> Bullets { get; } = new();

    /// <summary>In reserve. In the weapon's definition the same name means the size of the magazine.</summary>
    public NotifierProperty<ushort> BulletsInHolder { get; } = new();

    public NotifierProperty<bool> IsShooting { get; } = new();

    public NotifierProperty<bool> IsAim { get; } = new();

    /// <summary>The weapon fires a single shot. Clients learn of it by a message.</summary>
    public GameEvent<GameEventArgs> OnShoot { get; } = new();

    protected ReplicatedField AimField { get; }
}

public sealed class ModelWeaponGrenadeHandThrower : ModelWeapon
{
    public ModelWeaponGrenadeHandThrower()
    {
        Cooldown = new(this);
        var cooldown = ReplicatedField.Of(Cooldown);
        // The delta mask has no flag left, so IsAim is replicated only in the full form.
        DeltaFields = [.. Fields.Where(field => field != AimField), cooldown];
        Fields = [.. Fields, cooldown];
    }

    /// <summary>Falls from 254 after a throw to 0 before the next.</summary>
    public NotifierProperty<byte> Cooldown { get; }
}
