/*
 * Tests the console commands that a client can send to a running battle: who may send them, which
 * bodies are dropped and what the valid ones do. Begin has to come first in each test, since it
 * sets the battle, the player and the client that Send, Run and Dispose use. Send passes a command
 * or raw bytes over the client's connection and lets 0.2 seconds of play go by, so its effect can
 * be checked on the server at once.
 */
using System.Text;
using Core.Logging;
using MasterServer;
using NotEngineApplication.Network.UDP;
using Tests.Simulation;

namespace Tests.MatchFlow;

public sealed class BattleConsoleTests : IDisposable
{
    /// <summary>
    /// The broken bodies are made from this text by Replace, so a change to its namespace, its type
    /// name or the ending :1 would turn some of them into valid commands.
    /// </summary>
    const string Kill = """{"$type":"Game.Match.CmdKillCharacter","PlayerID":1}""";

    readonly DirectoryInfo _folder = Directory.CreateTempSubdirectory();
    ServerBattle _battle = null!;
    UDPNetworkClient _client = null!;
    ControllerCharacter _player = null!;

    public void Dispose()
    {
        _folder.Delete(recursive: true);
        _battle.Dispose();
    }

    [Theory]
    [InlineData(null, false, false)]
    [InlineData("10.1.2.3", false, false)]
    [InlineData("127.0.0.1", false, true)]
    [InlineData(null, true, true)]
    public void OnlyListedAddressesAndTheHostsOwnClientAreAdmitted(string? address, bool isHost, bool isAdmitted)
    {
        Begin(address: address, isHost: isHost);

        Send(Encoding.UTF8.GetBytes(Kill));

        Assert.Equal(isAdmitted, !_player.Model.IsAlive);
        // A refused sender has also lost its connection by the end of these 32 seconds, while an
        // admitted one keeps it.
        Run(32);
        Assert.Equal(isAdmitted, _battle.Server.Connections.Count == 1);
    }

    [Fact]
    public void AnythingButACommandIsDroppedWithoutFloodingTheLog()
    {
        Begin();
        using var log = new OwnLog((tag, level) => tag == nameof(LoggerConsole) && level == LogLevel.Warning);
        string[] bodies =
        [
            "",
            "null",
            "[1]",
            "{",
            "{}",
            """{"$type":{}}""",
            Kill.Replace("Game.Match.", ""),
            Kill.Replace("CmdKillCharacter", "CmdConsoleBattleBase"),
            Kill.Replace("CmdKillCharacter", "GameInfo"),
            Kill.Replace(":1", ":99999999999"),
            Kill.Replace(":1", """:{"$type":"System.Object"}"""),
        ];
        foreach (var body in bodies)
            Send(Encoding.UTF8.GetBytes(body));
        // Eleven bad bodies have been sent by now: the first is logged, and the ten after it are
        // what the second record sums up as 10 more.
        Run(5);
        // This message ends before its length field is complete.
        _client.SendMessageToServerByChannel(NetMsgType.ConsoleCommand, new MessageNetworkUShort(), Channels.Reliable);
        Run(0.2);

        Assert.Equal(_player.Definition.health, _player.Model.Health);
        Assert.Equal(2, log.Messages.Count);
        Assert.Contains("10 more", log.Messages[1]);
    }

    [Fact]
    public void TheTypeMayNameItsAssembly()
    {
        Begin();
        Send(Encoding.UTF8.GetBytes(Kill.Replace("CmdKillCharacter", "CmdKillCharacter, Game.Shared")));
        Assert.False(_player.Model.IsAlive);
    }

    [Fact]
    public void CharactersAreHurtRearmedAndKilled()
    {
        Begin();
        var enemy = _battle.AddPlayer(2, TeamNumber.Second);

        Send(new CmdTakeDamageAllCharacters { Damage = 30 });
        // What arrives is the low 16 bits of the count: 65543 - 65536 = 7.
        Send(new CmdSetWeaponAmmo { PlayerID = 1, BulletsCount = 65536 + 7 });
        // No player has this id, so the command must pass without any effect.
        Send(new CmdKillCharacter { PlayerID = 99 });
        var left = _player.Definition.health - 30;
        var weapon = _player.CurrentActiveWeapon!.Model;
        Assert.Equal((left, left, 7), (_player.Model.Health, enemy.Model.Health, weapon.Bullets.Value));

        // An emptied weapon reloads by itself.
        Send(new CmdSetWeaponAmmo { PlayerID = 1 });
        Assert.Equal(WeaponState.Reload, weapon.State.Value);

        // With KillAnyEnemy the kill is credited to a character of the other team, here the one
        // enemy.
        Send(new CmdKillCharacter { PlayerID = 1, KillAnyEnemy = true });
        Assert.False(_player.Model.IsAlive);
        Assert.Equal(1, _battle.Get<ManagerGameStatistic>().GetCharacterFrags(enemy.ID));
    }

    [Theory]
    [InlineData(Constants.Matches.TEAM_FIGHT)]
    [InlineData(Constants.Matches.CAPTURE_POINT)]
    public void SettingATeamToZeroEndsTheMatchAndTheOtherModesCommandFails(string mode)
    {
        Begin(mode);

        // The new health is left out and so counts as zero. Both commands go out in both modes:
        // one fits the mode and ends the match, the other fails and leaves the single error
        // checked below.
        Send(new CmdTeamChangeHpTeamFight { Team = TeamNumber.First });
        Send(new CmdTeamChangeHpCapturePoint { Team = TeamNumber.First });
        // A team without lives still has the time for its comeback.
        Run(60);

        var result = _battle.Get<ManagerNetworkModelMatchResult>();
        Assert.Equal((true, TeamNumber.Second), (result.MatchIsCompleted.Value, result.WinnerTeam));
        Assert.Single(_battle.Errors);
        _battle.Errors.Clear();
    }

    [Fact]
    public void BotsOfTheAskedRatingFillTheSmallerTeam()
    {
        Begin();
        List<BotMatchMemberArgs> bots = [];
        _battle.OnReceiveBotMatchMember.AddSubscription((_, bot) => bots.Add(bot));

        Send(new CmdFillBots { MMR = 500 });
        // The bots come one after the other: the first is there at once, and 12 seconds are enough
        // for the rest.
        Assert.Single(bots);
        Run(12);
        Send(new CmdCreateBot { teamNumber = TeamNumber.First, MMR = 9000 });

        // The first three even out the teams: one player against none calls for Second, one
        // against one for First, two against one for Second again. Their ratings stay within 30 of
        // the requested 500. The bot with 9000 is ordered singly and joins First although both
        // teams have two.
        Assert.Equal(
            [(TeamNumber.Second, 500), (TeamNumber.First, 470), (TeamNumber.Second, 530), (TeamNumber.First, 9000)],
            bots.Select(bot => (bot.Team, bot.MMR))
        );
        Assert.Equal(3000, bots[^1].BotState.BaseMMR);
        Assert.Equal(4, _battle.Bots.Count);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ATestCharacterStandsOrJumpsAbout(bool jumping)
    {
        Begin();
        Send(
            new CmdCreateCharacter
            {
                teamNumber = TeamNumber.Second,
                x = 13,
                z = 1,
                Jumping = jumping,
            }
        );
        var character = _battle.Get<ManagerControllerCharacters>().Controllers.Values.Last().Model;
        var hasJumped = false;
        character.IsJumping.OnValueChanged.AddSubscription((_, _) => hasJumped = true);

        Run(10);

        Assert.Equal("defSkin10", character.DefinitionSkinID.Value);
        Assert.Equal((jumping, jumping), (hasJumped, Vector3.Distance(character.Position.Value, new(13, 0, 1)) > 0.2f));
    }

    void Begin(string mode = Constants.Matches.TEAM_FIGHT, string? address = "127.0.0.1", bool isHost = false)
    {
        _battle = new(
            1,
            new()
            {
                matchType = mode,
                isHost = isHost,
                maxPlayers = 2,
            },
            dataFolder: Path.Combine(_folder.FullName, "data"),
            consoleAccess: address is null ? null : new([address])
        );
        _player = _battle.AddPlayer(1, TeamNumber.First);
        _client = _battle.CreateClient();
        _client.Connect();
        // Gives the client a second to connect before the first command is sent.
        Run(1);
    }

    void Send(CmdConsoleBattleBase command)
    {
        BattleConsoleSender.Send(_client, command);
        Run(0.2);
    }

    /// <summary>
    /// Goes past BattleConsoleSender, so that a test can send bodies which are no commands.
    /// </summary>
    void Send(byte[] body)
    {
        _client.SendMessageToServerByChannel(NetMsgType.ConsoleCommand, new MessageBytes(body), Channels.Reliable);
        Run(0.2);
    }

    void Run(double seconds)
    {
        // Client and server advance in turn by the same fixed step, so the seconds are simulated
        // time and not a wait.
        for (var time = 0.0; time < seconds; time += World.FixedStep)
        {
            _client.Tick();
            _battle.Step();
        }
    }
}
