using Engine;

namespace Game.Match;

/// <summary>What the floors of a level are made of. Steps sound like it.</summary>
public class LevelGround : Component
{
    public const string Concrete = "Concrete";

    /// <summary>Names a set of sounds, such as "Snow" for stepSnow1 and on.</summary>
    public string Steps { get; set; } = Concrete;
}
