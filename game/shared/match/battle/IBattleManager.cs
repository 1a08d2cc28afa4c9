namespace Game.Match;

/// <summary>One battle with all its services. Its creator may bind further services before initialising it.</summary>
public interface IBattleManager : IInitializable, IDisposable
{
    /// <summary>Everything after the match is done: the battle can be disposed.</summary>
    NotifierProperty<bool> RoomCompleted { get; }

    Container Container { get; }

    /// <summary>Starts the match, so that players can join.</summary>
    void Start();
}
