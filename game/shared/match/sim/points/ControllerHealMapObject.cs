/*
 * Heals a living, hurt character that touches the trigger, then hides the pickup until its
 * cooldown ends. CustomInit reads the heal amount and cooldown from a second, linked definition.
 * HandleTriggerStay filters the contacts and Heal applies the effect, after which the CoolDown
 * coroutine counts down and makes the pickup available again.
 */
namespace Game.Match;

/// <summary>A pickup that heals whoever is hurt and walks into it. Then it is gone for a while.</summary>
public class ControllerHealMapObject : ControllerMapObject<ModelHealMapObject, DefinitionComponentedEngineComponent>
{
    [Inject]
    readonly IDefinitionHolder _definitionHolder = null!;

    [Inject]
    readonly ManagerNetworkModelsCharacters _managerNetworkModelsCharacters = null!;

    TriggerWatcher _trigger = null!;
    Cooldown _cooldown;
    float _cooldownSeconds;
    float _heal;

    protected override void CustomInit()
    {
        base.CustomInit();
        var link = Definition.GetComponent<DefinitionComponentString>(Constants.Components.DEFINITION_LINK).Value;
        // The link must name a definition with components, or the cast throws.
        var values = (IDefinitionComponented)_definitionHolder[link];
        _heal = values.GetComponent<DefinitionComponentFloat>(Constants.Components.HEAL).Value;
        _cooldownSeconds = values.GetComponent<DefinitionComponentFloat>(Constants.Components.COOLDOWN).Value;
        Root.Set(Definition.Place!.Position, Definition.Place.Rotation);
        _trigger = Root.Object.Get<TriggerWatcher>()!;
        // Listens to staying rather than entering, so a character hurt while already standing here
        // is healed too.
        SubscribeAggregator.ListenEvent(_trigger.OnTriggerStayEvent, HandleTriggerStay);
    }

    void HandleTriggerStay(object sender, GameEventSimpleArg<Collider> args)
    {
        if (
            Model.State.Value.Value == DestroyableState.Normal
            && _managerNetworkModelsCharacters.FindOwner(args.value) is { State.Value: StateCharacter.Live } character
        )
            Heal(character.Attributes);
    }

    void Heal(CharacterAttributeContainer attributes)
    {
        var health = attributes.HealthCurrentAttribute.Value;
        var max = attributes.HealthBasedAttribute.Value.Value;
        // Full health returns before anything changes, so the pickup is not used up.
        if (health.Value >= max)
            return;
        // The sum is capped at the maximum: 90 health plus a heal of 25.4 gives 115, stored as 100
        // when the maximum is 100.
        health.Value = (ushort)Math.Clamp(health.Value + MathF.Round(_heal), 0, max);
        _trigger.IsEnabled = false;
        Model.State.Value.Value = DestroyableState.Destroyed;
        _cooldown.Start(Time, _cooldownSeconds);
        // Must be written before the coroutine starts, because its loop ends at once when this
        // value is 0.
        Model.Cooldown.Value.Value = _cooldown.GetLeft(Time);
        ProcessAggregator.RegisterIEnumerateProcessor(CoolDown());
    }

    IEnumerator CoolDown()
    {
        while (Model.Cooldown.Value.Value > 0)
        {
            Model.Cooldown.Value.Value = _cooldown.GetLeft(Time);
            yield return null;
        }
        Model.State.Value.Value = DestroyableState.Normal;
        _trigger.IsEnabled = true;
    }
}
