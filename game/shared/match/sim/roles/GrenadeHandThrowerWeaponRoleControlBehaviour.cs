namespace Game.Match;

/// <summary>Throws a grenade on the player's request and deducts it from the player's inventory.</summary>
public class GrenadeHandThrowerWeaponRoleControlBehaviour : BaseRoleControlItemBehaviour
{
    [Inject]
    readonly ISharedLogicsHolder _holder = null!;

    [Inject]
    readonly ManagerGameStatistic _managerGameStatistic = null!;

    protected override void CustomInit() => Subscriber.ListenEvent(InputModel.OnReceiveRequestThrowGrenade, HandleThrowGrenade);

    void HandleThrowGrenade(object sender, GameEventSimpleArg<MessageClientRequestThrowGrenade> args)
    {
        // The last grenade puts another weapon in hand, which ends this behaviour within the call.
        var character = Character;
        var request = args.value;
        var grenade = DefinitionWeapon.DefinitionId;
        if (!character.Model.IsAlive || !character.ThrowGrenade(request.Position, request.Direction, request.AdditionalForce))
            return;
        _managerGameStatistic.PlayerCharacterUseConsumable(character.ID, grenade, 1);
        _holder.GetSharedLogic(ContextType.Peer, out var logic);
        logic?.ExecuteCommand(
            WireNames.SharedCommandPeerToPlayerExecutor,
            new SharedArgsPlayerCommand
            {
                AccId = PlayerId,
                CommandName = WireNames.CmdClientItemConsumable,
                CommandArgs = new SharedArgsSimpleString(grenade),
            }
        );
    }
}
