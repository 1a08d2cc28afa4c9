/*
 * Connects the input of one player to the character that holds a weapon, with one behaviour for
 * shooting and one for throwing grenades. Init stores the participants and calls CustomInit, where
 * a behaviour subscribes to the input it cares about through Subscriber. From then on the input
 * events drive it, and each handler checks that the character is alive before acting. Uninit drops
 * the subscriptions, after which input has no effect.
 */
using Core.EventSystem;
using Engine;
using EngineCore.Aggregators;
using Game.Core.Shared;

namespace Game.Match;

/// <summary>Turns a player's input into what the weapon in hand does. Begins once and ends once.</summary>
public interface IRoleControlItemBehaviour
{
    void Init(int playerId, ModelPlayerInput modelPlayerInput, ControllerCharacter character, ModelWeapon modelWeapon, DefinitionWeapon definitionWeapon);
    void Uninit();
}

public abstract class BaseRoleControlItemBehaviour : IRoleControlItemBehaviour
{
    /// <summary>
    /// Guards the pairing of calls: a second Init without an Uninit between them throws, and so
    /// does an Uninit without an Init.
    /// </summary>
    bool _inited;

    /// <summary>
    /// Whatever is listened to through it ends in Uninit, so a behaviour need not unsubscribe by
    /// itself.
    /// </summary>
    protected SubscribeAggregator Subscriber { get; } = new();

    protected ModelPlayerInput InputModel { get; private set; } = null!;

    protected ControllerCharacter Character { get; private set; } = null!;

    protected ModelWeapon ModelWeapon { get; private set; } = null!;

    protected DefinitionWeapon DefinitionWeapon { get; private set; } = null!;

    /// <summary>The player's account.</summary>
    protected int PlayerId { get; private set; }

    public void Init(int playerId, ModelPlayerInput modelPlayerInput, ControllerCharacter character, ModelWeapon modelWeapon, DefinitionWeapon definitionWeapon)
    {
        if (_inited)
            throw new InvalidOperationException($"{GetType().Name}. Already inited");
        (PlayerId, InputModel, Character, ModelWeapon, DefinitionWeapon) = (playerId, modelPlayerInput, character, modelWeapon, definitionWeapon);
        // Called after the properties are filled, because overrides subscribe to InputModel here.
        CustomInit();
        _inited = true;
    }

    public void Uninit()
    {
        if (!_inited)
            throw new InvalidOperationException($"{GetType().Name}. Already uninited");
        // Runs while the subscriptions still exist; they are dropped right after it.
        CustomUninit();
        Subscriber.Unsubscribe();
        _inited = false;
    }

    protected virtual void CustomInit() { }

    protected virtual void CustomUninit() { }
}

/// <summary>Shoots while the player does.</summary>
public class CommonWeaponRoleControlBehaviour : BaseRoleControlItemBehaviour
{
    protected override void CustomInit() => Subscriber.ListenEvent(InputModel.ShootingModel, (_, args) => HandleShooting(args.Value));

    void HandleShooting(MessageInputShooting message)
    {
        // Input of a character in another state is dropped altogether, the request to stop
        // included.
        if (Character.Model.State.Value != StateCharacter.Live)
            return;
        if (message.IsShooting)
            Character.Shooting(message.ShootingPosition, message.Direction, message.VisibleWorldTime);
        else
            Character.StopShooting();
    }
}

/// <summary>Throws a grenade when the player asks for it, and takes it from what the player owns.</summary>
public class GrenadeHandThrowerWeaponRoleControlBehaviour : BaseRoleControlItemBehaviour
{
    /// <summary>
    /// The executor and the command are found by these names, so they must match those that the
    /// shared logic knows.
    /// </summary>
    const string EXECUTOR = "SharedCommandPeerToPlayerExecutor";
    const string CONSUME = "CmdClientItemConsumable";

    [Inject]
    readonly ISharedLogicsHolder _holder = null!;

    [Inject]
    readonly ManagerGameStatistic _managerGameStatistic = null!;

    /// <summary>
    /// Each request is one throw. Unlike shooting, there is no state of being held down that would
    /// have to end.
    /// </summary>
    protected override void CustomInit() => Subscriber.ListenEvent(InputModel.OnReceiveRequestThrowGrenade, HandleThrowGrenade);

    void HandleThrowGrenade(object sender, GameEventSimpleArg<MessageClientRequestThrowGrenade> args)
    {
        // The last grenade puts another weapon in hand, which ends this behaviour within the call.
        var (character, request, grenade) = (Character, args.value, DefinitionWeapon.DefinitionId);
        // The throw itself decides: if ThrowGrenade refuses, nothing is counted and no grenade is
        // taken from the player.
        if (character.Model.State.Value != StateCharacter.Live || !character.ThrowGrenade(request.Position, request.Direction, request.AdditionalForce))
            return;
        // Uses the copies made above, since by now Character and DefinitionWeapon may belong to a
        // behaviour that has ended.
        _managerGameStatistic.PlayerCharacterUseConsumable(character.ID, grenade, 1);
        // There may be no logic for the peer. Then the command is skipped, while the throw and its
        // count remain.
        _holder.GetSharedLogic(ContextType.Peer, out var logic);
        logic?.ExecuteCommand(EXECUTOR, new SharedArgsPlayerCommand { AccId = PlayerId, CommandName = CONSUME, CommandArgs = new SharedArgsSimpleString(grenade) });
    }
}
