namespace Client.Views;

/// <summary>The colours and animation settings that battle views and the HUD share.</summary>
public class ClientViewConfig
{
    public const string Path = "ClientViewConfig";

    public Color KillingRowBackgroundColorCommon { get; init; } = Color.Hex("#0A121BC0");

    public Color KillingRowBackgroundColorMe { get; init; } = Color.Hex("#2B3F57F0");

    public Color KillingRowColorTextMe { get; init; } = Color.Hex("#FFD23C");

    public AnimationConfig KillingRowContributionAnimationConfig { get; init; } =
        new()
        {
            Duration = 0.6f,
            Delay = 0.1f,
            UseEase = true,
        };

    public IReadOnlyList<ViewTeamConfig> TeamConfig { get; init; } =
    [
        new(UnionType.Neutral, Color.Hex("#D9DEE4"), Color.Hex("#FFFFFF")),
        new(UnionType.Enemy, Color.Hex("#F5700C"), Color.Hex("#FF8A4A")),
        new(UnionType.Union, Color.Hex("#1F80F5"), Color.Hex("#6CB8FF")),
    ];

    public IReadOnlyList<ViewFlyTextHitTypeConfig> FlyTextHitTypeConfig { get; init; } =
    [
        new(CharacterHitType.Nothing, Color.White, new()),
        new(CharacterHitType.Body, Color.White, new()),
        new(CharacterHitType.Head, Color.Hex("#FFD23C"), new() { ScaleFactor = new(1.25f) }),
    ];

    // The lists have three entries: to walk them is faster than a cache.
    public ViewTeamConfig? GetViewTeamConfig(UnionType unionType)
    {
        for (var i = 0; i < TeamConfig.Count; i++)
            if (TeamConfig[i].UnionType == unionType)
                return TeamConfig[i];
        return null;
    }

    public ViewFlyTextHitTypeConfig? GetViewFlyTextHitTypeConfig(CharacterHitType hitType)
    {
        for (var i = 0; i < FlyTextHitTypeConfig.Count; i++)
            if (FlyTextHitTypeConfig[i].HitType == hitType)
                return FlyTextHitTypeConfig[i];
        return null;
    }

    /// <summary>The player's own side is blue and the enemy orange, everywhere.</summary>
    public Color GetTeamColor(UnionType unionType) => GetViewTeamConfig(unionType)?.TeamColor ?? Color.White;
}

public record ViewTeamConfig(UnionType UnionType, Color TeamColor, Color CharacterOutlineColor);

public record ViewFlyTextHitTypeConfig(CharacterHitType HitType, Color LabelColor, SettingsFlyText MoveSettings);

/// <summary>How a floating damage number moves. The curves run over its life, from 0 to 1.</summary>
public class SettingsFlyText
{
    public float LifeTime { get; init; } = 0.45f;

    /// <summary>In canvas units.</summary>
    public float MoveDistance { get; init; } = 110;

    public Vector3 ScaleFactor { get; init; } = Vector3.One;

    public Curve CurveMove { get; init; } = new(new CurveKey(0, 0.55f, 0, 1), new CurveKey(1, 1));

    public Curve CurveScale { get; init; } = Curve.Straight((0, 1), (1, 0.9f));

    public Curve CurveAlpha { get; init; } = Curve.Straight((0, 1), (0.6f, 1), (1, 0));

    public Vector3 Direction { get; init; } = Vector3.UnitX;

    /// <summary>The full angle, in degrees, within which the direction varies at random.</summary>
    public float Spread { get; init; } = 80;
}
