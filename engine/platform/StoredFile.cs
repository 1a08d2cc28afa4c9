namespace Engine;

/// <summary>Writes files atomically, through a temporary file and a rename.</summary>
public static class StoredFile
{
    /// <summary>Replaces a file in one go; makes its folder if need be.</summary>
    public static void Write(string path, ReadOnlySpan<byte> content)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        var passing = $"{path}.{Guid.NewGuid():N}.new";
        try
        {
            File.WriteAllBytes(passing, content);
            File.Move(passing, path, overwrite: true);
        }
        catch
        {
            File.Delete(passing);
            throw;
        }
    }
}
