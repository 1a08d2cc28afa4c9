namespace Launcher;

/// <summary>Says that one process has something for itself, as long as it keeps the returned stream open.</summary>
static class FileLock
{
    /// <summary>Null if another process has the lock.</summary>
    public static FileStream? TryTake(string path)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        try
        {
            return new(path, FileMode.OpenOrCreate, FileAccess.Write, FileShare.None);
        }
        catch (IOException) when (File.Exists(path))
        {
            return null;
        }
    }
}
