using Core.Serialization;

namespace Game.Definitions;

/// <summary>Reads a single definition from a JSON resource that names its type. It does not add the definition to a holder.</summary>
public class DefinitionLoaderDefault(Library library, ISerializer serializer)
{
    /// <param name="path">The resource's path, with or without ".json".</param>
    /// <exception cref="FileNotFoundException">The content has no such file.</exception>
    public IDefinition? LoadDefinition(string path) =>
        serializer.Deserialize<IDefinition>(
            library.Load<byte[]>(path.Replace(".json", ""))
                ?? throw new FileNotFoundException($"The game's content has no definition {path}")
        );
}
