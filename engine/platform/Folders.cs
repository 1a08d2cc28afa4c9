namespace Engine;

/// <summary>Where a program keeps its things.</summary>
public sealed class Folders(string data, string user)
{
    /// <summary>The data folder. Configuration, logs and bundles lie beside it.</summary>
    public string Data { get; } = Path.GetFullPath(data);

    /// <summary>What belongs to this player on this machine: preferences, device id, stored bundles, caches.</summary>
    public string User { get; } = Path.GetFullPath(user);

    /// <summary>A folder beside the data folder.</summary>
    public string Beside(string name) => Path.Combine(Path.GetDirectoryName(Data) ?? Data, name);

    /// <summary>The player's folder for a program; the environment variable, if set, names another one.</summary>
    public static string UserFolder(string program, string variable) =>
        Environment.GetEnvironmentVariable(variable) is { Length: > 0 } moved
            ? moved
            : Path.Combine(
                Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.Create),
                program
            );
}
