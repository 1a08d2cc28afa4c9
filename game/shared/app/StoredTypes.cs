using ApplicationSystems.DataModels;
using Core.Serialization;
using Game.Match;

namespace App;

/// <summary>The names under which the application's serializer stores and sends types. They outlive every renaming of a class.</summary>
public static class StoredTypes
{
    public static JsonTypes All { get; } =
        new JsonTypes()
            .Add<GameInfo>("GameInfo")
            .Add<DefinitionParamsAi>("DefinitionParamsAi")
            .Add<ModelPlayerState>("ModelPlayerState")
            .Add<ModelItem>("ModelItem")
            .Add<ModelPreset>("ModelPreset")
            .Add<ModelSlot>("ModelSlot")
            .Add<BundlesManifest>("BundlesManifest")
            .Add<BundlesInfo>("BundlesInfo");
}
