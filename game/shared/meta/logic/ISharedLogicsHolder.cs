using System.Diagnostics.CodeAnalysis;

namespace Game.Core.Shared;

public enum ContextType : byte
{
    None = 0,
    Test = 1,

    /// <summary>A game server, as the master knows it.</summary>
    Peer = 3,

    PlayerState = 4,
    PlayerStatistic = 5,
}

/// <summary>Gives the commands of each context.</summary>
public interface ISharedLogicsHolder : IContextHolder
{
    /// <summary>Without a master it may give commands that do nothing, and false.</summary>
    bool GetSharedLogic(ContextType type, out IManagerSharedLogic? logic);

    /// <summary>False too if the commands are behind another class.</summary>
    bool GetSharedLogic<T>(ContextType type, [MaybeNullWhen(false)] out T logic)
        where T : class, IManagerSharedLogic;

    /// <summary>Fails if there is one already, unless forced.</summary>
    void SetSharedLogic(ContextType type, IManagerSharedLogic logic, bool force);

    List<IManagerSharedLogic> GetAll();
}
