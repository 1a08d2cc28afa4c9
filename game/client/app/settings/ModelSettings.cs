using Newtonsoft.Json;

namespace Client;

/// <summary>The client's general preferences, stored as JSON under the names of their members.</summary>
public class ModelSettings
{
    public ModelSoundSettings Sound = new();
    public PrefsModelRateUs RateUs = new();
    public PrefsModelAccount Account = new();

    /// <summary>What a player starts with when nothing is stored.</summary>
    public static ModelSettings GetDefault() => new() { Sound = { MusicVolume = { Value = 0.5f } } };
}

public class ModelSoundSettings
{
    public readonly NotifierProperty<float> MusicVolume = new(0.2f);
    public readonly NotifierProperty<float> EffectsVolume = new(0.5f);
}

public class PrefsModelRateUs
{
    /// <summary>How often the player has put off rating the game.</summary>
    public int lateCounter;
    public DateTime lastLaterClick = DateTime.Now;
}

public class PrefsModelAccount
{
    /// <summary>The platform's id of the bound account; empty while none is bound.</summary>
    [JsonProperty("LogginedUserId_")]
    public readonly NotifierProperty<string> LoggedInUserId = new(value: "");
    public readonly NotifierProperty<string> DisplayInfo = new(value: "");
    public readonly NotifierProperty<bool> BindingInProgress = new();

    [JsonProperty("_wasShownAtLeastOnce")]
    public bool WasShownAtLeastOnce;
    public DateTime lastShow = DateTime.Now;

    /// <summary>How often the player has put off binding an account.</summary>
    public int lateCounter;
}
