/*
 * Keeps ModelPlayerInput instances through the shared network model manager, but reading ManagerID
 * throws, so this manager must stay out of snapshot writing.
 */
namespace Game.Match;

/// <summary>Holds the input models, which are not replicated.</summary>
public class ManagerModelPlayerInput(IDefinitionHolder defHolder, IShortDefinitionManager definitionIdPacker)
    : AbstractManagerNetworkModels<ModelPlayerInput>(defHolder, definitionIdPacker)
{
    public override byte ManagerID =>
        throw new NotImplementedException($"{nameof(ManagerModelPlayerInput)} is not serialised in snapshots.");
}
