/*
 * Listens for character deaths and starts a waiting routine for each. The routine checks every
 * frame until the views of victim and killer exist and the victim's model is dead, then works out
 * a direction and a force and hands them to the victim's ragdoll. If that does not happen by the
 * deadline, it ends without a push.
 */
using Game.Views;

namespace Client.Views;

/// <summary>Pushes each dead character away from its killer, or from the grenade that killed it.</summary>
public class ManagerRagdoll(
    World world,
    ManagerNetworkModelGlobalGameData globalGameData,
    IProcessAggregator processAggregator,
    ManagerViewCharacters managerViewCharacters,
    ManagerViewGameProjectiles managerViewProjectiles,
    ManagerNetworkModelsWeapons managerWeapons,
    IDefinitionHolder definitionHolder
) : IInitializable, IDisposable
{
    /// <summary>Seconds after a death for which the push waits for the victim's state to arrive.</summary>
    const float LIFE_TIME = 7;

    const float DefaultForce = 0.5f;

    readonly SubscribeAggregator _subscribeAggregator = new();

    public void Initialize() => _subscribeAggregator.ListenEvent(globalGameData.BattleEvents.OnCharacterDie, HandleCharacterDie);

    public void Dispose()
    {
        processAggregator.Uninit();
        _subscribeAggregator.Unsubscribe();
    }

    void HandleCharacterDie(object sender, GameEventDieCharacterArgs args)
    {
        // The routine reads the death in later frames, so it gets its own copy instead of the
        // sender's object.
        var death = new GameEventDieCharacterArgs();
        death.Copy(args);
        processAggregator.RegisterIEnumerateProcessor(PushWhenDead(death, world.GameTime + LIFE_TIME));
    }

    /// <summary>The event and the state of a death travel on different channels.</summary>
    IEnumerator PushWhenDead(GameEventDieCharacterArgs death, double deadline)
    {
        while (world.GameTime <= deadline)
        {
            // The view ignores a push while it is alive, so one sent too early would be lost.
            if (
                managerViewCharacters.TryGetViewController(death.Target, out var victim)
                && victim.Model.State.Value == StateCharacter.Die
                && managerViewCharacters.TryGetViewController(death.Killer, out var killer)
            )
            {
                Push(victim, killer.Transform.Position, death);
                yield break;
            }
            yield return null;
        }
    }

    void Push(ClientLogicControllerCharacterBattle victim, Vector3 killer, GameEventDieCharacterArgs death)
    {
        DefinitionWeapon? weapon = null;
        if (death.UseWeapon && managerWeapons.Models.TryGetValue(death.WeaponID, out var model))
            definitionHolder.TryGetTypedDefinition(model.DefinitionID, out weapon);
        var place = victim.Transform.Position;
        // A hand grenade whose view still exists throws the body away from itself, otherwise the
        // killer's position counts. Over level ground the push rises about 35 degrees for the
        // grenade (0.7 up to 1 along) and 45 degrees in the other case. The ragdoll normalizes the
        // direction, so the length of the sum does not matter.
        var direction =
            weapon is DefinitionWeaponGrenadeHandThrower
            && death.IsProjectileKiller
            && managerViewProjectiles.TryGetViewController(death.ProjectileId, out var grenade)
                ? Vectors.Normalize(place - grenade.ViewRoot.Transform.Position) + Vector3.UnitY * 0.7f
                : Vectors.Normalize(Vectors.Normalize(place - killer) + Vector3.UnitY);
        victim.RagdollShoot(direction, weapon?.RagdollForce ?? DefaultForce, death.HitType);
    }
}
