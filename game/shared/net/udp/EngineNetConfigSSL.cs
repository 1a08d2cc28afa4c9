namespace Game.Battle.Net;

/// <summary>Where a game server's certificate lies.</summary>
public class EngineNetConfigSSL
{
    public bool setupCa;
    public string SSLCAFilePath = "server.crt";
    public string SSLCertFilePath = "server.crt";
    public string SSLPrivateKeyFilePath = "server.key";
}
