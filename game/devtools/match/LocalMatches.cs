using System.Net;
using System.Net.Sockets;
using MasterServer;

namespace Game.DevTools;

/// <summary>Hosts matches with bots in a running client, for a made-up player and with the set-up screen in place of the lobby.</summary>
public sealed class LocalMatches : IModelPlayerState, IDisposable
{
    const int BotRating = 700;
    const int Grenades = 5;

    static readonly string[] _weapons = ["Def_Weapon_Separator", "Def_Weapon_Hawk", "Def_Weapon_Splitter", "Def_Weapon_Grenade_Common"];

    readonly Container _container;

    /// <param name="application">The client's container. Its own player and scenes are left alone.</param>
    public LocalMatches(Container application)
    {
        _container = new(application);
        _container.Given<IModelPlayerState>(this);
        _container.Single<SceneSwitcher>().AsSelf();
        Switcher = _container.Resolve<SceneSwitcher>();
        Switcher.CreateLobby = () => new SceneMatchSetup(this);

        var setup = Switcher.CreateLobby();
        Switcher.CurrentActiveScene = setup;
        setup.Init();
    }

    public SceneSwitcher Switcher { get; }
    public ModelPlayerState PlayerState { get; set; } = CreatePlayer();

    /// <summary>What the set-up screen shows: the last match.</summary>
    public DevelopMatchInfo Setup { get; private set; } =
        new()
        {
            MapName = new GameInfo().mapName,
            MatchType = Constants.Matches.TEAM_FIGHT,
            MaxPlayers = 10,
            MapSeed = 1,
            PrepareMatchDuration = 10,
        };

    /// <summary>Without a map it takes the first arena; all else stays as in <see cref="Setup"/>.</summary>
    public void Host(string mode, string? map, int? players) =>
        Host(
            new()
            {
                MatchType = mode,
                MapName =
                    mode == Constants.Matches.ZOMBIE_ESCAPE
                        ? GuiControllerDevelopMatchConfig.ZombieEscapeMap
                        : map ?? new GameInfo().mapName,
                MaxPlayers = players ?? Setup.MaxPlayers,
                MapSeed = Setup.MapSeed,
                PrepareMatchDuration = Setup.PrepareMatchDuration,
            }
        );

    public void Host(DevelopMatchInfo match)
    {
        Setup = match;
        var game = GameInfo.GetLocalGame();
        game.port = FindFreePort();
        game.mapName = match.MapName;
        game.matchType = match.MatchType;
        game.maxPlayers = match.MaxPlayers;
        game.customParams[Constants.GameInfoParams.mapSeed] = $"{match.MapSeed}";
        game.customParams[Constants.GameInfoParams.prepareMatchDuration] = $"{match.PrepareMatchDuration}";
        Enter(game);
    }

    /// <summary>Also for a match that somebody else hosts.</summary>
    public void Enter(GameInfo game)
    {
        var entry = _container.Make<TryGoToGameTask>().SetContent(game);
        entry.OnComplete += (_, _) =>
        {
            if (entry.Scene?.ServerBattleManager is { } battle)
                AddBots(battle.Container.Resolve<IManagerPeerToMasterLinker>(), game);
        };
        Switcher.Run(entry);
    }

    public void Dispose() => Switcher.Dispose();

    static ModelPlayerState CreatePlayer()
    {
        var player = new ModelPlayerState { playerId = 1 };
        player.nickName.Value = "Developer";
        var preset = new ModelPreset { id = "presset_0" };
        foreach (var weapon in _weapons)
        {
            player.inventory.Add(new(weapon, Grenades, 1));
            preset.slots.Add(new() { type = TypeItem.Main, content = { Value = weapon } });
        }
        player.presets.Add(preset);
        return player;
    }

    /// <summary>The usual port of a hosted match needs administrator rights on some systems.</summary>
    static int FindFreePort()
    {
        using var socket = new Socket(AddressFamily.InterNetwork, SocketType.Dgram, ProtocolType.Udp);
        socket.Bind(new IPEndPoint(IPAddress.Loopback, 0));
        return ((IPEndPoint)socket.LocalEndPoint!).Port;
    }

    /// <summary>The player is in the first team. In zombie escape the bots are all humans like him.</summary>
    void AddBots(IManagerPeerToMasterLinker link, GameInfo game)
    {
        var balance = DefinitionBotsBalance.LoadAuthored(_container.Resolve<World>().Host.Library);
        for (
            var place = 1;
            place < game.maxPlayers && balance.FindNearest(BotRating, link.BotsMatchMembers.ContainsKey) is { } bot;
            place++
        )
            link.OnReceiveBotMatchMember.Dispatch(
                this,
                new()
                {
                    ID = bot.id,
                    MMR = bot.BaseMMR,
                    Team = place % 2 == 0 || game.matchType == Constants.Matches.ZOMBIE_ESCAPE ? TeamNumber.First : TeamNumber.Second,
                    BotState = bot,
                }
            );
    }
}
