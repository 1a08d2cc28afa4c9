/*
 * Plays the client against a running master, balancer and, for the battle, a game server, all
 * started through ServerRig. The first test changes name, gear and settings, lets the client
 * restart, replaces it with a second client and follows the changes into a battle. The second
 * starts a lobby whose configuration has no sign-in to offer and whose player lacks a currency.
 * PlayedGame clicks and reads the screen, while the rig's waits keep client and servers moving, so
 * a step that depends on the master has to be waited for.
 */
using Client.Views;
using Game.Sound;
using MasterServer;
using Tests.Flow;
using Tests.Servers;

namespace Tests.Lobby;

/// <summary>The whole client against the real master.</summary>
[Collection(ServerTestCollection.Name)]
public class LobbyJourneyTests
{
    const string Gun = "Def_Weapon_AK47";
    const string Skin = "defSkin8";

    [Fact]
    public void WhatAPlayerChangesInTheLobbyIsThereAfterARestartAndInTheNextBattle()
    {
        using var rig = new ServerRig();
        rig.StartMaster();
        var port = rig.StartBalancer();
        var game = new PlayedGame(rig, port, isAskedForName: true);
        game.WaitForLobby();

        game.World.Find<TextField>()!.Text = "Kestrel";
        game.Click("key_ok");
        game.ClickPicture("items/Def_Weapon_Separator");
        game.ClickPicture("items/" + Gun);
        // The player does not own the gun yet, so the armory says where it is found. The same text
        // must vanish once Grant has delivered it.
        Assert.True(game.Shows("key_item_location_chest"));
        var price = rig.Get<IDefinitionHolder>().GetGameMeta().upgradesPrice[0];
        // Worked out before the upgrade is paid, and compared with the counter that the second
        // client shows.
        var coinsLeft = game.Player.GetSoftCurrency() - price.soft;
        // The shards match the price of the first upgrade exactly, so the upgrade also shows that
        // an exact amount is enough.
        Grant(rig, game, (Gun, 1), (Skin, 1), ("Shard_AK47", price.shards));
        Assert.False(game.Shows("key_item_location_chest"));
        game.Click("key_upgrade");
        game.Click("key_armory_buttonEquip");
        game.ClickPicture("items/defSkin1");
        game.ClickPicture("items/" + Skin);
        game.Click("key_armory_buttonEquip");

        // These clicks take no time, so the client restarts for the new language before the master has confirmed the changes.
        game.ClickPicture("lobby/settings");
        game.Click("key_contol_settings_control");
        game.Click(game.World.Find<GuiViewCustomizeControlDialog>()!.AutoAimToggle);
        game.Click("key_complete");
        game.ClickPicture("lobby/settings");
        game.World.Find<ScrollBar>()!.Value = 0.9f;
        game.Click("key_settings_lang");
        game.Click("Русский");
        game.Click("key_yes");
        // Waiting for the reload scene first matters: the old lobby is still open at this moment
        // and could satisfy WaitForLobby.
        rig.Until(() => game.Scene is SceneReload, "the restart");
        game.WaitForLobby();
        Assert.True(game.Shows("В бой"));
        game.End();

        // A second client that would ask for a name again, so the closed dialog below proves that
        // the master kept "Kestrel".
        game = new(rig, port, isAskedForName: true);
        game.WaitForLobby();
        Assert.False(game.IsOpen(GUIMap.ViewChangeNickName));
        Assert.All(["Kestrel", "В бой", $"{coinsLeft}"], text => Assert.True(game.Shows(text), text));
        Assert.Equal(0.9f, game.Get<SoundManager>().MusicVolume, 0.001f);
        Assert.True(game.Get<ManagerSettings>().ControlSettings.AutoAim.Value);

        rig.StartGameServer();
        // The master must know one free game server before the battle is requested, or there would
        // be nowhere to send the player.
        rig.Until(() => rig.Get<ModelMasterServer>().Peers is [{ IsFreePeer: true }]);
        game.Click("key_lobby_battle");
        game.RunUntil(() => game.Scene is SceneGame && game.IsOpen(GUIMap.ViewBeginBattleScreen));
        game.Click("key_battle_start");
        game.RunUntil(() => game.World.Find<ViewMyHand>() is not null);
        var me = game.World.Find<ViewMyHand>()!.ViewModel;
        // The gun was granted once and upgraded once, which makes it level 2 in the hand.
        Assert.Equal((Gun, 2), (me.CurrentWeaponDef.Value.DefinitionId, (int)me.WeaponModel.Level.Value));
        Assert.Equal(Skin, me.CurrentCharacter.Value.DefinitionSkinID.Value);
    }

    /// <summary>
    /// The rating request depends on the link in the balancer's configuration: an empty one gives
    /// no request and a filled one gives one.
    /// </summary>
    [Theory]
    [InlineData("", 0)]
    [InlineData("https://example.org/game", 1)]
    public void NothingIsOfferedThatDoesNotExistAndAMissingCurrencyIsNoObstacle(string homeLink, int ratingRequests)
    {
        using var rig = new ServerRig();
        rig.StartMaster();
        var hosts = new ConfigHosts
        {
            hosts = [new(ServerRig.ProjectVersion, "127.0.0.1", rig.Config.port)],
            updateLinks = [new() { url = homeLink }],
        };
        var game = new PlayedGame(rig, rig.StartBalancer(hosts));
        game.WaitForLobby();
        rig.Run(2);
        Assert.False(game.Shows("!"));

        // As after the fifth match.
        game.Player.statistic.matchCount = 5;
        game.Player.lastBattleReward = new() { RewardExp = 600 };
        game.Player.inventory.Remove(game.Player.FindItem(DefinitionConst.hard)!);
        // The lobby has to start again, since it looks for due requests when it starts.
        game.Get<SceneSwitcher>().Run(game.Get<Container>().Make<TryGoToLobbyTask>());
        game.WaitForLobby();
        rig.Run(2);
        // Expects one report per request, each giving 0 for the currency that was removed; with no
        // request the list is empty.
        Assert.Equal(Enumerable.Repeat<object?>(0, ratingRequests), game.Reported("rateUs_show", "hardCurrency"));
        Assert.False(game.IsOpen(GUIMap.ViewAccountBinding));
        // The request lies over the lobby and has to be answered before the gear can be clicked.
        if (ratingRequests > 0)
            game.Click("key_later");
        game.ClickPicture("lobby/settings");
        Assert.False(game.Shows("key_account_signIn"));
        game.Click("key_ok");
        game.ClickPicture("items/Def_Weapon_Separator");
        Assert.True(game.IsOpen(GUIMap.ViewArmory));
        Assert.Equal([0], game.Reported("lobby_click_armory", DefinitionConst.hard));
    }

    /// <summary>Gives items as a moderator does.</summary>
    static void Grant(ServerRig rig, PlayedGame game, params (string Id, int Count)[] items)
    {
        var moderator = rig.LogIn();
        // The account may use this one command only after the rule is in place, so the
        // configuration comes before the first request.
        rig.Configure(
            "master",
            "ConfigMasterModerators",
            new ConfigModeratorRules { moderators = [new() { accId = moderator.AccountId, commands = [WireNames.CmdModeratorAddItem] }] }
        );
        foreach (var (id, count) in items)
        {
            var grant = new SharedArgsAddItem
            {
                playerId = game.Player.playerId,
                itemType = id,
                count = count,
            };
            rig.Ask<BatchCommandArgs>(
                moderator,
                NetMasterNetworkMessageTypes.MasterModeratorTools,
                new BatchCommandArgs { CommandName = WireNames.CmdModeratorAddItem, CommandArgs = grant }
            );
            // Returns once the client itself holds the item. It checks for presence and not for
            // the count, so for an item already owned it would not wait.
            rig.Until(() => game.Player.FindItem(id) is not null, id);
        }
    }
}
