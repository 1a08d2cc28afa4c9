/*
 * Checks how ManagerSettings loads its JSON from the preferences, falls back to defaults, reports
 * errors and writes changes back. Controls and general settings lie under separate keys, so damage
 * to one is tested apart from the other. Start builds and initializes a manager, and the error
 * handler's event counts what went wrong while loading. Restarts are imitated by disposing one
 * manager and starting another on the same preferences, and a second window by a second World on
 * the same folder.
 */
using Core.ErrorHandling;
using Game.Sound;
using Tests.Gui;

namespace Tests.ClientApp;

public sealed class ManagerSettingsTests : IDisposable
{
    /// <summary>
    /// Compared as a whole string, so the order of the fields and the number format count as well.
    /// </summary>
    const string Defaults =
        """{"JoysticType":0,"Orientation":0,"Layout":null,"SensitivityModifier":1.34,"AutoAim":true,"AutoShooting":true,"AutoShootingSingleshotSniper":false}""";

    readonly Desk _desk = new();
    readonly ErrorHandler _errorHandler = new();
    int _errors;

    public ManagerSettingsTests() => _errorHandler.OnErrorProcessStarted += (_, _) => _errors++;

    Preferences Preferences => _desk.World.Host.Preferences;

    public void Dispose() => _desk.Dispose();

    /// <summary>
    /// A JSON null and unknown fields load without an error, while broken text or a null for a
    /// number reports one. In the last case AutoAim is false in the text but true in the result: a
    /// partly readable object is dropped whole.
    /// </summary>
    [Theory]
    [InlineData("", 0)]
    [InlineData("null", 0)]
    [InlineData("""{"Unknown":1,"AutoShooting":true}""", 0)]
    [InlineData("{no", 1)]
    [InlineData("""{"AutoAim":false,"SensitivityModifier":null}""", 1)]
    public void MissingOrUnreadableControlsGiveTheDefaults(string stored, int errors)
    {
        Preferences.Set(ManagerSettings.CONTROL_SETTINGS_KEY, stored);
        var settings = Start();
        // Loading leaves the stored text as it was, even when unreadable; ApplyControlSettings is
        // what replaces it.
        Assert.Equal(stored, Preferences.Get(ManagerSettings.CONTROL_SETTINGS_KEY, ""));
        settings.ApplyControlSettings();
        Assert.Equal(Defaults, Preferences.Get(ManagerSettings.CONTROL_SETTINGS_KEY, ""));
        Assert.Equal(errors, _errors);
    }

    /// <summary>
    /// The fallback depends on what is stored: an object that lacks the music volume gives 0.2,
    /// while broken text gives 0.5 and one error.
    /// </summary>
    [Theory]
    [InlineData("", 0.5f, 0)]
    [InlineData("""{"Sound":{"EffectsVolume":1}}""", 0.2f, 0)]
    [InlineData("""{"Sound":null}""", 0.2f, 0)]
    [InlineData("{no", 0.5f, 1)]
    public void TheLoadedMusicVolumeIsHeardAtOnce(string stored, float volume, int errors)
    {
        Preferences.Set(ManagerSettings.SETTINGS_KEY, stored);
        Start();
        Assert.Equal(volume, SoundManager.Of(_desk.World)!.MusicVolume);
        Assert.Equal(errors, _errors);
    }

    [Fact]
    public void ChoicesComeBackAfterARestartAndTheDesktopDefaultsLeaveThemAlone()
    {
        ManagerSettings.StoreDesktopDefaults(Preferences);
        var first = Start();
        Assert.False(first.ControlSettings.AutoAim.Value || first.ControlSettings.AutoShooting.Value);
        first.ControlSettings.AutoAim.Value = true;
        first.ControlSettings.Layout.Value = new() { Elements = [new() { ID = "jump", PositionX = -3.5f }] };
        first.ApplyControlSettings();
        first.SetEffectsVolume(0.9f);
        // The effects volume was set without an apply call, so it has to be stored by the time
        // Dispose returns.
        first.Dispose();

        // Run again as at a second start: it may fill in missing controls but not overwrite the
        // AutoAim chosen above.
        ManagerSettings.StoreDesktopDefaults(Preferences);
        var second = Start();
        Assert.True(second.ControlSettings.AutoAim.Value);
        Assert.Equal(-3.5f, second.ControlSettings.Layout.Value!.Elements.Single().PositionX);
        Assert.Equal(0.9f, second.Settings.Sound.EffectsVolume.Value);
        Assert.Contains("\"LogginedUserId_\":\"\"", Preferences.Get(ManagerSettings.SETTINGS_KEY, ""));
    }

    [Theory]
    [InlineData(null)]
    [InlineData(0.1f)]
    public void AWindowKeepsWhatOnlyAnotherHasChanged(float? ownMusicVolume)
    {
        var folder = Directory.CreateTempSubdirectory().FullName;
        var file = Path.Combine(folder, "preferences.json");
        // An earlier version stored a setting that is gone, and lacked others.
        File.WriteAllText(file, """{"settings":"{\"Sound\":{\"Gone\":1,\"MusicVolume\":0.5}}"}""");
        var first = Open();
        // Both managers load before either writes, so the first still holds the old effects volume
        // when it is disposed last. It must write just its own changes, or the 0.9 would be lost.
        var second = Open();
        second.SetEffectsVolume(0.9f);
        second.Dispose();
        if (ownMusicVolume is { } volume)
            first.SetMusicVolume(volume);
        first.Dispose();
        // With the time set back to the epoch, a write by the next start would show as a newer
        // time.
        File.SetLastWriteTimeUtc(file, DateTime.UnixEpoch);
        var sound = Open().Settings.Sound;
        Assert.Equal((ownMusicVolume ?? 0.5f, 0.9f), (sound.MusicVolume.Value, sound.EffectsVolume.Value));
        // A start that changes nothing writes nothing, or a read-only folder would bring a warning each time.
        Assert.Equal(DateTime.UnixEpoch, File.GetLastWriteTimeUtc(file));
        Directory.Delete(folder, recursive: true);

        // Every call makes its own World and Host, so the managers share nothing but the file and
        // the sound manager.
        ManagerSettings Open() => Start(new World(new Host { Folders = new(folder, folder) }));
    }

    /// <summary>
    /// The sound manager comes from the desk's world even when another world is passed in.
    /// </summary>
    ManagerSettings Start(World? world = null)
    {
        var settings = new ManagerSettings(world ?? _desk.World, SoundManager.Of(_desk.World)!, _errorHandler);
        settings.Initialize();
        return settings;
    }
}
