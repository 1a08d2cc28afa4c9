using Newtonsoft.Json.Linq;

namespace MasterServer;

/// <summary>Changes a stored player state from the version before its own to its own.</summary>
public interface IMigrationStep
{
    int Version { get; }

    void Migrate(JObject state);
}

/// <summary>Brings a stored player state up to the current version before it is read.</summary>
public sealed class ManagerPlayerStateMigration
{
    const string VersionKey = "version";

    /// <summary>In the order of their versions.</summary>
    readonly IMigrationStep[] _steps = [new Step1AddSlotsForConsumables()];

    /// <summary>A state without a version has version 0.</summary>
    public static int GetStateVersion(JObject state) => (int)(state[VersionKey] ??= "0");

    public static void SetStateVersion(JObject state, int version) => state[VersionKey] = version;

    public void Migrate(JObject state)
    {
        var version = GetStateVersion(state);
        foreach (var step in _steps.Where(step => step.Version > version))
        {
            try
            {
                step.Migrate(state);
            }
            catch (Exception exception)
            {
                throw new ArgumentException($"Can't migrate step for version :{step.Version}", exception);
            }
            SetStateVersion(state, step.Version);
        }
    }
}
