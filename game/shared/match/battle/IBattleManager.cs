using Engine;
using EngineCore.NotifierTypes;

namespace Game.Match;

/// <summary>One battle with all its services. Whoever creates it may bind services of his own before it is initialised.</summary>
public interface IBattleManager : IInitializable, IDisposable
{
    /// <summary>Everything after the match is done: the battle can be disposed.</summary>
    NotifierProperty<bool> RoomCompleted { get; }

    Container Container { get; }

    /// <summary>The players may come.</summary>
    void Start();
}
