namespace ApplicationSystems;

public interface ISessionMessage
{
    string SessionKey { get; set; }
}
