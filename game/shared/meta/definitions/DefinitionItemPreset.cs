namespace ApplicationSystems.DataModels;

public interface IDefinitionItemPreset : IDefinitionItem
{
    /// <summary>A new preset with empty slots.</summary>
    ModelPreset GetDefaultModel();
}

/// <summary>The item whose owner may have the preset of the same id.</summary>
public class DefinitionItemPreset : DefinitionItem, IDefinitionItemPreset
{
    public List<TypeItem> typeSlots = [];

    public ModelPreset GetDefaultModel() => ModelPreset.Create(DefinitionId, typeSlots);
}
