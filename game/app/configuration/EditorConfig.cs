using ApplicationSystems;
using Game.Utilities;
using MasterServer;
using Newtonsoft.Json;

namespace App;

/// <summary>With which account and servers a player on a desktop signs in.</summary>
public class EditorConfig
{
    [JsonProperty("peerlocalIp")]
    public string peerLocalIp = "127.0.0.1";
    public string clientLogin = "test";
    public string userDisplay = "userDisplay";
    public string primaryLogin = "primaryLogin";
    public string masterIp = "localhost";
    public int masterPort = 6565;
    public Regions region;
    public ConfigDataBase? dbConfig;
    public string name = "name" + UIN.NewUin();
    public long id = (int)UIN.NewUin();
}

/// <summary>The sign-in profiles of the player on this machine.</summary>
public class EditorConfigList
{
    const string _configName = "EditorConfigLis";

    public List<EditorConfig> configs = [];

    /// <summary>The id of the profile in use.</summary>
    public long current;

    public static EditorConfigList Load(string path) => ConfigHelper.Load<EditorConfigList>(path, _configName);

    public void Save(string path) => ConfigHelper.Save(path, _configName, this);

    public EditorConfig GetCurrentConfig() =>
        configs.Find(config => config.id == current) ?? throw new ArgumentException("Config is not setup. Use Tools->webSettings");
}
