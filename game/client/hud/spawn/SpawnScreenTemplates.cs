/*
 * Builds the object trees of the two spawn screens and of an item cell, and fills in the control
 * properties that the views bind to their models. Register ties each builder to its template in
 * the library, and both screens share AddPresets and AsHeadline. The cell has no such properties:
 * its text and picture find their data by the keys of GuiControllerSelectPresets, which must match
 * on both sides.
 */
namespace EngineCore.GuiSystem;

static class SpawnScreenTemplates
{
    const float CellWidth = 168;
    const float CellHeight = 120;
    const float ButtonBottom = 88;

    /// <summary>
    /// Each entry names two texts: "move" takes its key cap from key_legend_move_key and its label
    /// from key_legend_move. The entries must differ, because AddKeyLegend finds the last one by
    /// its value.
    /// </summary>
    static readonly string[] _actions = ["move", "jump", "fire", "aim", "reload", "weapon", "menu"];

    public static void Register(Library library)
    {
        library.AddScreen<GuiViewBeginBattleScreen>(GUIMap.ViewBeginBattleScreen, BuildBegin);
        library.AddScreen<GuiViewDieBattleScreen>(GUIMap.ViewDieCharacterBattleScreen, BuildDeath);
        library.AddElement(GUIMap.ViewInventoryItem1.PathToTemplate, CellWidth, CellHeight, BuildCell);
    }

    static void BuildBegin(SceneObject screen, GuiViewBeginBattleScreen view)
    {
        screen.AddText("key_battle_get_ready", TextStyle.Title).AsHeadline(screen, ButtonBottom);
        var mode = screen.AddPatch(520, 96, HudStyle.Plate, HouseStyle.Corners()).At(Alignment.UpperCenter, 0, 10).Object;
        view.ModeName = mode.AddText(TextStyle.Title).Boxed(488, 52).At(Alignment.UpperCenter, 0, 6);
        view.ModeGoal = mode.AddText().Boxed(488, 32).At(Alignment.LowerCenter, 0, 8);
        AddKeyLegend(screen);
        view.ButtonStartBattle = screen.AddButton("key_battle_start", width: 360).At(Alignment.LowerCenter, 0, ButtonBottom);
        view.ButtonStartBattle.Key = Key.Space;
        view.ViewSelectPresets = AddPresets(screen);
    }

    static void AddKeyLegend(SceneObject screen)
    {
        var legend = screen.AddPlate(48, HudStyle.Plate).At(Alignment.LowerCenter, 0, HudStyle.Bottom);
        var row = legend.Get<RowLayout>()!;
        // The 11 above and below leave 48 - 2 * 11 = 26 of the plate's height, the size of a key
        // cap.
        row.Padding = new Padding(HouseStyle.Gap, 11, HouseStyle.Gap, 11);
        // Small enough for the row to fit the narrowest screen in every language.
        row.Spacing = 4;
        legend.Add<HiddenAfterFirstTouch>();
        foreach (var action in _actions)
        {
            legend.AddKeyCap(26, out var key);
            key.Says($"key_legend_{action}_key");
            legend.AddText($"key_legend_{action}").OfSize(20);
            // With the row's spacing on both sides the gap makes 4 + 4 + 4 = 12 between one action
            // and the next, against 4 between a key and its label. The last action needs none.
            if (action != _actions[^1])
                legend.AddChild("Gap").Sized(4, 0);
        }
    }

    static void BuildDeath(SceneObject screen, GuiViewDieBattleScreen view)
    {
        // At the lower edge, so that the killer is in view.
        view.Headline = screen.AddNickname(Canvas.MinWidth - 2 * HudStyle.Margin, TextStyle.Title).AsHeadline(screen, HudStyle.Bottom);
        // There are up to 13 letters before the killer's name.
        view.Headline.MaxLetters += 13;
        var waiting = screen.AddPlate(HouseStyle.Control, HudStyle.Plate, HouseStyle.Edge).At(Alignment.LowerCenter, 0, HudStyle.Bottom);
        waiting.AddIcon("hud/time", 36, HouseStyle.Quiet);
        waiting.AddText("key_battle_respawn_wait");
        view.RespawnTimer = waiting.AddText(TextStyle.Title).Colored(HouseStyle.Accent).Boxed(52, 60);
        view.WidgetCanNotRespawn = waiting;
        view.RespawnButton = screen.AddButton("key_battle_respawn", width: 360).At(Alignment.LowerCenter, 0, HudStyle.Bottom);
        view.RespawnButton.Key = Key.Space;
        view.ViewSelectPresets = AddPresets(screen);
    }

    /// <summary>Places a text right above the button, and lets the screen fade in.</summary>
    static Label AsHeadline(this Label text, SceneObject screen, float buttonBottom)
    {
        screen.Add<Appearing>().FromScale = 1;
        return text.Outlined().At(Alignment.LowerCenter, 0, buttonBottom + HouseStyle.Thumb);
    }

    static GuiViewSelectPresets AddPresets(SceneObject screen)
    {
        // Wide enough for five cells in a row: 5 * 168 = 840, and the four gaps between them.
        var presets = screen.AddColumn(HouseStyle.Tight).Sized(5 * CellWidth + 4 * HouseStyle.Tight, 0).At(Alignment.LowerCenter, 0, 260);
        return presets.Add<GuiViewSelectPresets>(view =>
        {
            view.PresetTabs = presets.AddTabs().Sized(0, 60);
            view.InventoryGrid = presets.AddGrid(CellWidth, CellHeight, HouseStyle.Tight);
        });
    }

    static void BuildCell(SceneObject cell)
    {
        cell.Paint(HouseStyle.Panel);
        // The picture ends 8 + 74 = 82 below the top and the text starts 6 + 28 = 34 above the
        // bottom, so 4 of the cell's 120 stay between them.
        cell.AddPicture(148, 74).At(Alignment.UpperCenter, 0, 8).Shows(GuiControllerSelectPresets.Keys.InventoryTexture);
        cell.AddText(TextStyle.Small).Boxed(148, 28).At(Alignment.LowerCenter, 0, 6).Shows(GuiControllerSelectPresets.Keys.Name);
    }
}
