/*
 * Reads the built-in bundle manifest as text and hands it to the asset storage within a single
 * step.
 */
using Client.Views;
using Core.Serialization;
using EngineCore.TaskSystem;

namespace Client;

public class DoLoadAssetBundleManifestFromResources(IAssetsStorage assetsStorage, ISerializer serializer, World world) : BaseTask
{
    const string Path = "bundlesManifest";

    protected override IEnumerator Execute()
    {
        var text = world.Resources.Require<string>(Path);
        LoggerApplication.LogDebug(text);
        // ReceiveManifest takes bytes, the form in which the master sends a manifest, so the text
        // is encoded first.
        assetsStorage.ReceiveManifest(serializer, System.Text.Encoding.UTF8.GetBytes(text));
        yield break;
    }
}
