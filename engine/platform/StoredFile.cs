namespace Engine;

/// <summary>Writes files atomically, through a temporary file and a rename.</summary>
public static class StoredFile
{
    /// <summary>Replaces a file in one go; makes its folder if need be.</summary>
    /// <param name="isSecret">Only the owner may read the file. On Windows it has the access rights of its folder.</param>
    public static void Write(string path, ReadOnlySpan<byte> content, bool isSecret = false)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        var passing = $"{path}.{Guid.NewGuid():N}.new";
        try
        {
            var options = new FileStreamOptions { Mode = FileMode.CreateNew, Access = FileAccess.Write };
            if (isSecret && !OperatingSystem.IsWindows())
                options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
            using (var file = new FileStream(passing, options))
                file.Write(content);
            Replace(path, passing);
        }
        catch
        {
            File.Delete(passing);
            throw;
        }
    }

    /// <summary>Windows refuses to replace a file while another program, such as a virus scanner, reads it.</summary>
    static void Replace(string path, string passing)
    {
        for (var triesLeft = OperatingSystem.IsWindows() ? 9 : 0; ; triesLeft--)
            try
            {
                File.Move(passing, path, overwrite: true);
                return;
            }
            catch (Exception error) when (triesLeft > 0 && error is IOException or UnauthorizedAccessException)
            {
                Thread.Sleep(20);
            }
    }
}
