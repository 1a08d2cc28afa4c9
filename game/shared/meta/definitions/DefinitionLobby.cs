namespace ApplicationSystems;

public class DefinitionLobby : DefinitionComponented
{
    public const string Id = "DefinitionLobby";

    /// <summary>The items whose amounts the top bar shows, from left to right.</summary>
    public List<string> topBarItems = [];

    public string screenName = "";
    public string btnBattle = "";
    public string btnShop = "";
}
