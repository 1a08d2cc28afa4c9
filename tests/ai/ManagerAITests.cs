/*
 * Tests how ManagerAI makes, runs and removes the brains of bots, and how the bots' records are
 * loaded. Most tests build a ServerBattle, bring a bot into a situation, step until it shows a
 * behaviour and then check what remains. The tests of records use a temporary folder with a host
 * of its own, so they never touch the real configuration.
 */
using Core.ErrorHandling;
using Tests.MatchFlow;
using Tests.Simulation;

namespace Tests.Bots;

public class ManagerAITests
{
    const string Rifle = "Def_Weapon_Separator";
    const string Grenade = "Def_Weapon_Grenade_Common";

    /// <summary>
    /// Unsound parts are dropped one by one: a grenade or an unknown weapon leaves the other
    /// weapon, and an unknown or missing skin becomes defSkin1. A record without a usable weapon
    /// gets no character at all.
    /// </summary>
    [Theory]
    [InlineData(Rifle, "Def_Weapon_Hawk", "defSkin2", "Nick", 2, "defSkin2")]
    [InlineData(Grenade, Rifle, "noSuchSkin", null, 1, "defSkin1")]
    [InlineData("noSuchWeapon", Rifle, null, "", 1, "defSkin1")]
    [InlineData("", null, "defSkin2", "Nick", 0, null)]
    public void ABotGetsWhatIsSoundInItsRecord(string? first, string? second, string? skin, string? nick, int weapons, string? worn)
    {
        using var battle = new ServerBattle();
        battle.AddBot(
            new()
            {
                id = -2,
                FirstInventory = first,
                SecondInventory = second,
                Skin = skin,
                Nick = nick,
            },
            TeamNumber.Second
        );
        battle.Run(0.2);

        Assert.Equal(weapons, battle.Get<ManagerNetworkModelsWeapons>().Models.Count);
        // Gives null for the record without a usable weapon, and throws if a bot had got two
        // characters.
        var character = battle.Get<ManagerNetworkModelsCharacters>().Models.Values.SingleOrDefault();
        Assert.Equal(worn, character?.DefinitionSkinID.Value);
        if (character is null)
            return;
        // A missing nick is stored as empty text, not as null.
        Assert.Equal(nick ?? "", battle.Get<ManagerNetworkModelGlobalGameData>().CharacterNicks[character.ID]);
        Assert.Equal(-2, battle.Get<ManagerAI>().GetBotIdByCharacterID(character.ID));
        Assert.NotNull(battle.World.Find($"AI id: 0. Character id: {character.ID}"));
    }

    /// <summary>
    /// Bots may use ids from -2 downwards, each once. So 7, -1 and a second -2 are refused.
    /// </summary>
    [Theory]
    [InlineData("""{ "id": 7 }""", "7")]
    [InlineData("""{ "id": -1 }""", "-1")]
    [InlineData("""{ "id": -2 }, { "id": -2 }""", "-2")]
    public void ABotThatHasThePlaceOfAPlayerOrOfAnotherBotIsRefused(string bots, string wrong)
    {
        var folder = Directory.CreateTempSubdirectory().FullName;
        var host = new Host { Library = ServerBattle.Library, Folders = new($"{folder}/data", folder) };
        // The configuration lies beside the data folder, not in it.
        var file = host.Folders.Beside("config/ConfigMasterBotsBalance");
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllText(file, $$"""{ "bots": [{{bots}}] }""");
        var complaint = Assert.Throws<SetupException>(() => DefinitionBotsBalance.Load(host)).Message;
        // Deleted before the checks, so that a failed one leaves no folder behind.
        Directory.Delete(folder, recursive: true);

        Assert.StartsWith(file, complaint);
        Assert.Contains($"the id {wrong} is not", complaint);
    }

    [Fact]
    public void TheAuthoredRecordsAreSoundAndFillAMissingFile()
    {
        using var battle = new ServerBattle();
        var folder = Directory.CreateTempSubdirectory();
        var host = new Host { Library = ServerBattle.Library, Folders = new(Path.Combine(folder.FullName, "data"), folder.FullName) };
        // No file exists yet, so this load returns the authored records and also writes them out,
        // which the next lines read.
        var bots = DefinitionBotsBalance.Load(host).bots;
        var file = Path.Combine(folder.FullName, "config", "ConfigMasterBotsBalance");
        Assert.Contains("\"HeadshootChance\"", File.ReadAllText(file));
        // The key is spelled HpPercentFindHideway in the file, unlike the property checked below.
        // That spelling must go on being read, or players' edited files lose the value.
        File.WriteAllText(file, """{"bots":[{"id":-7,"HpPercentFindHideway":12}]}""");
        var edited = Assert.Single(DefinitionBotsBalance.Load(host).bots);
        folder.Delete(recursive: true);

        // VisibleAngle is not in the edited record and so shows the default of 120.
        Assert.Equal((-7, 12, 120), (edited.id, edited.HpPercentFindHideaway, edited.VisibleAngle));
        Assert.InRange(bots.Count, 30, 100);
        // Equal counts prove two things at once: no id is above -2 and none occurs twice.
        Assert.Equal(bots.Count, bots.Where(bot => bot.id <= -2).DistinctBy(bot => bot.id).Count());
        // Each weapon that a record names must be accepted, so a record with two must yield two.
        Assert.All(bots, bot => Assert.Equal(bot.SecondInventory is null ? 1 : 2, battle.Get<ManagerAI>().GetInventory(bot).Count));
        Assert.All(bots, bot => Assert.IsType<DefinitionSkin>(battle.Get<IDefinitionHolder>()[bot.Skin!]));
    }

    [Theory]
    [InlineData(Rifle)]
    [InlineData("Def_Weapon_Splitter")]
    public void ARemovedBrainLeavesItsCharacterAtRest(string weapon)
    {
        using var battle = new ServerBattle();
        var bot = battle.CreateCharacter(TeamNumber.First, new(-3, 0, -27));
        bot.SetInventory([ServerBattle.Give(weapon)]);
        bot.SetLookDirection(Vector3.UnitX);
        battle.CreateCharacter(TeamNumber.Second, new(3, 0, -27));
        battle.WaitForNavigation();
        var brain = battle.Get<ManagerAI>().CreateAI(bot, new());
        var held = bot.CurrentActiveWeapon!.Model;
        // Waits for the middle of an action, aiming or shooting on the move, as a brain removed
        // while idle would prove nothing.
        StepUntil(
            battle,
            () => held.IsAim.Value || (held.IsShooting.Value && bot.Model.MoveDirection.Value != ExactNormalizedVector2.Zero)
        );

        battle.Get<ManagerAI>().RemoveAI(brain);
        battle.Run(1);

        BrainRig.AssertAtRest(bot);
        Assert.Null(battle.World.Find<AiAdapterBehaviourTree>());
    }

    [Fact]
    public void ABrainThatCannotStartLeavesNothingBehind()
    {
        using var battle = new ServerBattle();
        var character = battle.AddPair()[0];

        // The missing record makes the creation fail partway, after which neither the agent nor
        // its claim on the character may remain.
        Assert.Throws<NullReferenceException>(() => battle.Get<ManagerAI>().CreateAI(character, null!));
        battle.Step();

        Assert.Null(battle.World.Find<AiAdapterBehaviourTree>());
        Assert.False(battle.Get<ManagerAI>().IsControlledCharacterAI(character.ID));
    }

    [Fact]
    public void ARespawnedBotHasForgottenWhatItsCorpseSaw()
    {
        using var battle = new ServerBattle();
        battle.AddBot(BrainRig.Record(), TeamNumber.First);
        var agent = battle.World.Find<AiAdapterBehaviourTree>()!;
        var bot = agent.ControllerCharacter;
        // Far from where the team respawns, between z = -30 and -20, so the position tells the new
        // life from the old.
        bot.Move(new(-3, 0, 27));
        bot.SetLookDirection(Vector3.UnitX);
        var enemy = battle.CreateCharacter(TeamNumber.Second, new(3, 0, 27));
        // Shooting proves that the bot has seen the enemy, so there is something to forget.
        StepUntil(battle, () => bot.CurrentActiveWeapon!.Model.IsShooting.Value);

        battle.Kill(bot, enemy);
        StepUntil(battle, () => bot.Model.IsAlive);

        Assert.InRange(bot.Model.Position.Value.Z, -30, -20);
        // Checked in the very step in which the bot is alive again, before it can gather new
        // sightings over time.
        Assert.Empty(agent.VisibilityChecker.VisibleCharacters);
        BrainRig.AssertAtRest(bot);
    }

    [Fact]
    public void AHurtBotTurnsRoundAndAnswersTheFire()
    {
        using var rig = new BrainRig();
        var bot = rig.Add(TeamNumber.Second, 0, 10);
        // The view of 60 degrees does not take in the attacker behind the bot, so only the damage
        // can make it turn.
        rig.Battle.Get<ManagerAI>().CreateAI(bot, new() { VisibleAngle = 60 });
        rig.Battle.Run(0.1);

        rig.Battle.Get<ManagerDamages>().TakeDamageOutWeapon(rig.Bot.ID, bot.ID, 5);

        // The rig's own bot has an idle brain and no other opponent, so its lost health can only
        // come from the answer.
        StepUntil(rig.Battle, () => rig.Bot.Model.Health < 100, seconds: 5);
    }

    [Fact]
    public void ABotWithAPlayersIdDoesNotTakeThatPlayersResult()
    {
        using var battle = Match.TeamFight(seconds: 1, lives: 20).Begin();
        // The bot comes first and takes id 1, which the player then uses too. The result under 1
        // must still name the player's character.
        battle.AddBot(BrainRig.Record(id: 1), TeamNumber.Second);
        var player = battle.AddPlayer(1, TeamNumber.First);

        // Slightly longer than the match of one second, so that the result is complete.
        battle.Run(1.1);

        Assert.Equal(player.ID, battle.Get<ManagerNetworkModelMatchResult>().Players[1].CharacterID);
        battle.Errors.Clear();
    }

    /// <summary>
    /// Tests the condition before each step, so one that already holds costs no step. The limit
    /// counts 30 steps a second: the default of 15 fails at step 450.
    /// </summary>
    static void StepUntil(ServerBattle battle, Func<bool> condition, int seconds = 15)
    {
        for (var step = 0; !condition(); step++, battle.Step())
            Assert.True(step < seconds * 30, "It did not happen in time.");
    }
}
