namespace App;

/// <summary>The sign-in profiles of the player on this machine.</summary>
public class EditorConfigList
{
    const string _configName = "EditorConfigLis";

    public List<EditorConfig> configs = [];

    /// <summary>The id of the profile in use.</summary>
    public long current;

    /// <summary>Loads the profiles. The first start creates one whose account is derived from the device id.</summary>
    public static EditorConfigList LoadOfPlayer(Folders folders)
    {
        var list = Load(folders.User);
        if (list.configs.Count == 0)
        {
            var profile = new EditorConfig { primaryLogin = ReadDeviceId(folders) };
            list.configs.Add(profile);
            list.current = profile.id;
            list.Save(folders.User);
        }
        return list;
    }

    public static EditorConfigList Load(string path) => ConfigHelper.Load<EditorConfigList>(path, _configName);

    public void Save(string path) => ConfigHelper.Save(path, _configName, this);

    public EditorConfig GetCurrentConfig() =>
        configs.Find(config => config.id == current) ?? throw new ArgumentException("Config is not setup. Use Tools->webSettings");

    static string ReadDeviceId(Folders folders)
    {
        try
        {
            return Device.Id(folders);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            throw ConfigHelper.Unusable(Device.IdFile(folders), error);
        }
    }
}
