namespace Game.Match;

/// <summary>What part of a character a shot met.</summary>
public enum CharacterHitType
{
    Nothing = 0,
    Body = 1,
    Head = 2,
}
