namespace Game.Definitions;

/// <summary>Definitions that code adds at run time.</summary>
public class DefinitionHolderManual(Dictionary<string, IDefinition> definitions) : DefinitionHolderBase(definitions)
{
    readonly Dictionary<string, IDefinition> _definitions = definitions;

    /// <summary>Adds or replaces a definition, along with those that it extends the holder with.</summary>
    public void AddOrReplaceDefinition(IDefinition definition)
    {
        AddOrReplaceDefElem(definition);
        if (definition is IDefinitionExtender extender)
            extender.ExtendDefinition.ForEach(AddOrReplaceDefElem);
    }

    public void AddOrReplaceDefElem(IDefinition definition) => _definitions[definition.DefinitionId] = definition;
}
