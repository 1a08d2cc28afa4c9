namespace Tests.Servers;

public static class LocalBalancer
{
    /// <summary>Lets the client of this folder ask a balancer on this machine, whatever address the game is published with.</summary>
    public static void Use(string userFolder, int port) =>
        ConfigHelper.Save(userFolder, nameof(ConfigClient), new ConfigClient { balancerIp = "127.0.0.1", balancerPort = port });
}
