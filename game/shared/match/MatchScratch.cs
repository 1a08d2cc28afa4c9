namespace Game.Match;

/// <summary>Scratch lists of match types, one set per thread. Clear a list before use, and do not keep it beyond the call.</summary>
public static class MatchScratch
{
    [field: ThreadStatic]
    public static List<TeamNumber> CachedTeamsList1 => field ??= [];

    [field: ThreadStatic]
    public static List<ModelCharacter> CachedModelsCharactersList1 => field ??= [];

    [field: ThreadStatic]
    public static List<ModelCharacter> CachedModelsCharactersList2 => field ??= [];

    [field: ThreadStatic]
    public static List<CharacterHitType> CachedCharacterHitTypeList1 => field ??= [];

    [field: ThreadStatic]
    public static List<CharacterHitType> CachedCharacterHitTypeList2 => field ??= [];
}
