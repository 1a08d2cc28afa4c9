namespace Game.Match;

/// <summary>Makes the level ready for the server's simulation.</summary>
public interface IServerMapInitializer;
