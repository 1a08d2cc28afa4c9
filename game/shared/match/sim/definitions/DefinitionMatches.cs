using Game.Definitions;

namespace Game.Match;

/// <summary>The rules of a fight of two teams.</summary>
public class DefinitionMatchTeamFight : DefinitionBase
{
    public ushort matchTimeSeconds = 50;

    /// <summary>What a team begins with.</summary>
    public ushort teamHealthPoints = 50;

    /// <summary>Seconds of the last chance.</summary>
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
