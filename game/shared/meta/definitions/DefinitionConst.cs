/*
 * Keeps definition ids and component names as constants, so that lookups in different classes use
 * the same string. The values are keys into the definition data and have to match it exactly.
 * Nothing here checks that, so a renamed value shows up only when a lookup misses. Constants are
 * compiled into the assemblies that use them, which therefore need a rebuild after a change.
 */
namespace ApplicationSystems.DataModels;

/// <summary>The ids of the definitions that code looks up.</summary>
public static class DefinitionConst
{
    public const string hard = "money_hard";
    public const string soft = "money_soft";
    public const string shard = "money_shard";
    public const string boxTier1 = "box_tier_1";
    public const string boxTier2 = "box_tier_2";
    public const string boxTier3 = "box_tier_3";
    /// <summary>
    /// These values begin with tiket, unlike the constants' names, so search data for the value and
    /// not for the name.
    /// </summary>
    public const string ticket_box_tier_1 = "tiket_box_tier_1";
    public const string ticket_box_tier_2 = "tiket_box_tier_2";
    public const string ticket_box_tier_3 = "tiket_box_tier_3";

    /// <summary>The preset that every player owns, and the one that goes into a battle.</summary>
    public const string defaultPreset = "presset_0";

    public const string shopTabExchange = "ShopTab_Exchange";
    public const string shopTabDaily = "ShopTab_Daily";
    public const string btnBlue = "BtnStyle_Blue";
    public const string btnDarkViolet = "BtnStyle_DarkViolet";
    public const string btnGreen = "BtnStyle_Green";
    public const string btnGrey = "BtnStyle_Grey";
    public const string btnYellow = "BtnStyle_Yellow";
    public const string definitionTutorial = "DefinitionTutorial";
    /// <summary>
    /// The start-item check in DefinitionPlayerState reads the upgrade table under this id and
    /// reports no problems when it is absent.
    /// </summary>
    public const string definitionGameMeta = "DefinitionGameMeta";
    /// <summary>
    /// ProjectLookup casts what it finds here to DefinitionProject.
    /// </summary>
    public const string definitionProject = "DefinitionProject";
    public const string definitionSceneLobby = "DefinitionSceneLobby";
    /// <summary>
    /// DefinitionLobby.Id repeats this text, so change both together.
    /// </summary>
    public const string definitionLobby = "DefinitionLobby";
    public const string definition3dViews = "Definition3dViews";
    public const string definitionPlayerState = "DefinitionPlayerState";
    public const string definitionArmory = "DefinitionArmory";
    /// <summary>
    /// ShopSale reads two components from this one definition, the constant items and the
    /// self-opened groups.
    /// </summary>
    public const string definitionShopNew = "DefinitionShopNew";
    public const string definitionError = "DefinitionError";
    public const string definitionPopups = "DefinitionPopups";
    public const string definitionOffers = "DefinitionOffers";
    public const string definitionChest = "DefinitionChest";
    public const string definitionTiles = "DefinitionTilesReward";
    public const string definitionNewbie = "DefinitionNewbie";
    public const string guiViewSettings = "DefinitionGuiViewSettings";
    public const string character3dView = "Lobby/Character3dView";
}

public static class DefinitionComponentsConst
{
    public const string rare = "RareItemType";
    public const string itemPreview = "ItemPreview";
    public const string itemList = "ItemList";
}
