using System.Security.Cryptography;
using System.Text;
using Core.ErrorHandling;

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
        string? hash;
        string? writtenHash;
        try
        {
            hash = File.Exists(file) ? HashOf(File.ReadAllBytes(file)) : null;
            writtenHash = File.Exists(hashFile) ? File.ReadAllText(hashFile) : null;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            throw ConfigHelper.Unusable(file, error);
        }
        if (hash is not null && hash != shippedHash && hash != writtenHash && !earlierCopies.Contains(hash))
        {
            EngineLogger.LogInfo($"{file} has been edited and stays as it is. Delete it to get the settings of this release.");
            return ConfigHelper.Load(file, () => shipped);
        }
        try
        {
            if (hash != shippedHash)
                ConfigHelper.Save(file, shipped);
            if (writtenHash != shippedHash)
                StoredFile.Write(hashFile, Encoding.ASCII.GetBytes(shippedHash));
        }
        catch (Exception error) when (error is SetupException or IOException or UnauthorizedAccessException)
        {
            // Some operators keep this folder read-only.
            EngineLogger.LogWarning(
                $"The settings of this release are used, but {(hash == shippedHash ? hashFile : file)} could not be written. "
                    + $"A later release may take {file} for an edited copy and keep it. {error.GetBaseException().Message}"
            );
        }
        return shipped;
    }

    static string HashOf(byte[] content) => Convert.ToHexStringLower(SHA256.HashData(content));
}
