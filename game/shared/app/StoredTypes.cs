/*
 * Builds the table that ties each stored or sent type to a fixed text name, for use by the
 * application's serializer. A class can be renamed or moved while its text stays, and data written
 * earlier still refers to the same type.
 */
using ApplicationSystems.DataModels;
using Core.Serialization;
using Game.Match;

namespace App;

/// <summary>The names under which the application's serializer stores and sends types. They outlive every renaming of a class.</summary>
public static class StoredTypes
{
    /// <summary>
    /// Built once, when the class is first initialised, and then shared. Nested types are listed
    /// without their outer class, as in SimpleOffer, so a new name must not repeat one from
    /// elsewhere in the list. Changing a text cuts the link to data already written under it.
    /// </summary>
    public static JsonTypes All { get; } =
        new JsonTypes()
            .Add<GameInfo>("GameInfo")
            .Add<DefinitionParamsAi>("DefinitionParamsAi")
            .Add<ModelPlayerState>("ModelPlayerState")
            .Add<ModelItem>("ModelItem")
            .Add<ModelPreset>("ModelPreset")
            .Add<ModelSlot>("ModelSlot")
            .Add<ModelNotification>("ModelNotification")
            .Add<ModelShopItem>("ModelShopItem")
            .Add<ModelShopProcessors>("ModelShopProcessors")
            .Add<ModelShopProcessors.SimpleOffer>("SimpleOffer")
            .Add<ModelShopProcessors.InstantOffer>("InstantOffer")
            .Add<ModelShopProcessors.CrazyOffer>("CrazyOffer")
            .Add<ModelStatistic>("ModelStatistic")
            .Add<ModelRateUs>("ModelRateUs")
            .Add<ModelEventTiles>("ModelEventTiles")
            .Add<ModelAdsReward>("ModelAdsReward")
            .Add<BatchCommandArgs>("BatchCommandArgs")
            .Add<ConfigHosts>("ConfigHosts")
            .Add<ConfigHosts.AppLocation>("AppLocation")
            .Add<ConfigHosts.HostInfo>("HostInfo")
            .Add<BundlesManifest>("BundlesManifest")
            .Add<BundlesInfo>("BundlesInfo");
}
