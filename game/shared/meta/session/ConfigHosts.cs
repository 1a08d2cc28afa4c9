using System.ComponentModel.DataAnnotations;

namespace ApplicationSystems;

public enum DeviceType
{
    android = 0,
    iPhone = 1,
}

/// <summary>The balancer's host list: the master for each client version, and where to get a new client.</summary>
public class ConfigHosts
{
    public List<AppLocation> updateLinks = [];
    public List<HostInfo> hosts = [];

    public class AppLocation
    {
        public DeviceType devices;
        public string url = "";
    }

    public class HostInfo(int version, string ip, int port)
    {
        public int version = version;

        [MachineAddress]
        public string ip = ip;

        [Range(1, 65535)]
        public int port = port;

        public HostInfo()
            : this(0, "", 0) { }
    }
}
