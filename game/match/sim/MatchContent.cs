using Engine;

namespace Game.Match;

/// <summary>What a battle is built of and no file can say.</summary>
public static class MatchContent
{
    public static void Register(Library library)
    {
        library.AddLevels("levels");
        SoldierBody.Register(library);
    }
}
