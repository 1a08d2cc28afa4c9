using Game.Sound;
using Newtonsoft.Json;

namespace Client;

/// <summary>Keeps the player's preferences between runs and passes the volumes on to the sound manager.</summary>
public class ManagerSettings(World world, SoundManager soundManager, IErrorHandler errorHandler)
    : IInitializable,
        IDisposable,
        IApplicationReloader
{
    public const string SETTINGS_KEY = "settings";
    public const string CONTROL_SETTINGS_KEY = "controlSettings";

    readonly Preferences _preferences = world.Host.Preferences;
    readonly SubscribeAggregator _subscribeAggregator = new();

    public GameEvent<GameEventArgs> IntentReloadApplication { get; } = new();
    public ModelSettings Settings { get; set; } = ModelSettings.GetDefault();
    public ModelControlSettings ControlSettings { get; set; } = new();

    /// <summary>The built-in defaults suit a touch screen. A player with a mouse aims and fires by himself until he chooses otherwise.</summary>
    public static void StoreDesktopDefaults(Preferences preferences)
    {
        if (preferences.Get(CONTROL_SETTINGS_KEY, "").Length > 0)
            return;
        var settings = new ModelControlSettings { AutoAim = { Value = false }, AutoShooting = { Value = false } };
        preferences.Set(CONTROL_SETTINGS_KEY, JsonConvert.SerializeObject(settings));
    }

    public void Initialize()
    {
        // A stored null would replace one of the sections that everybody reads without a check.
        Settings = Load<ModelSettings>(SETTINGS_KEY, NullValueHandling.Ignore) ?? ModelSettings.GetDefault();
        // Stored at once, or this window would write the defaults over another's choices when it closes.
        ApplySettings();
        ControlSettings = Load<ModelControlSettings>(CONTROL_SETTINGS_KEY, NullValueHandling.Include) ?? new();
        _subscribeAggregator.Follow(Settings.Sound.MusicVolume, volume => soundManager.MusicVolume = volume);
        _subscribeAggregator.Follow(Settings.Sound.EffectsVolume, volume => soundManager.SoundFXVolume = volume);
    }

    public void Dispose()
    {
        _subscribeAggregator.Unsubscribe();
        ApplySettings();
    }

    public void ApplySettings() => _preferences.Set(SETTINGS_KEY, JsonConvert.SerializeObject(Settings));

    public void ApplyControlSettings() => _preferences.Set(CONTROL_SETTINGS_KEY, JsonConvert.SerializeObject(ControlSettings));

    /// <summary>Takes effect at the next start.</summary>
    public void SetDefaultControlSettings() => _preferences.Set(CONTROL_SETTINGS_KEY, "");

    public void SetMusicVolume(float value) => Settings.Sound.MusicVolume.Value = value;

    public void SetEffectsVolume(float value) => Settings.Sound.EffectsVolume.Value = value;

    T? Load<T>(string key, NullValueHandling nulls)
        where T : class
    {
        try
        {
            return JsonConvert.DeserializeObject<T>(_preferences.Get(key, ""), new JsonSerializerSettings { NullValueHandling = nulls });
        }
        catch (Exception exception)
        {
            errorHandler.Process(exception);
            return null;
        }
    }
}
