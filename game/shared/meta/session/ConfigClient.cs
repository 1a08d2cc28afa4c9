namespace ApplicationSystems;

/// <summary>The settings file in the player's folder that says where the game's servers are.</summary>
public class ConfigClient
{
    public string balancerIp = "127.0.0.1";

    [System.ComponentModel.DataAnnotations.Range(1, 65535)]
    public int balancerPort = 6562;

    public static ConfigClient Load(string userFolder) => ConfigHelper.Load<ConfigClient>(userFolder, nameof(ConfigClient));
}
