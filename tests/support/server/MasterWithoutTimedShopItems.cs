/*
 * Replaces the master's shop calculator with one that reports no change and no result for each
 * player, so a test's master sends no timed shop items.
 */
using System.Diagnostics.CodeAnalysis;
using MasterServer;

namespace Tests.Servers;

sealed class MasterWithoutTimedShopItems(World world) : ManagerApplicationMaster(world)
{
    protected override void BindShopCalculator() => Container.Single<UnchangingShop>().AsInterfaces();

    sealed class UnchangingShop : IManagerMasterShopCalculator
    {
        public bool ActualizeShopItems(int playerId, [NotNullWhen(true)] out SlExecutionResult? executionResult)
        {
            executionResult = null;
            return false;
        }
    }
}
