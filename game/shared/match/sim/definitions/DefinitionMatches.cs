using System.ComponentModel.DataAnnotations;

namespace Game.Match;

/// <summary>The rules of the team-fight mode.</summary>
public class DefinitionMatchTeamFight : DefinitionBase
{
    /// <summary>The 16-bit tick begins again at 0 after 2,182 s, and clients would then take every snapshot for an old one.</summary>
    [Range(1, 2000)]
    public ushort matchTimeSeconds = 50;

    /// <summary>Each team's initial score.</summary>
    public ushort teamHealthPoints = 50;

    /// <summary>The length of the comeback phase, in seconds.</summary>
    public ushort comebackTimer = 5;
}

public class DefinitionRespawnCharacters : DefinitionBase
{
    /// <summary>Seconds until a dead character may come back.</summary>
    public ushort respawnTime = 5;
}

/// <summary>Tells zombies from ordinary characters.</summary>
public class DefinitionCharacterTypeInfo : DefinitionBase
{
    public List<CharacterTypeRow> Data = [];
}

public class CharacterTypeRow
{
    [DefinitionId]
    public string DefinitionID = "";

    public CharacterType Type;
}

public enum CharacterType
{
    Character = 0,
    Zombie = 1,
}
