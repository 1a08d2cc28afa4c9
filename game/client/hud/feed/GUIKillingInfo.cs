namespace EngineCore.GuiSystem;

/// <summary>One kill for the feeds. Its producer reuses it, so a row reads all it needs at once.</summary>
public class GUIKillingInfo
{
    public GUIPlayerInfo KillerPlayer { get; } = new();
    public GUIPlayerInfo DeadPlayer { get; } = new();
    public string WeaponDefinitionID { get; set; } = "";
    public bool IsMeKiller { get; set; }
    public bool IsMeTarget { get; set; }

    /// <summary>The killer's share of the damage, in percent.</summary>
    public byte Contribution { get; set; }
}

public class GUIPlayerInfo
{
    public UnionType Union { get; set; }
    public string Name { get; set; } = "";
}

public class GUIModelKillingBoard : GuiModelShooterBase
{
    public GameEvent<GameEventSimpleArg<GUIKillingInfo>> OnKill { get; } = new();

    /// <summary>Makes all rows fade at once.</summary>
    public GameEvent<GameEventArgs> OnClear { get; } = new();
}
