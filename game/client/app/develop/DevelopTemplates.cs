/*
 * Registers the builders of the developer's match button and match window with the library, along
 * with the info overlay. The builders only lay out controls and tie them to string keys that the
 * controllers declare. The controllers find their buttons and fields by the same keys, so a
 * control needs the key that its controller looks up.
 */
namespace Client;

/// <summary>The templates of the developer screens.</summary>
public static class DevelopTemplates
{
    const string LevelFolder = "levels/";
    const string ArenaPrefix = LevelFolder + "SceneGame_level_";

    public static void Register(Library library)
    {
        library.AddScreen(GUIMap.DevelopScreen, BuildButton);
        library.AddScreen(GUIMap.DevelopMatchConfig, BuildMatchConfig);
        GUIViewDeveloperInfo.Register(library);
    }

    static void BuildButton(SceneObject screen) =>
        screen
            .AddButton("key_develop_match", ButtonKind.Plain, 320)
            .At(Alignment.LowerLeft, HouseStyle.Edge, HouseStyle.Edge)
            .Raises(GuiControllerDevelopScreen.ButtonKey);

    static void BuildMatchConfig(SceneObject screen)
    {
        var window = screen.AddWindow("key_develop_match", 900);
        // The choice of maps comes from the library's paths, so a new level with this prefix
        // appears by itself. The zombie map lacks the prefix and is not offered.
        var arenas = screen.World.Host.Library.Paths.Where(path => path.StartsWith(ArenaPrefix)).Order();
        // Only the folder is cut off: levels/SceneGame_level_X is listed as SceneGame_level_X.
        window.AddDropdown([.. arenas.Select(path => path[LevelFolder.Length..])]).Edits(GuiControllerDevelopMatchConfig.Keys.Map);

        var numbers = window.AddAnswers().Sized(0, 116);
        AddNumber(numbers, "key_players", GuiControllerDevelopMatchConfig.Keys.Players);
        AddNumber(numbers, "key_develop_seed", GuiControllerDevelopMatchConfig.Keys.Seed);
        AddNumber(numbers, "key_develop_preparation", GuiControllerDevelopMatchConfig.Keys.Duration);

        var modes = window.AddAnswers();
        modes.AddButton("key_develop_teamFight").Raises(GuiControllerDevelopMatchConfig.Keys.TeamFight);
        modes.AddButton("key_develop_capturePoint", ButtonKind.Plain).Raises(GuiControllerDevelopMatchConfig.Keys.Capture);
        modes.AddButton("key_develop_zombieEscape", ButtonKind.Plain).Raises(GuiControllerDevelopMatchConfig.Keys.ZombieEscape);
        window.AddButton("key_develop_advert", ButtonKind.Plain).Raises(GuiControllerDevelopMatchConfig.Keys.Interstitial);
    }

    /// <summary>
    /// The title serves both the caption and the field below it. The field holds text, which the
    /// controller parses when a mode is picked.
    /// </summary>
    static void AddNumber(SceneObject row, string title, string key)
    {
        var column = row.AddColumn(HouseStyle.Tight);
        column.AddText(title, TextStyle.Small);
        column.AddTextField(title, 9).Edits(key);
    }
}
