using Core.Serialization;

namespace App;

/// <summary>The names under which the application's serializer stores and sends types. They outlive every renaming of a class.</summary>
public static class StoredTypes
{
    public static JsonTypes All { get; } = new JsonTypes()
        .Add<BundlesManifest>("BundlesManifest")
        .Add<BundlesInfo>("BundlesInfo");
}
