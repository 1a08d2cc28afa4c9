/*
 * Checks how settings files are created, read and rejected. Tests write a file through _game.With
 * under "config/", the folder that _game.Config names, then load it with ConfigHelper or
 * EditorConfigList and compare the values or the exact complaint. Dispose deletes the temporary
 * folder after every test case.
 */
using Core.ErrorHandling;
using MasterServer;

namespace Tests.Shell;

/// <summary>The settings files of the servers, as their operators edit them.</summary>
public sealed class SettingsFileTests : IDisposable
{
    readonly TemporaryGame _game = new();

    public void Dispose() => _game.Dispose();

    ConfigMaster Load() => ConfigHelper.Load<ConfigMaster>(_game.Config, "ConfigMaster");

    [Fact]
    public void AMissingFileIsWrittenToBeEdited()
    {
        // Loading has a side effect here: with no file present it returns the defaults and also
        // writes them out.
        Assert.Equal(6565, Load().port);
        var text = File.ReadAllText($"{_game.Config}/ConfigMaster");

        Assert.StartsWith("{\"checkPeerLogin\":\"relayUser\",", text);
        // Edits the written text itself, so this also shows that the generated file can be read
        // back.
        _game.With("config/ConfigMaster", text.Replace("6565", "7000"));
        Assert.Equal(7000, Load().port);
    }

    [Fact]
    public void WhatAFileDoesNotSayKeepsItsDefault()
    {
        // The unknown key is ignored without a complaint, and dbPort, which the text leaves out,
        // stays 5432.
        _game.With("config/ConfigMaster", """{ "dbName": "test", "unheardOf": 1 }""");
        var config = Load();

        Assert.Equal(("test", 5432), (config.dbName, config.dbPort));
    }

    /// <summary>
    /// The cases cover a number out of range, a wrong type, a null, a root that is no object, and
    /// text left over after a complete object.
    /// </summary>
    [Theory]
    [InlineData("""{ "port": 70000 }""", "port must be a whole number from 1 to 65535, but is 70000.")]
    [InlineData("""{ "port": "web" }""", "port must be a whole number from 1 to 65535, but is \"web\".")]
    [InlineData("""{ "dbPassword": null }""", "dbPassword must be text, but is null.")]
    [InlineData("[]", "The file must be an object, but is [].")]
    [InlineData("null", "The file must be an object, but is null.")]
    [InlineData("""{ "port": 1 } }""", "Additional text encountered after finished reading JSON content: }.")]
    public void AWrongValueIsToldInOneLineAndTheFileIsLeftAlone(string text, string complaint)
    {
        _game.With("config/ConfigMaster", text);

        Assert.Equal(
            $"{_game.Config}/ConfigMaster:1: {complaint} Correct the file, or delete it to get the defaults.",
            Assert.Throws<SetupException>(Load).Message
        );
        // A rejected file must not be overwritten with defaults, or the operator would lose the
        // text to be corrected.
        Assert.Equal(text, File.ReadAllText($"{_game.Config}/ConfigMaster"));
    }

    [Theory]
    [InlineData("192.0.2.4", true)]
    [InlineData("", false)]
    [InlineData("1", false)]
    [InlineData("0.0.0.0", false)]
    [InlineData("::", false)]
    [InlineData("play.example.com", false)]
    public void AnAddressForOtherMachinesMustBeOneThatTheyCanConnectTo(string address, bool isAllowed)
    {
        // With two dollar signs, single braces are plain JSON and the doubled ones insert the
        // address.
        _game.With("config/ConfigPeer", $$"""{ "thisMachineIp": "{{address}}" }""");
        // Record.Exception returns null when nothing is thrown, which matches the null expected
        // for an allowed address.
        var failure = Record.Exception(() => ConfigHelper.Load<ConfigPeer>(_game.Config, "ConfigPeer"));

        Assert.Equal(
            isAllowed
                ? null
                : $"{_game.Config}/ConfigPeer:1: thisMachineIp must be an IPv4 address such as 192.0.2.1, but is \"{address}\". "
                    + "Correct the file, or delete it to get the defaults.",
            failure?.Message
        );
    }

    [Theory]
    [InlineData("device")]
    [InlineData("EditorConfigLis")]
    public void AFileThatTheFirstStartCannotWriteIsNamedWithWhatToDo(string name)
    {
        var folders = new Engine.Folders(_game.Config, _game.Config);
        // A folder that already has the file's name makes writing the file fail, whatever rights
        // the test runs with.
        var file = Directory.CreateDirectory(Path.Combine(folders.User, name)).FullName;

        var complaint = Assert.Throws<SetupException>(() => EditorConfigList.LoadOfPlayer(folders)).Message;

        Assert.StartsWith($"The settings file {file} can't be used. Check the free disk space", complaint);
    }

    [Fact]
    public void OldAccountsKeepTheDigestsOfTheirPasswords()
    {
        Assert.Equal("5F9706BFAF87B74CDA08AE7B830DC6D0", UtilsApp.CreateMD5("password"));
        // Letters outside ASCII are digested as question marks, so two Cyrillic letters equal
        // "??". Another encoding would change these digests, and stored ones would no longer
        // match.
        Assert.Equal(UtilsApp.CreateMD5("??"), UtilsApp.CreateMD5("да"));
    }
}
