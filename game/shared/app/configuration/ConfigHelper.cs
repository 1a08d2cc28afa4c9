using System.Text;
using Core.ErrorHandling;
using Newtonsoft.Json;

namespace App;

/// <summary>The settings files of the servers. One that is missing is written with every setting at its default, for people to edit.</summary>
public static class ConfigHelper
{
    public static T Load<T>(string path, string configName)
        where T : class, new() => Load<T>($"{path}/{configName}");

    /// <summary>What the file doesn't mention keeps its default. A wrong value fails, and the message says all that is wrong.</summary>
    public static T Load<T>(string file)
        where T : class, new() => Load(file, () => new T());

    /// <summary>As <see cref="Load{T}(string)"/>, but a missing file is written with the given content.</summary>
    public static T Load<T>(string file, Func<T> createDefault)
        where T : class
    {
        string text;
        try
        {
            if (!File.Exists(file))
            {
                EngineLogger.LogWarning($"_config type: {typeof(T).FullName} not found at:{file}. Create default");
                Write(file, createDefault());
            }
            text = File.ReadAllText(file);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            throw Unusable(file, error);
        }
        EngineLogger.LogInfo($"_config {typeof(T).FullName} is loaded.");

        var reader = new DataReader();
        var config = reader.Read<T>(file, text);
        reader.UnknownMembers.ForEach(EngineLogger.LogWarning);
        if (config is null || reader.Problems.Count > 0)
            throw new SetupException($"{string.Join('\n', reader.Problems)} Correct the file, or delete it to get the defaults.");
        EngineLogger.LogInfo("config parse done");
        return config;
    }

    public static void Save(string path, string configName, object config) => Save($"{path}/{configName}", config);

    public static void Save(string file, object config)
    {
        try
        {
            Write(file, config);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            throw Unusable(file, error);
        }
        EngineLogger.LogInfo($"_config {config.GetType().FullName} is saved to: {file}");
    }

    /// <summary>The error for a file that can't be read or written.</summary>
    internal static SetupException Unusable(string file, Exception error) =>
        new($"The settings file {file} can't be used. Check the free disk space and its access rights. {error.Message}", error);

    internal static byte[] Encode(object config) => Encoding.UTF8.GetBytes(JsonConvert.SerializeObject(config));

    /// <summary>Settings files hold passwords and logins.</summary>
    static void Write(string file, object config) => StoredFile.Write(file, Encode(config), isSecret: true);
}
