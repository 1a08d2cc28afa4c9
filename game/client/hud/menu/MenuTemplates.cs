/*
 * Builds the two menu screens in code and registers them under their GUIMap entries. The battle
 * menu hands its widgets to a typed view through properties, while the double button screen has no
 * view class here and is bound to its controller by string keys.
 */
namespace EngineCore.GuiSystem;

static class MenuTemplates
{
    public static void Register(Library library)
    {
        library.AddScreen<GuiViewDialogMenuBattle>(GUIMap.ViewDialogBattleMenu, BuildMenu);
        library.AddScreen(GUIMap.ViewDoubleButtonDialog, BuildDoubleButton);
    }

    static void BuildMenu(SceneObject screen, GuiViewDialogMenuBattle view)
    {
        var window = screen.AddWindow("key_battle_menu", 680);
        view.MusicSlider = AddVolume(window, "lobby/music", "key_battle_music");
        view.SoundSlider = AddVolume(window, "lobby/sound", "key_battle_sound");
        var others = window.AddAnswers();
        view.ButtonLeaveToLobby = others.AddButton("key_battle_leave", ButtonKind.Quiet);
        // Leaving gets no key and Escape goes to the continue button, so Escape closes the menu
        // without ending the match for the player.
        view.ButtonLeaveToLobby.Key = Key.None;
        view.ButtonSettings = others.AddButton("key_contol_settings_control", ButtonKind.Plain);
        view.ButtonCloseDialog = window.AddButton("key_battle_continue");
        view.ButtonCloseDialog.Key = Key.Escape;
    }

    /// <summary>
    /// Both rows use the same icon size and a caption box of fixed width, so the two sliders start
    /// at the same place however long the translated captions are.
    /// </summary>
    static ScrollBar AddVolume(SceneObject window, string icon, string key)
    {
        var row = window.AddRow(64);
        row.Get<RowLayout>()!.Padding = new Padding(0, 0, 20, 0);
        row.AddIcon(icon, 36, HouseStyle.Quiet);
        row.AddText(key).Boxed(150, 64, Alignment.MiddleLeft);
        return row.AddSlider();
    }

    /// <summary>
    /// Each button needs two keys: one on its label for the text, and one through Raises for the
    /// click. A mismatch with the controller's Keys would leave the caption or the click
    /// unconnected.
    /// </summary>
    static void BuildDoubleButton(SceneObject screen)
    {
        AddCornerButton(screen, Alignment.LowerLeft, ButtonKind.Plain, GuiControllerDoubleButtonDialog.Keys.LeftText)
            .Raises(GuiControllerDoubleButtonDialog.Keys.LeftButton);
        AddCornerButton(screen, Alignment.LowerRight, ButtonKind.Main, GuiControllerDoubleButtonDialog.Keys.RightText)
            .Raises(GuiControllerDoubleButtonDialog.Keys.RightButton);
    }

    static Button AddCornerButton(SceneObject screen, Alignment corner, ButtonKind kind, string textKey)
    {
        var button = screen.AddButton("key_ok", kind).At(corner, HouseStyle.Edge, HouseStyle.Wide);
        // The controller's text replaces the fixed one, which is set before the keys are bound.
        button.Object.GetBelow<Label>(alsoInactive: true)!.Shows(textKey);
        return button;
    }
}
