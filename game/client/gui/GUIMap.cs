/*
 * Gives code a fixed name for each view template, so that a path is written in one place. The
 * descriptions are created once, when the class is first used, and every user of a field gets the
 * same instance. File names start variously with GUIView, GuiView, GUI, View or Widget, so a path
 * cannot be worked out from its field's name. When a template moves, only the string here changes;
 * renaming a field leaves the path as it is.
 */
namespace EngineCore.GuiSystem;

/// <summary>The template path of each screen.</summary>
public static class GUIMap
{
    /// <summary>
    /// The first three fields leave out the View prefix that the screen fields after them carry,
    /// though their templates have it.
    /// </summary>
    public static readonly ViewDescription DevelopScreen = new("GUI/Lobby/GUIViewDevelopScreen");
    public static readonly ViewDescription DevelopMatchConfig = new("GUI/Lobby/GUIViewDevelopMatchConfig");
    public static readonly ViewDescription ItemList = new("GUI/Lobby/GUIViewItemList");
    public static readonly ViewDescription ViewCharacterScreen = new("GUI/Lobby/GUIViewCharacterScreen");
    public static readonly ViewDescription ViewNotification = new("GUI/Lobby/GUIViewNotification");
    /// <summary>
    /// GuiView and GUIView are mixed within one folder, so take the case from the template itself
    /// and not from a neighbouring entry.
    /// </summary>
    public static readonly ViewDescription ViewLobbyScreen = new("GUI/Lobby/GuiViewLobbyScreen");
    public static readonly ViewDescription ViewSettingsDialog = new("GUI/Lobby/GuiViewSettingsDialog");
    public static readonly ViewDescription ViewNetworkWidget = new("GUI/Lobby/GuiViewNetworkWidget");
    /// <summary>
    /// A different template from ViewConfirmDialog, which lies in the Lobby folder; a change to one
    /// does not reach the other.
    /// </summary>
    public static readonly ViewDescription ViewCommonConfirmDialog = new("GUI/CommonConfirmDialog/GUIViewCommonConfirmDialog");
    public static readonly ViewDescription ViewProgressConflictDialog = new("GUI/Lobby/GuiViewProgressConflictDialog");
    public static readonly ViewDescription ViewToastHandler = new("GUI/Application/GuiViewToastHandler");
    public static readonly ViewDescription ViewArmory = new("GUI/Armory/GuiViewArmory");
    public static readonly ViewDescription ViewPerksInfo = new("GUI/Armory/GuiViewPerksInfo");
    public static readonly ViewDescription ViewSelectLang = new("GUI/SelectLang/GUIViewSelectLang");
    /// <summary>
    /// The folder is the short MM, and the file name lacks the field's word Dialog.
    /// </summary>
    public static readonly ViewDescription ViewMatchMakerDialog = new("GUI/MM/GuiViewMatchMaker");
    /// <summary>
    /// Lies directly under GUI with no folder of its own, as do ViewOption and ViewDEVELOPER_INFO.
    /// </summary>
    public static readonly ViewDescription ViewErrorDialog = new("GUI/GuiViewErrorDialog");
    public static readonly ViewDescription ViewShopNew = new("GUI/Shop/GuiViewShopNew");
    public static readonly ViewDescription ViewShopPreview = new("GUI/Shop/GuiViewShopPreview");
    public static readonly ViewDescription ViewBoxInfo = new("GUI/Shop/GUIViewBoxInfo");
    public static readonly ViewDescription ViewShopToast = new("GUI/Shop/GuiViewShopToast");
    public static readonly ViewDescription ViewReceiveItems = new("GUI/Lobby/GUIViewReceiveItems");
    public static readonly ViewDescription ViewRateUsDialog = new("GUI/Lobby/GuiViewRateUsDialog");
    public static readonly ViewDescription ViewChangeNickName = new("GUI/Lobby/GuiViewChangeNickName");
    public static readonly ViewDescription ViewConfirmDialog = new("GUI/Lobby/GuiViewConfirmDialog");
    public static readonly ViewDescription ViewAcceptDialog = new("GUI/Lobby/GuiViewAcceptDialog");
    public static readonly ViewDescription ViewAccountBinding = new("GUI/Lobby/GuiViewAccountBinding");
    public static readonly ViewDescription ViewGDPRDialog = new("GUI/Lobby/GuiViewGDPRDialog");
    public static readonly ViewDescription ViewContextSelectionDialog = new("GUI/ContextSelection/GuiViewContextSelectionDialog");
    /// <summary>
    /// The file name has no View after GUI, unlike that of the customize control dialog below.
    /// </summary>
    public static readonly ViewDescription ViewVideoOfferRewardDialog = new("GUI/VideoOfferRewardDialog/GUIVideoOfferRewardDialog");
    public static readonly ViewDescription ViewCustomizeControlDialog = new("GUI/CustomizeControlDialog/GUIViewCustomizeControlDialog");
    public static readonly ViewDescription ViewOption = new("GUI/GuiViewOption");
    public static readonly ViewDescription ViewTopPanel = new("GUI/Lobby/GuiViewTopPanel");
    public static readonly ViewDescription ViewItemsBar = new("GUI/Lobby/GuiViewItemsBar");
    public static readonly ViewDescription ViewItemSmall = new("GUI/Lobby/GuiViewItemSmall");
    public static readonly ViewDescription ViewItemPrice = new("GUI/Lobby/GuiViewItemPrice");
    public static readonly ViewDescription ViewDieCharacterBattleScreen = new(
        "GUI/DieCharacterBattleScreen/GUIViewDieCharacterBattleScreen"
    );
    public static readonly ViewDescription ViewBeginBattleScreen = new("GUI/BeginBattle/GUIViewBeginBattleScreen");
    public static readonly ViewDescription ViewLoadingScreen = new("GUI/Loading/GUIViewLoadingScreen");
    /// <summary>
    /// The PlayerInput folder also holds the template of WidgetPlayerInputScreenInventoryItem in
    /// the nested class.
    /// </summary>
    public static readonly ViewDescription ViewPlayerInputScreen = new("GUI/PlayerInput/GUIViewPlayerInputScreen");
    public static readonly ViewDescription ViewGameScreenCapturePoint = new("GUI/GameScreenCapturePoint/GUIViewGameScreenCapturePoint");
    /// <summary>
    /// This file and the zombie escape one start with GUIGameScreen, while the capture point's
    /// starts with GUIViewGameScreen.
    /// </summary>
    public static readonly ViewDescription ViewGameScreenTeamFight = new("GUI/GameScreenTeamFight/GUIGameScreenTeamFight");
    public static readonly ViewDescription ViewGameScreenZombieEscape = new("GUI/GameScreenZombieEscape/GUIGameScreenZombieEscape");
    public static readonly ViewDescription ViewPostCombatScreen = new("GUI/PostCombat/GUIViewPostCombatScreen");
    /// <summary>
    /// A separate template beside ViewPostCombatScreen in the same folder, so an edit to one leaves
    /// the other as it was.
    /// </summary>
    public static readonly ViewDescription ViewPostCombatScreenOLD = new("GUI/PostCombat/GUIViewPostCombatScreenOLD");
    public static readonly ViewDescription ViewDEVELOPER_INFO = new("GUI/ViewDeveloperInfo");
    /// <summary>
    /// The path says Hood where the field says Hud. Here only the folder carries 3D, while the 2D
    /// entry below has 2D in both folder and file.
    /// </summary>
    public static readonly ViewDescription ViewGameHud3D = new("GUI/GameHood3D/ViewGameHood");
    public static readonly ViewDescription ViewGameHud2D = new("GUI/GameHood2D/ViewGameHood2D");
    /// <summary>
    /// The number belongs to the file name InventoryItem_1, and the folder is named after the
    /// preset selection.
    /// </summary>
    public static readonly ViewDescription ViewInventoryItem1 = new("GUI/SelectPresetView/InventoryItem_1");
    public static readonly ViewDescription ViewGameScreenCommon = new("GUI/GameScreenCommon/GUIViewGameScreenCommon");
    public static readonly ViewDescription ViewDialogBattleMenu = new("GUI/DialogBattleMenu/GUIViewDialogBattleMenu");
    /// <summary>
    /// The EndBattle folder serves this entry and the next two; here the file is named as a step,
    /// although the field is named as a dialog.
    /// </summary>
    public static readonly ViewDescription ViewDialogMatchResult = new("GUI/EndBattle/ViewStepShowMatchResult");
    public static readonly ViewDescription ViewBestCharactersStep = new("GUI/EndBattle/ViewBestCharactersStep");
    /// <summary>
    /// The suffix _v1 is part of the path, and the file name is much shorter than the field, so
    /// search for the path to find the template.
    /// </summary>
    public static readonly ViewDescription ViewCharacterMatchStatisticsStepBestCharacters = new("GUI/EndBattle/ViewCharacterStatistics_v1");
    public static readonly ViewDescription ViewRewardTileDialog = new("GUI/RewardTile/GUIViewRewardTileDialog");
    public static readonly ViewDescription ViewDoubleButtonDialog = new("GUI/DoubleButtonDialog/ViewDoubleButtonDialog");
    /// <summary>
    /// The file part reads GUISelftHitVisualizer, with a t that the field lacks, so a search by the
    /// field's name does not find it.
    /// </summary>
    public static readonly ViewDescription ViewSelfHitVisualizer = new("GUI/SelfHitVisualizer/GUISelftHitVisualizer");
    public static readonly ViewDescription ViewSniperAim = new("GUI/Aim/GuiViewSniperAim");
    public static readonly ViewDescription ViewSplitterAim = new("GUI/Aim/GuiViewSplitterAim");
    public static readonly ViewDescription ViewLowHpScreen = new("GUI/LowHpScreen/GUILowHp");

    /// <summary>Templates that screens embed.</summary>
    public static class Widgets
    {
        public static readonly ViewDescription ViewUICapturePoint = new("GUI/Widgets/ViewUICapturePoint");
        /// <summary>
        /// The file is named after a killing row with a weapon, not after the field's KillingInfo.
        /// </summary>
        public static readonly ViewDescription WidgetKillingInfo = new("GUI/Widgets/ViewKillingRowWithWeapon");
        /// <summary>
        /// Comes from the PlayerInput folder and is called a battle HUD item there, so moving that
        /// folder affects this entry too.
        /// </summary>
        public static readonly ViewDescription WidgetPlayerInputScreenInventoryItem = new("GUI/PlayerInput/GUIViewBattleHudItem");
        public static readonly ViewDescription WidgetPostCombatPlayerItem = new("GUI/PostCombat/WidgetPostCombatPlayerItem");
        /// <summary>
        /// The only path in the map that does not start with GUI/, so code must not assume that
        /// common root.
        /// </summary>
        public static readonly ViewDescription WidgetCharacterInfoPanel = new("Prefabs/Views/CharacterInfoPanel");
        public static readonly ViewDescription WidgetHpChangeFlyText = new("GUI/Widgets/ViewHpChangeFlyText");
        public static readonly ViewDescription WidgetAttack = new("GUI/Widgets/ViewAttackUI");
        /// <summary>
        /// Not a variant of the ViewUICapturePoint file: the path leads to a template of its own,
        /// with the words in another order than in the field.
        /// </summary>
        public static readonly ViewDescription WidgetUICapturePoint2DNavigation = new("GUI/Widgets/ViewNavigationCapturePoint");
    }
}
