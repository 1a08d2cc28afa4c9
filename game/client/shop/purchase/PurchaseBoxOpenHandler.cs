using Game.Core.Shared;

namespace Game.Client;

/// <summary>Opens a box that the player owns. Its content arrives later, as a request of the master.</summary>
public class PurchaseBoxOpenHandler(IManagerSharedLogicClient sharedLogic, IDefinitionHolder definitions) : PurchaseRequestTask
{
    public override bool CanHandle(string productId) => definitions.TryGetDataTypedComponent<ChestShardfallRandom>(productId, out _);

    public override PurchaseRequestTask Clone() => new PurchaseBoxOpenHandler(sharedLogic, definitions);

    protected override IEnumerator Execute()
    {
        var check = sharedLogic.CanExecuteCommand<CmdClientOpenBoxIntent>(Args);
        Result = check.IsDone ? sharedLogic.ExecuteCommand<CmdClientOpenBoxIntent>(Args) : check;
        yield return WaitForMaster();
    }
}
