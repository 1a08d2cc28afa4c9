/*
 * Asks the master for one bundle by name; reader and writer must handle the same single string.
 */
namespace App;

public class MessageBundleRequest : SMessageBase
{
    public string BundleName = "";

    public override void Deserialize(SNetworkReader reader) => BundleName = reader.ReadString();

    public override void Serialize(SNetworkWriter writer) => writer.Write(BundleName);
}
