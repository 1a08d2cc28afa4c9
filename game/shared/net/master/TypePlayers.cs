namespace ApplicationSystems;

/// <summary>The kinds of matchmaking. Their names travel as the settings of a <see cref="MessageLadder"/>.</summary>
public enum TypePlayers
{
    develop = 0,
    shooter = 1,
    newbies = 2,
}
