using System.Diagnostics.CodeAnalysis;
using ApplicationSystems;
using Game.Core.Shared;

namespace MasterServer;

/// <summary>Leaves every player's shop offers as they are.</summary>
public sealed class UnchangingShopCalculator : IManagerMasterShopCalculator
{
    public bool ActualizeShopItems(int playerId, [NotNullWhen(true)] out SlExecutionResult? executionResult)
    {
        executionResult = null;
        return false;
    }
}
