/*
 * Carries one string as the arguments of a command; the string is the whole message, so Serialize
 * and Deserialize must keep matching each other.
 */
using App.Network;

namespace Game.Core.Shared;

public class SharedArgsSimpleString : SharedArgsMessage
{
    public string value = "";

    public SharedArgsSimpleString() { }

    public SharedArgsSimpleString(string value) => this.value = value;

    public override void Deserialize(SNetworkReader reader) => value = reader.ReadString();

    public override void Serialize(SNetworkWriter writer) => writer.Write(value);

    public override string ToString() => "string:" + value;
}
