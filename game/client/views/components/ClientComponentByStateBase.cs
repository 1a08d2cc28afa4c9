/*
 * Inject looks the state up by its key and Init subscribes to it, so Inject must come first;
 * without a state in the model, Init throws.
 */
namespace Game.Components;

/// <summary>A component that reacts when its entity is destroyed or comes back.</summary>
public abstract class ClientComponentByStateBase : AbstractUniversalComponent, INetworkModelInjected
{
    NotifierProperty<DestroyableState>? _state;

    protected NotifierProperty<DestroyableState> CurrentState => _state ?? throw MissingValue(Constants.Components.STATE);

    public void Inject(ComponentedNetworkModel model) => _state = FindValue<DestroyableState>(model, Constants.Components.STATE);

    /// <summary>
    /// Doesn't itself call HandleChangeState; a subclass that must show the starting state applies
    /// CurrentState.Value.
    /// </summary>
    public override void Init(UniversalComponentContainer container) =>
        SubscribeAggregator.ListenEvent(CurrentState, (_, args) => HandleChangeState(args.Value));

    protected abstract void HandleChangeState(DestroyableState state);
}
