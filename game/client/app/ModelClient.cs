namespace Client;

public class ModelAuthentication
{
    public string Login { get; set; } = "";
    public string Md5Password { get; set; } = "";
}

public interface IModelAuthentication
{
    ModelAuthentication Authentication { get; }
}

/// <summary>Where the client's master is, and as whom the client logs in there.</summary>
public class ModelClient : MasterConnectionInfo, IModelAuthentication
{
    public ModelAuthentication Authentication { get; } = new();
}
