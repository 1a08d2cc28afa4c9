/*
 * Holds one profile as public fields that ConfigHelper writes and reads as JSON, with the initial
 * values standing in for whatever the file omits.
 */
using System.ComponentModel.DataAnnotations;
using Game.Utilities;
using MasterServer;
using Newtonsoft.Json;

namespace App;

/// <summary>A desktop sign-in profile: the account and the servers to use.</summary>
public class EditorConfig
{
    [JsonProperty("peerlocalIp")]
    public string peerLocalIp = "127.0.0.1";
    public string clientLogin = "test";
    public string userDisplay = "userDisplay";
    public string primaryLogin = "primaryLogin";
    public string masterIp = "localhost";

    /// <summary>
    /// DataContracts applies this when a file is read, so 0 or 70000 is reported as a problem.
    /// </summary>
    [Range(1, 65535)]
    public int masterPort = 6565;
    public Regions region;
    public ConfigDatabase? dbConfig;
    public string name = "name" + UIN.NewUin();
    public long id = (int)UIN.NewUin();
}
