namespace Game.Match;

/// <summary>How far an input source turns the view, before the player's own sensitivity.</summary>
public class ControlConfig
{
    public const string DefaultPath = "Controll/DefaultControllConfig";
    public const string TouchPath = "Controll/DefaultMobileControllConfig";
    public const string MousePath = "Controll/DefaultPCControllConfig";

    const float DegreesPerMouseCount = 0.05f;

    /// <summary>Degrees for a swipe across the whole screen, or for one count of the mouse.</summary>
    public float SensitivityHorizontal { get; init; } = 200;

    /// <inheritdoc cref="SensitivityHorizontal"/>
    public float SensitivityVertical { get; init; } = 150;

    /// <summary>Not applied by any source.</summary>
    public float Acceleration { get; init; }

    public static void Register(Library library)
    {
        library.AddSettings(DefaultPath, _ => new ControlConfig());
        library.AddSettings(TouchPath, _ => new ControlConfig());
        library.AddSettings(
            MousePath,
            _ => new ControlConfig { SensitivityHorizontal = DegreesPerMouseCount, SensitivityVertical = DegreesPerMouseCount }
        );
    }
}
