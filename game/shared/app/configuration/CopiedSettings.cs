using System.Security.Cryptography;
using System.Text;

namespace App;

/// <summary>
/// Settings that come with the game, and of which a role keeps a copy for operators to edit. A new release replaces a copy that nobody
/// has edited. To tell, the hash of the copy as it was written lies beside it.
/// </summary>
public static class CopiedSettings
{
    /// <param name="shipped">The settings of this release.</param>
    /// <param name="earlierCopies">The hashes of copies that were written before there was one beside them.</param>
    public static T Load<T>(string file, T shipped, string[] earlierCopies)
        where T : class
    {
        var hashFile = $"{file}.sha256";
        var shippedHash = HashOf(ConfigHelper.Encode(shipped));
        bool isEdited;
        T settings;
        try
        {
            var hash = File.Exists(file) ? HashOf(File.ReadAllBytes(file)) : shippedHash;
            var writtenHash = File.Exists(hashFile) ? File.ReadAllText(hashFile) : null;
            isEdited = hash != shippedHash && hash != writtenHash && !earlierCopies.Contains(hash);
            if (!isEdited && hash != shippedHash)
                ConfigHelper.Save(file, shipped);
            settings = ConfigHelper.Load(file, () => shipped);
            if (!isEdited && writtenHash != shippedHash)
                StoredFile.Write(hashFile, Encoding.ASCII.GetBytes(shippedHash));
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            throw ConfigHelper.Unusable(file, error);
        }
        if (isEdited)
            EngineLogger.LogInfo($"{file} has been edited and stays as it is. Delete it to get the settings of this release.");
        return settings;
    }

    static string HashOf(byte[] content) => Convert.ToHexStringLower(SHA256.HashData(content));
}
