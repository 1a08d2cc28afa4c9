namespace Game.Match;

/// <summary>The body part that a shot hit.</summary>
public enum CharacterHitType
{
    Nothing = 0,
    Body = 1,
    Head = 2,
}
