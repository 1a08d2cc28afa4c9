using System.Text;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Game.Match;

/// <summary>The body of a console message: a JSON object whose "$type" names one of a fixed list of commands.</summary>
public static class ConsoleCommandFormat
{
    const string TypeMember = "$type";
    const string Prefix = "Game.Match.";

    static readonly Type[] _commands =
    [
        typeof(CmdTakeDamageAllCharacters),
        typeof(CmdSetWeaponAmmo),
        typeof(CmdKillCharacter),
        typeof(CmdTeamChangeHpCapturePoint),
        typeof(CmdTeamChangeHpTeamFight),
        typeof(CmdFillBots),
        typeof(CmdCreateCharacter),
        typeof(CmdCreateBot),
    ];

    public static string NameOf(Type command) => Prefix + command.Name;

    public static byte[] Write(CmdConsoleBattleBase command)
    {
        var json = JObject.FromObject(command);
        json.AddFirst(new JProperty(TypeMember, NameOf(command.GetType())));
        return Encoding.UTF8.GetBytes(json.ToString(Formatting.None));
    }

    /// <summary>Null if the body names no command. No other type that it names is ever built.</summary>
    /// <exception cref="JsonException">The body is not a JSON object, or an argument does not fit its field.</exception>
    public static CmdConsoleBattleBase? Read(byte[] body)
    {
        var json = JObject.Parse(Encoding.UTF8.GetString(body));
        // A serializer writes the assembly's name after the class's.
        var name = ((json[TypeMember] as JValue)?.Value as string)?.Split(',')[0];
        return Array.Find(_commands, command => NameOf(command) == name) is { } type ? (CmdConsoleBattleBase?)json.ToObject(type) : null;
    }
}
