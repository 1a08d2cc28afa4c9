/*
 * Fills the library that the caller passes with the lobby's templates in a single call. Each class
 * named in Register adds its own, so the layout of a screen or dialog is to be changed there, and
 * this list only decides which ones are included. No state is kept here.
 */
using Client.Views;
using EngineCore.View;
using Game.Client;
using Game.GuiSystem.UI;

namespace Client;

/// <summary>Registers the templates of the lobby and of the dialogs that the start shares with it.</summary>
public static class LobbyTemplates
{
    public static void Register(Library library)
    {
        SceneLobby.Register(library);
        GuiViewLobbyScreen.Register(library);
        GuiViewTopPanel.Register(library);
        GuiViewItemWidget.Register(library);
        GuiViewContextSelections.Register(library);
        GuiViewAcceptDialog.Register(library);
        GuiViewConfirmDialog.Register(library);
        GuiControllerCommonConfirmDialog.Register(library);
        GuiViewOption.Register(library);
        GuiViewMatchMakingDialog.Register(library);
        GuiControllerNetworkWidget.Register(library);
        // The previews also need the list of weapon looks, which is handed over here.
        PreviewTemplates.Register(library, WeaponLook.All);
        CharacterScreenTemplate.Register(library);
        ImagedTabTemplate.Register(library);
        ItemTileTemplate.Register(library);
        ArmoryTemplate.Register(library);
        PerksTemplate.Register(library);
        GuiViewItemsList.Register(library);
        GuiViewItemInfo.Register(library);
        GuiViewSettingsDialog.Register(library);
        GuiViewLangSelect.Register(library);
        GuiViewNickNameChange.Register(library);
        GuiViewRateUs.Register(library);
        GuiViewProgressConflictDialog.Register(library);
    }
}
