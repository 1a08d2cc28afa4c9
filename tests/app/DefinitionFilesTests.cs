/*
 * Writes small JSON files into a temporary content folder, loads them as the game does at its
 * start, and checks either the resulting definitions or the message of the SetupException. That
 * message holds one line for each mistake, so many tests split it and compare the whole list,
 * which also proves that nothing else was complained about. Most tests only describe files with
 * With and then call Load, which starts the game in that folder. The last test loads the content
 * that comes with the game itself.
 */
using Core.ErrorHandling;
using Role = App.Role;

namespace Tests.Shell;

/// <summary>Loads definition files, and checks the messages about mistakes in them.</summary>
public sealed class DefinitionFilesTests : IDisposable
{
    /// <summary>
    /// xUnit creates a new instance of the class for each test case, so each case has a folder of
    /// its own and no files left from another.
    /// </summary>
    readonly TemporaryGame _game = new();

    public void Dispose() => _game.Dispose();

    /// <summary>
    /// Starting the game reads the files, so they must all be written before this call. Mistakes
    /// surface here as a SetupException.
    /// </summary>
    DefinitionHolderProject Load() => _game.Start().Resources.Load<DefinitionHolderProject>("DefinitionHolder")!;

    [Fact]
    public void AGrenadeThatCouldNotExplodeIsRefused()
    {
        // The grenade has an aoePowerSteps component, but without steps, and has no raySelector.
        // Both must be reported in the same message.
        _game.With(
            "content/definitions/bombs.json",
            """
            { "dud": { "$type": "DefinitionGrenade", "components": [{ "$type": "DefinitionAOEPowerSteps", "ComponentName": "aoePowerSteps" }] } }
            """
        );
        var message = Assert.Throws<SetupException>(Load).Message;
        // The component has a ComponentName, and the path in the message uses it: aoePowerSteps
        // instead of an index such as components[0].
        Assert.Contains("content/definitions/bombs.json: dud.components.aoePowerSteps.PowerSteps needs at least one step", message);
        Assert.Contains("\"raySelector\"", message);
    }

    [Fact]
    public void AMatchThatWouldOutlastItsTicksIsRefused()
    {
        // 2000 is the highest value allowed and 2001 the lowest refused. Each definition stands on
        // a line of its own, because the expected messages contain line numbers.
        _game.With(
            "content/definitions/rules.json",
            """
            { "fight": { "$type": "DefinitionMatchTeamFight", "matchTimeSeconds": 2001 },
            "points": { "$type": "DefinitionMatchCapturePoint", "matchTimeSeconds": 3600 },
            "long": { "$type": "DefinitionMatchTeamFight", "matchTimeSeconds": 2000 } }
            """
        );

        // The list must match as a whole, so "long" with its 2000 seconds is shown to pass.
        Assert.Equal(
            [
                "content/definitions/rules.json:1: fight.matchTimeSeconds must be a whole number from 1 to 2000, but is 2001.",
                "content/definitions/rules.json:2: points.matchTimeSeconds must be a whole number from 1 to 2000, but is 3600.",
            ],
            Assert.Throws<SetupException>(Load).Message.Split('\n')
        );
    }

    [Fact]
    public void AFileHoldsDefinitionsUnderTheirIds()
    {
        // One byte is enough for the picture, since only its presence matters here. "uiSprite"
        // names it without the extension, and "itemId" refers to a chest in another file, so
        // references must work across files.
        _game
            .With("content/icons/gold.png", [1])
            .With(
                "content/definitions/items.json",
                """
                {
                  // Comments are allowed.
                  "gold": {
                    "$type": "DefinitionComponented",
                    "components": [
                      { "$type": "ItemPreview", "nameKey": "key_gold", "uiSprite": "icons/gold" },
                      { "$type": "RareItemComponent", "rarity": "epic" },
                      { "$type": "GradientStyle", "startColor": "#FF0000", "endColor": "#00FF0080" },
                      { "$type": "Factory3dPreview", "padding": [1, 0.5, -2] },
                      { "$type": "ItemList", "content": [{ "itemId": "chest", "itemCount": 3 }] }
                    ]
                  }
                }
                """
            )
            .With("content/definitions/boxes.json", """{ "chest": { "$type": "DefinitionChest" } }""");
        var definitions = Load();

        Assert.Equal("gold", definitions["gold"].DefinitionId);
        Assert.True(definitions.TryGetDataTypedComponent("gold", out ItemPreview? preview));
        // The path stays as written in the definition, without folder prefix or extension.
        Assert.Equal("icons/gold", preview.uiSprite!.Path);
        Assert.True(definitions.TryGetDataTypedComponent("gold", out GradientStyle? gradient));
        // A color may have six or eight hexadecimal digits. The last two of "#00FF0080" are the
        // alpha value: 0x80 is 128, and 128 / 255 is about 0.5.
        Assert.Equal((new Color(1, 0, 0), 0x80 / 255f), (gradient.startColor, gradient.endColor.A));
        Assert.True(definitions.TryGetDataTypedComponent("gold", out Factory3dPreview? previews));
        Assert.Equal(new(1, 0.5f, -2), previews.padding);
        // Checks two things at once: Single fails unless exactly one definition has an ItemList,
        // and the expected list needs exactly one item, the chest. The "gold" in it is only the
        // mark for a match.
        Assert.Equal(
            ["gold"],
            Assert
                .Single(definitions.HardGetAllComponents<ItemList>())
                .Component.content.Select(item => item.itemId == "chest" ? "gold" : "")
        );

        // This lookup uses the name of the class, but the component has another name.
        Assert.False(definitions.TryGetDataTypedComponent("gold", out RareItemComponent? _));
        // Asked directly, the definition finds the component by its type, whatever name it goes
        // by.
        Assert.True(((DefinitionComponented)definitions["gold"]).TryGetTypedComponent(out RareItemComponent? rare));
        Assert.Equal(TypeRarity.epic, rare.Rarity);
    }

    /// <summary>
    /// Each case gives the components of definition "x" and a part of the message that must follow.
    /// Places are written as a path with indexes from zero, so x.components[0].content[0].itemId is
    /// the first item of the first component. Each case holds a single mistake. In the case with
    /// two ShowPopup components each is sound alone, but neither has a name of its own, so their
    /// names collide.
    /// </summary>
    [Theory]
    [InlineData(
        """{ "$type": "ItemPreview", "uiSprite": "icons/missing" }""",
        "x.components[0].uiSprite names \"icons/missing\", which is not a file in the content folder."
    )]
    [InlineData("""{ "$type": "ItemPreview", "nameKey": null }""", "x.components[0].nameKey must be text, but is null.")]
    [InlineData(
        """{ "$type": "RareItemComponent", "rarity": "shiny" }""",
        "x.components[0].rarity must be one of \"normal\", \"rare\", \"superRare\", \"epic\", \"mythical\", \"legendary\", \"notRarity\", but is \"shiny\"."
    )]
    [InlineData("""{ "$type": "RareItemComponent", "rarity": 12 }""", "x.components[0].rarity must be one of \"normal\"")]
    [InlineData(
        """{ "$type": "ChestShardfallRandom", "boxCount": 1.5 }""",
        "x.components[0].boxCount must be a whole number from -2147483648 to 2147483647, but is 1.5."
    )]
    [InlineData("""{ "$type": "ItemUseImmediately", "enabled": true }""", "x.components[0].enabled is unknown. There are enable.")]
    [InlineData(
        """{ "$type": "GradientStyle", "startColor": "red" }""",
        "x.components[0].startColor must be a color such as \"#FF8020\" or \"#FF8020C0\", but is \"red\"."
    )]
    [InlineData(
        """{ "$type": "Factory3dPreview", "padding": [1, 2] }""",
        "x.components[0].padding must be three numbers such as [0, 1.5, 2], but is [1,2]."
    )]
    [InlineData("""{ "$type": "DefinitionChest" }""", "x.components[0] must be an object whose \"$type\" is one of ChestShardfallRandom, ")]
    [InlineData("""{ "durationSec": 3 }""", "x.components[0] must be an object whose \"$type\" is one of ChestShardfallRandom, ")]
    [InlineData(
        """{ "$type": "ItemList", "content": [{ "itemId": "nothing" }] }""",
        "x.components[0].content[0].itemId names \"nothing\", which is not defined."
    )]
    [InlineData(
        """{ "$type": "SimpleStyle", "shopItemStyle": "x2" }""",
        "x.components[0].shopItemStyle names \"x2\", which has no SimpleStyle."
    )]
    [InlineData("""{ "$type": "ShowPopup" }, { "$type": "ShowPopup" }""", "x.components must have unique names.")]
    [InlineData(
        """{ "$type": "ShowPopup", "$type": "ShowPopup" }""",
        "Property with the name '$type' already exists in the current JSON object."
    )]
    public void AMistakeIsToldWithItsPlaceAndWhatIsAllowed(string components, string complaint)
    {
        // "x2" is defined but has no components. The case that uses it as a shopItemStyle
        // therefore tests a reference to an existing definition that lacks the needed part, unlike
        // "nothing", which does not exist.
        _game.With(
            "content/definitions/items.json",
            $$"""
            {
              "x2": { "$type": "DefinitionComponented" },
              "x": { "$type": "DefinitionComponented", "components": [{{components}}] }
            }
            """
        );
        var message = Assert.Throws<SetupException>(Load).Message;

        Assert.StartsWith("content/definitions/items.json:", message);
        // The message is handed to Assert.True as well, so that a failing case shows the text that
        // was really produced.
        Assert.True(message.Contains(complaint), message);
        // One mistake must give one line. A second line would mean that the same mistake also set
        // off a later check.
        Assert.Single(message.Split('\n'));
    }

    /// <summary>Each of these is sound JSON, but a player would get nothing, or more than he should, or could not use a screen.</summary>
    [Theory]
    [InlineData(
        """{ "$type": "DefinitionChest", "permanentItems": [{ "definitionId": "coins", "min": 5, "max": 4 }] }""",
        " x.permanentItems give coins a min of 5, which is above its max of 4."
    )]
    [InlineData(
        """{ "$type": "DefinitionChest", "permanentItems": [{ "definitionId": "coins", "chance": 1.4 }] }""",
        "4: x.permanentItems[0].chance must be a number from 0 to 1, but is 1.4."
    )]
    [InlineData(
        """{ "$type": "DefinitionChest", "permanentItems": [{ "definitionId": "offer" }] }""",
        "4: x.permanentItems[0].definitionId names \"offer\", which is no DefinitionItem."
    )]
    [InlineData(
        """{ "$type": "DefinitionChest", "dropItemList": ["offer"] }""",
        "4: x.dropItemList names \"offer\", which is no DefinitionItem."
    )]
    [InlineData("""{ "$type": "DefinitionChest", "luckModifier": 0 }""", "4: x.luckModifier must be a number from 1 to 1000, but is 0.")]
    [InlineData(
        """{ "$type": "DefinitionAutoAim", "AimBehaviourForDistance": 0.5 }""",
        "4: x.AimBehaviourForDistance must be a list of points such as [[0, 0], [0.3, 0.8], [1, 1]], but is 0.5."
    )]
    [InlineData(
        """
            { "$type": "DefinitionShopNew", "components": [
              { "$type": "ShopSetupDaily" }, { "$type": "ShopSetupOfferSimple" }, { "$type": "ShopSetupOfferCrazy" } ] }
            """,
        " x.components need a ShopTreeView. Its lists may be empty.",
        " x.components need a ShopSetupOffersInstant. Its lists may be empty."
    )]
    [InlineData(
        """
            { "$type": "DefinitionShopNew", "components": [
              { "$type": "ShopSetupDaily" }, { "$type": "ShopSetupOfferSimple" }, { "$type": "ShopSetupOffersInstant" },
              { "$type": "ShopSetupOfferCrazy", "offerItems": ["offer"] }, { "$type": "ShopTreeView" } ] }
            """,
        "6: x.components[3].offerItems names \"offer\", which has no DurationComponent."
    )]
    [InlineData(
        """{ "$type": "DefinitionArmory", "AttributesItems": [{ "definitionId": "gun", "info": ["Power", "Damage"] }] }""",
        " x.AttributesItems list Damage for gun, but there can only be Power, BulletsInHolder, ReloadTime."
    )]
    public void ADefinitionThatWouldFailInTheGameIsRefused(string definition, params string[] complaints)
    {
        _game.With(
            "content/definitions/rules.json",
            $$"""
            { "coins": { "$type": "DefinitionItem" }, "gun": { "$type": "DefinitionWeaponFastShooting" },
              "offer": { "$type": "DefinitionComponented", "components": [{ "$type": "RulesStartStop", "start": { "$type": "AndList" } }] },

              "x": {{definition}} }
            """
        );
        // Complaints that begin with a number name the line of the value. Those that begin with a
        // space concern the definition as a whole, such as a missing component or two values that
        // contradict each other, and have no line.
        Assert.Equal(
            complaints.Select(complaint => $"content/definitions/rules.json:{complaint}"),
            Assert.Throws<SetupException>(Load).Message.Split('\n')
        );
    }

    [Fact]
    public void AllMistakesAreToldAtOnce()
    {
        // Five files with six mistakes: a value of the wrong type and an unknown property in
        // a.json, an ID in b.json that a.json already has, an empty file, JSON that breaks off,
        // and a null definition. None of them may keep the others from being found.
        _game
            .With("content/definitions/a.json", """{ "x": { "$type": "DefinitionChest", "luckModifier": "high", "modifier": 1 } }""")
            .With("content/definitions/b.json", """{ "x": { "$type": "DefinitionChest" } }""")
            .With("content/definitions/c.json", "")
            .With("content/definitions/d.json", "{ \"y\": ")
            .With("content/definitions/e.json", """{ "z": null }""");

        // The lines are compared without their common folder, and each expected text needs to
        // match only the beginning of its line. Number and order still count: the unknown property
        // of a.json comes last, after the mistakes of all other files.
        Assert.Equal(
            [
                "a.json:1: x.luckModifier",
                "b.json: x stands",
                "c.json:1: The file is empty.",
                "d.json:1: Unexpected end",
                "e.json: z is null",
                "a.json:1: x.modifier is unknown",
            ],
            Assert.Throws<SetupException>(Load).Message.Split('\n').Select(line => line["content/definitions/".Length..]),
            (expected, line) => line.StartsWith(expected)
        );
    }

    [Fact]
    public void ANewPlayerGetsNoGunOfALevelThatDoesNotExist()
    {
        // The weapon has levels 0 and 1, which is all that one with "notRarity" needs, so the
        // weapon itself is sound. Only the start item asks for a level that is not there, 2.
        _game.With(
            "content/definitions/player.json",
            """
            {
              "DefinitionPlayerState": { "$type": "DefinitionPlayerState", "startItems": [{ "itemId": "claws", "level": 2 }] },
              "claws": { "$type": "DefinitionWeaponFastShooting", "rarity": "notRarity" },
              "DefinitionGameMeta": {
                "$type": "DefinitionGameMeta",
                "upgrades": [{ "definitionId": "claws", "level": 0 }, { "definitionId": "claws", "level": 1 }]
              }
            }
            """
        );

        // The message names gameMeta.json as the place for upgrades, although this test keeps
        // everything in player.json. The file at the beginning of the line is the one that was
        // really read.
        Assert.Equal(
            "content/definitions/player.json: DefinitionPlayerState gives claws at level 2, which is missing in gameMeta.json, upgrades.",
            Assert.Throws<SetupException>(Load).Message
        );
    }

    [Fact]
    public void AWeaponIsToldWhereItIsNotListedYet()
    {
        // Three weapons in different states: "wasp" has nothing but a rarity, "hawk" is complete
        // except for upgrade level 2 and a row for its shards, and "claws" has the rarity
        // "notRarity". The picture must exist, or the two sprites of "hawk" would add complaints
        // of their own.
        _game
            .With("content/hawk.png", [1])
            .With(
                "content/definitions/weapons.json",
                """
                {
                  "wasp": { "$type": "DefinitionWeaponFastShooting", "rarity": "rare" },
                  "hawk": {
                    "$type": "DefinitionWeaponFastShooting",
                    "nameKey": "key_hawk",
                    "descriptionKey": "key_hawk_description",
                    "rarity": "rare",
                    "uiSmallSprite": "hawk",
                    "SmallIcon": "hawk",
                    "shardItem": "feather",
                    "ViewMyWeaponTemplate": "MyHawk",
                    "ViewWeaponTemplate": "HeldHawk",
                    "HandTemplate": "HandsHawk"
                  },
                  "claws": { "$type": "DefinitionWeaponFastShooting", "rarity": "notRarity" },
                  "feather": { "$type": "DefinitionShard", "targetItem": "hawk" }
                }
                """
            )
            .With(
                "content/definitions/gameMeta.json",
                """
                {
                  "DefinitionGameMeta": {
                    "$type": "DefinitionGameMeta",
                    "gameItems": [{ "definitionId": "hawk" }],
                    "upgradesPrice": [{ "level": 2 }, { "level": 3 }],
                    "upgrades": [
                      { "definitionId": "hawk", "level": 0 },
                      { "definitionId": "hawk", "level": 1 },
                      { "definitionId": "hawk", "level": 3 }
                    ]
                  },
                  "DefinitionArmory": {
                    "$type": "DefinitionArmory",
                    "filters": [{ "itemList": [{ "definitionId": "hawk" }] }],
                    "AttributesItems": [{ "definitionId": "hawk" }]
                  }
                }
                """
            );

        // The levels asked of "wasp" are 0 to 3, the highest being the highest in upgradesPrice.
        // "hawk" lists 0, 1 and 3 and so lacks only 2. "claws" is asked for levels 0 and 1 alone,
        // and for no texts, shards or rows in the armory. The weapons come in the order of their
        // file, each with its complaints together.
        Assert.Equal(
            [
                "wasp needs these levels in gameMeta.json, upgrades: 0, 1, 2, 3.",
                "wasp needs nameKey, descriptionKey, uiSmallSprite, SmallIcon, ViewMyWeaponTemplate, ViewWeaponTemplate, HandTemplate.",
                "wasp needs a row in gameMeta.json, gameItems.",
                "wasp needs a shardItem whose targetItem is wasp.",
                "wasp needs a row in armory.json, filters.",
                "wasp needs a row in armory.json, AttributesItems.",
                "hawk needs these levels in gameMeta.json, upgrades: 2.",
                "hawk needs a row for its shards, feather, in gameMeta.json, gameItems.",
                "claws needs these levels in gameMeta.json, upgrades: 0, 1.",
            ],
            Assert.Throws<SetupException>(Load).Message.Split('\n').Select(line => line["content/definitions/weapons.json: ".Length..])
        );
    }

    [Fact]
    public void ASkinThatPlayersCanGetNeedsItsPlaceInTheArmoryAndOneForBotsDoesNot()
    {
        // "worn" is in both gameItems and the filters, "forgotten" only in gameItems, and "for
        // bots" in neither. Being in gameItems is what makes a place in the filters necessary.
        _game.With(
            "content/definitions/skins.json",
            """
            {
              "worn": { "$type": "DefinitionSkin" },
              "forgotten": { "$type": "DefinitionSkin" },
              "for bots": { "$type": "DefinitionSkin", "useInMmRandom": true },
              "DefinitionGameMeta": { "$type": "DefinitionGameMeta", "gameItems": [{ "definitionId": "worn" }, { "definitionId": "forgotten" }] },
              "DefinitionArmory": { "$type": "DefinitionArmory", "filters": [{ "itemList": [{ "definitionId": "worn" }] }] }
            }
            """
        );
        // The comparison covers the whole message, so it also shows that "worn" and "for bots"
        // cause no complaint.
        Assert.Equal(
            "content/definitions/skins.json: forgotten needs a row in armory.json, filters. If only bots wear it, take it out of gameMeta.json, gameItems.",
            Assert.Throws<SetupException>(Load).Message
        );
    }

    [Fact]
    public void ASceneMayHaveDefinitionsOfItsOwn()
    {
        // The file in the scenes folder bears the name of the scene it belongs to. Its chest drops
        // "gold", which only the general definitions contain, so a scene may refer to those.
        _game
            .With("content/definitions/items.json", """{ "gold": { "$type": "DefinitionItem" } }""")
            .With("content/definitions/scenes/Yard.json", """{ "crate": { "$type": "DefinitionChest", "dropItemList": ["gold"] } }""");
        var world = _game.Start();
        // The scene must be in the library before Load asks for it by name.
        world.Host.Library.AddScene("Yard", scene => [Furnish(scene)]);
        // Loading goes on only while the world is stepped, so the loop steps it until the load is
        // done.
        for (var load = world.Load("Yard"); !load.IsDone; )
            world.Step(0.1);

        // The two holders stay apart: the one in the scene lists only the crate, and the general
        // one does not gain it.
        Assert.Equal(["crate"], world.Find<DefinitionHolderScene>()!.Select(entry => entry.Key));
        Assert.Equal(["gold"], world.Resources.Load<DefinitionHolderProject>("DefinitionHolder")!.Select(entry => entry.Key));

        // Adds the holder that picks up the definitions of its scene. It returns null because
        // there is nothing to wait for.
        static Task? Furnish(Scene scene)
        {
            scene.Create("Definitions").Add<DefinitionHolderScene>();
            return null;
        }
    }

    /// <summary>Such as the backup files of editors and merge tools, and notes.</summary>
    [Theory]
    [InlineData(".items.json.swp")]
    [InlineData(".#items.json")]
    [InlineData(".DS_Store")]
    [InlineData("items.json~")]
    [InlineData("items.json.orig")]
    [InlineData("notes.txt")]
    [InlineData("items.txt")]
    public void FilesThatAreNoDefinitionsAreLeftAlone(string file)
    {
        const string Definitions = """{ "gold": { "$type": "DefinitionItem" } }""";
        // Both folders get a sound definition file first, so that the stray file lies beside real
        // ones in each.
        _game.With("content/definitions/items.json", Definitions).With("content/definitions/scenes/Yard.json", "{}");
        // The text is no JSON. If the stray file were read in either folder, Load would throw
        // instead of returning the definitions.
        foreach (var folder in new[] { "definitions", "definitions/scenes" })
            _game.With($"content/{folder}/{file}", "not a definition");
        Assert.Equal(["gold"], Load().Select(entry => entry.Key));
    }

    [Fact]
    public void AMistakeInTheDefinitionsOfASceneIsToldAtTheStart()
    {
        // Three files use the ID "respawn", one general and two for scenes. Only Yard has a
        // mistake, a text where a number belongs, while Attic shows a sound scene file beside it.
        _game
            .With("content/definitions/rules.json", """{ "respawn": { "$type": "DefinitionRespawnCharacters", "respawnTime": 5 } }""")
            .With(
                "content/definitions/scenes/Attic.json",
                """{ "respawn": { "$type": "DefinitionRespawnCharacters", "respawnTime": 3 } }"""
            )
            .With(
                "content/definitions/scenes/Yard.json",
                """{ "respawn": { "$type": "DefinitionRespawnCharacters", "respawnTime": "soon" } }"""
            );
        // No scene is loaded here: starting the game alone must find the mistake. The message has
        // to open with it and not with a complaint about the repeated ID, which among general
        // files would be a mistake.
        Assert.StartsWith(
            "content/definitions/scenes/Yard.json:1: respawn.respawnTime must be a ",
            Assert.Throws<SetupException>(Load).Message
        );
    }

    [Fact]
    public void AllThatTheGameComesWithIsSound()
    {
        // Uses the real content folder instead of a temporary one, so a mistake in any definition
        // file of the game makes this test fail with the message that names it.
        using var world = new World(new Host { Library = Role.OpenLibrary(Library.FindContentFolder()!) });

        // Loading without an exception is the real check. NotEmpty makes sure that it did not pass
        // merely because no definitions were found.
        Assert.NotEmpty(world.Resources.Load<DefinitionHolderProject>("DefinitionHolder")!);
    }
}
