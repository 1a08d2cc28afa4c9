namespace Game.Match;

/// <summary>The floor material of a level, which decides how steps sound.</summary>
public class LevelGround : Component
{
    public const string Concrete = "Concrete";

    /// <summary>Names a set of sounds, such as "Snow" for stepSnow1 and on.</summary>
    public string Steps { get; set; } = Concrete;
}
