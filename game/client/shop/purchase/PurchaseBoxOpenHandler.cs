using Game.Core.Shared;

namespace Game.Client;

/// <summary>Opens a box that the player owns. Its content arrives later, as a request of the master.</summary>
public class PurchaseBoxOpenHandler(IManagerSharedLogicClient sharedLogic) : PurchaseRequestTask
{
    public override bool CanHandle(string productId) =>
        productId is DefinitionConst.boxTier1 or DefinitionConst.boxTier2 or DefinitionConst.boxTier3;

    public override PurchaseRequestTask Clone() => new PurchaseBoxOpenHandler(sharedLogic);

    protected override IEnumerator Execute()
    {
        var check = sharedLogic.CanExecuteCommand<CmdClientOpenBoxIntent>(Args);
        Result = check.IsDone ? sharedLogic.ExecuteCommand<CmdClientOpenBoxIntent>(Args) : check;
        yield return WaitForMaster();
    }
}
