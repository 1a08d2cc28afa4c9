/*
 * Defines the life cycle of the object that links a player's input to one weapon. Init stores the
 * context and calls CustomInit, where a subclass subscribes through Subscriber. Uninit calls
 * CustomUninit and then drops those subscriptions, so subclasses need not remove them.
 */
namespace Game.Match;

/// <summary>Translates a player's input into actions of the current weapon. An instance is used only once.</summary>
public interface IRoleControlItemBehaviour
{
    void Init(
        int playerId,
        ModelPlayerInput modelPlayerInput,
        ControllerCharacter character,
        ModelWeapon modelWeapon,
        DefinitionWeapon definitionWeapon
    );
    void Uninit();
}

public abstract class BaseRoleControlItemBehaviour : IRoleControlItemBehaviour
{
    /// <summary>
    /// Enforces pairing: a second Init in a row, or Uninit without a completed Init, throws.
    /// </summary>
    bool _inited;

    protected SubscribeAggregator Subscriber { get; } = new();

    protected ModelPlayerInput InputModel { get; private set; } = null!;

    protected ControllerCharacter Character { get; private set; } = null!;

    protected ModelWeapon ModelWeapon { get; private set; } = null!;

    protected DefinitionWeapon DefinitionWeapon { get; private set; } = null!;

    /// <summary>The player's account.</summary>
    protected int PlayerId { get; private set; }

    public void Init(
        int playerId,
        ModelPlayerInput modelPlayerInput,
        ControllerCharacter character,
        ModelWeapon modelWeapon,
        DefinitionWeapon definitionWeapon
    )
    {
        if (_inited)
            throw new InvalidOperationException($"{GetType().Name}. Already inited");
        PlayerId = playerId;
        InputModel = modelPlayerInput;
        Character = character;
        ModelWeapon = modelWeapon;
        DefinitionWeapon = definitionWeapon;
        // Runs after the properties are filled, so overrides can use them. If it throws, the flag
        // stays false and Uninit will refuse to run.
        CustomInit();
        _inited = true;
    }

    public void Uninit()
    {
        if (!_inited)
            throw new InvalidOperationException($"{GetType().Name}. Already uninited");
        // Runs while the subscriptions still exist, so an override can still rely on them.
        CustomUninit();
        Subscriber.Unsubscribe();
        _inited = false;
    }

    protected virtual void CustomInit() { }

    protected virtual void CustomUninit() { }
}
