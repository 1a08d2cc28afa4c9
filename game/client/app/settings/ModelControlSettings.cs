using Newtonsoft.Json;

namespace Client;

public enum JoystickType
{
    /// <summary>The joystick moves to where the thumb lands.</summary>
    Centered = 0,
    Static = 1,
}

public enum ElementsOrientation
{
    Right = 0,

    /// <summary>Mirrored for left-handed play.</summary>
    Left = 1,
}

/// <summary>The player's control preferences, stored as JSON.</summary>
public class ModelControlSettings
{
    public const float DefaultSensitivity = 1.34f;

    [JsonProperty("JoysticType")]
    public readonly NotifierProperty<JoystickType> JoystickType = new();
    public readonly NotifierProperty<ElementsOrientation> Orientation = new();

    /// <summary>Replaced whole on every save. Without one, every element keeps its built-in placement.</summary>
    public readonly NotifierProperty<LayoutModel?> Layout = new();
    public readonly NotifierProperty<float> SensitivityModifier = new(DefaultSensitivity);
    public readonly NotifierProperty<bool> AutoAim = new(true);

    /// <summary>Automatic weapons fire at an enemy under the crosshair and ignore the fire control.</summary>
    public readonly NotifierProperty<bool> AutoShooting = new(true);
    public readonly NotifierProperty<bool> AutoShootingSingleshotSniper = new();
}

public class LayoutModel
{
    public List<LayoutElementModel> Elements = [];
}

/// <summary>The placement of one HUD element. Positions are canvas units and always describe the right-handed layout.</summary>
public class LayoutElementModel
{
    public string? ID;
    public float PositionX;
    public float PositionY;
    public float Alpha;
    public float ViewScale;
    public float InteractiveAreaScale;
}
