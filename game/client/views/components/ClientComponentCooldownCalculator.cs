namespace Game.Components;

/// <summary>Turns the replicated cooldown of an object into a share from 0 to 1.</summary>
public class ClientComponentCooldownCalculator : AbstractUniversalComponent, INetworkModelInjected
{
    NotifierProperty<byte>? _cooldown;

    /// <summary>The share of the cooldown that is left.</summary>
    public NotifierProperty<float> CooldownProgress { get; } = new();

    public void Inject(ComponentedNetworkModel model) => _cooldown = FindValue<byte>(model, Constants.Components.COOLDOWN);

    public override void Init(UniversalComponentContainer container) =>
        SubscribeAggregator.Follow(
            _cooldown ?? throw MissingValue(Constants.Components.COOLDOWN),
            cooldown => CooldownProgress.Value = cooldown / (float)byte.MaxValue
        );
}
