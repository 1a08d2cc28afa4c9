using Game.Match;

namespace Game.Match
{
    public enum TeamNumber
    {
        /// <summary>No team.</summary>
        Default = 0,
        First = 1,
        Second = 2,
    }

    /// <summary>How two teams stand to each other.</summary>
    public enum UnionType
    {
        Neutral = 0,
        Enemy = 1,
        Union = 2,
    }
}

namespace Game.Utilities
{
    public static partial class Utils
    {
        public static class Match
        {
            /// <summary>Returns the relation of two teams. The default team has no enemies.</summary>
            public static UnionType GetUnionType(TeamNumber team1, TeamNumber team2) =>
                team1 == TeamNumber.Default || team2 == TeamNumber.Default ? UnionType.Neutral
                : team1 == team2 ? UnionType.Union
                : UnionType.Enemy;
        }
    }
}
