/*
 * Turns key presses into influences on two attributes, the maximum and the current health, and
 * logs the changes of both. Woken registers the attributes in a container and builds the
 * InfluenceContainer on it; Frame then advances the influences and adds or removes some by key.
 * MaxHealth and Health exist from construction, so other code can read them before Woken has run.
 */
namespace Game.DevTools;

/// <summary>
/// Health under influences: Q shields, D damages, H heals in five steps, B boosts the maximum by half, R takes a boost away, P tells
/// the health.
/// </summary>
public sealed class RayCastTest : Component
{
    /// <summary>
    /// Ids of the boosts that R can still end, oldest first; R takes the oldest and does nothing
    /// when the list is empty.
    /// </summary>
    readonly List<ID> _boosts = [];
    InfluenceContainer _influences = null!;

    public UshortBasedAttribute MaxHealth { get; } = new(Constants.Attributes.ATTRIBUTE_HP_BASE, 100);

    public UshortAttribute Health { get; } = new HealthAttribute(Constants.Attributes.ATTRIBUTE_HP_CURRENT, 50);

    protected override void Woken()
    {
        var attributes = new AttributeContainer();
        attributes.AddAttribute(MaxHealth.Name, MaxHealth);
        attributes.AddAttribute(Health.Name, Health);
        MaxHealth.Value.OnValueChanged.AddSubscription((_, args) => World.Host.Console.Error($"HandleChange BASE hp: {args.Value}"));
        Health.Value.OnValueChanged.AddSubscription((_, args) => World.Host.Console.Error($"HandleChange hp: {args.Value}"));
        _influences = new(attributes);
    }

    protected override void Frame()
    {
        // Runs before the keys are read, so an influence added in this frame meets its first
        // Execute here in the next one.
        _influences.Execute(World.FrameTime);
        if (World.Input.IsPressed(Key.Q))
            _influences.AddInfluence(new ShieldInfluence(50));
        if (World.Input.IsPressed(Key.D))
            _influences.AddInfluence(new NonOptimizedDamageInfluence(15));
        if (World.Input.IsPressed(Key.H))
            _influences.AddInfluence(new HealInfluence(5, 5));
        if (World.Input.IsPressed(Key.B))
            _boosts.Add(_influences.AddInfluence(new BoostHpInfluence(50)));
        if (World.Input.IsPressed(Key.R) && _boosts.Count > 0)
        {
            _influences.RemoveInfluence(_boosts[0]);
            _boosts.RemoveAt(0);
        }
        if (World.Input.IsPressed(Key.P))
            World.Host.Console.Error($"hp current: {Health.Value.Value}");
    }
}
