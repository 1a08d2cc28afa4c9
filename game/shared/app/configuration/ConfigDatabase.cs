/*
 * Holds the address, database name and login of a database connection.
 */
namespace MasterServer;

public class ConfigDatabase
{
    public string dbIp = "";
    public int dbPort;
    public string dataBase = "";
    public string dbLogin = "";
    public string dbPassword = "";
}
