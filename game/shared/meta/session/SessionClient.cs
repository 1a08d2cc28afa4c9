namespace ApplicationSystems.SessionModels;

/// <summary>The key of the master session that a client or game server holds; empty before the first login.</summary>
public class SessionClient : ISession
{
    public string SessionKey { get; set; } = "";
}
