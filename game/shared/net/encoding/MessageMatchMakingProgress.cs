/*
 * Carries seconds as one byte, so 0 to 255; the parameterless constructor lets ReadMessage create
 * the message before Deserialize fills it.
 */
namespace App.Network;

public class MessageMatchMakingProgress : SMessageBase
{
    public byte Seconds;

    public MessageMatchMakingProgress() { }

    public MessageMatchMakingProgress(byte seconds) => Seconds = seconds;

    public override void Deserialize(SNetworkReader reader) => Seconds = reader.ReadByte();

    public override void Serialize(SNetworkWriter writer) => writer.Write(Seconds);
}
