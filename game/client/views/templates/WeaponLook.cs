namespace Client.Views;

public enum WeaponAction
{
    Automatic,
    SingleShot,
    Scoped,
    Charged,
    Thrown,
}

/// <summary>How one weapon looks and feels. Its name is that of its templates.</summary>
public sealed record WeaponLook(string Name, WeaponAction Action)
{
    public static IReadOnlyList<WeaponLook> All { get; } =
    [
        new("Rifle", WeaponAction.Automatic) { Kick = 0.48f },
        new("Compact", WeaponAction.Automatic) { Kick = 0.3f, FlashSize = 0.8f },
        new("Heavy", WeaponAction.Automatic)
        {
            Kick = 0.78f,
            FlashSize = 1.25f,
            Fire = Color.Hex("#FFB04A"),
        },
        new("Reaper", WeaponAction.Automatic)
        {
            Kick = 0.43f,
            IsEnergy = true,
            Fire = Color.Hex("#D873FF"),
        },
        new("Carbine", WeaponAction.SingleShot) { Kick = 2.6f, FlashSize = 1.2f },
        new("Sniper", WeaponAction.Scoped)
        {
            Kick = 5.5f,
            FlashSize = 1.5f,
            Fire = Color.Hex("#FFF1CF"),
        },
        new("Splitter", WeaponAction.Charged)
        {
            Kick = 3.7f,
            FlashSize = 1.4f,
            IsEnergy = true,
            Fire = Color.Hex("#5CF2FF"),
        },
        new("Grenade", WeaponAction.Thrown),
        new("Canister", WeaponAction.Thrown),
    ];

    /// <summary>The name of its model, clips and sounds. A weapon can borrow those of another.</summary>
    public string Art { get; init; } = Name;

    /// <summary>Degrees that a shot lifts the view.</summary>
    public float Kick { get; init; }

    public float FlashSize { get; init; } = 1;

    /// <summary>The colour of its tracers and of the light of its shots.</summary>
    public Color Fire { get; init; } = Color.Hex("#FFD27A");

    /// <summary>It flashes with a star of its own colour, not with flames.</summary>
    public bool IsEnergy { get; init; }

    public string HeldPath => "Weapons/Held" + Name;

    public string MyPath => "Weapons/My" + Name;

    public string HandsPath => "Hands/Hands" + Name;

    public string TracerPath => "Effects/Tracer" + Name;

    /// <summary>The tracer of the player's own shots, whose impacts are shown apart from it.</summary>
    public string MyTracerPath => "Effects/MyTracer" + Name;

    /// <summary>The effect where a shot hits a wall.</summary>
    public string ImpactPath => "Effects/Impact" + Name;

    public string ModelPath => "models/" + Art.ToLowerInvariant();

    /// <summary>What the names of its hands clips begin with. All grenades share theirs.</summary>
    public string Clips => Action == WeaponAction.Thrown ? "Grenade" : Art;

    /// <summary>Its sound folder, and what the names in it begin with.</summary>
    public string Sounds => Clips.ToLowerInvariant();

    public string ShotSound => Sounds + "Shot";
}
