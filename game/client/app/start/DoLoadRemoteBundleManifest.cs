/*
 * Requests the manifest with an empty message and passes the answer's bytes to ReceiveManifest.
 * That extension method also serves the built-in manifest, so both sources are decoded and stored
 * in the same way.
 */
using App.Network;
using Core.Serialization;

namespace Client;

/// <summary>Takes the bundle manifest from the master instead of the built-in resources.</summary>
public class DoLoadRemoteBundleManifest(INetClient client, World world, IAssetsStorage assetsStorage, ISerializer serializer)
    : MasterRequestTask<MessageBytes>(client, world, NetMasterNetworkMessageTypes.BundleManifestRequest)
{
    protected override double TimeoutSeconds => 5;

    protected override SMessageBase CreateRequest() => new EmptyMessage();

    protected override void HandleAnswer(MessageBytes answer) => assetsStorage.ReceiveManifest(serializer, answer.value);
}

static class BundleManifests
{
    /// <summary>
    /// Decoding comes before storing: if the JSON yields null, the exception leaves the storage's
    /// manifest as it was.
    /// </summary>
    public static void ReceiveManifest(this IAssetsStorage storage, ISerializer serializer, byte[] json)
    {
        storage.SetRemoteManifest(
            serializer.Deserialize<BundlesManifest>(json) ?? throw new ArgumentException("The bundle manifest is empty.")
        );
        LoggerApplication.LogDebug("Receive bundle manifest");
    }
}
