namespace ApplicationSystems;

public interface ISession
{
    string SessionKey { get; set; }
}

/// <summary>Lets a developer drop the link to the master by hand, to try session recovery.</summary>
public interface IDeveloperDisconnect
{
    IGameEvent<GameEventArgs> IntentDisconnectClick { get; }
}
