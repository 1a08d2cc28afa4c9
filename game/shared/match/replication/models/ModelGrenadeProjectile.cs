/*
 * Keeps a grenade's values in components registered by name, so that views can look them up. The
 * constructor then wraps the values of those same components in replicated fields, so a received
 * snapshot reaches views through the components. Full and delta forms share one list and therefore
 * one order.
 */
namespace Game.Match;

/// <summary>A hand grenade in flight. It is destroyed when it has exploded.</summary>
public sealed class ModelGrenadeProjectile : ModelProjectile
{
    public ModelGrenadeProjectile()
    {
        // Registration hands back the component, which the typed property keeps. All components
        // must exist before the field list below takes their values.
        Position = Components.RegisterComponent(Constants.Components.POSITION, new ModelComponentVector3());
        State = Components.RegisterComponent(Constants.Components.STATE, new ModelComponentGeneric<DestroyableState>());
        Team = Components.RegisterComponent(Constants.Components.TEAM, new ModelComponentGeneric<TeamNumber>());
        OwnerId = Components.RegisterComponent(Constants.Components.OWNER, new ModelComponentGeneric<ID>());
        WeaponOwnerId = Components.RegisterComponent(Constants.Components.WEAPON_OWNER, new ModelComponentGeneric<ID>());
        Fields = DeltaFields = [
            new ReplicatedPlace(Position.Value, Constants.EPSILON_T2),
            ReplicatedField.Of(State.Value),
            ReplicatedField.Of(Team.Value),
            ReplicatedField.Of(OwnerId.Value),
            ReplicatedField.Of(WeaponOwnerId.Value),
        ];
    }

    public ModelComponentVector3 Position { get; }

    public ModelComponentGeneric<DestroyableState> State { get; }

    public ModelComponentGeneric<TeamNumber> Team { get; }

    /// <summary>The character that threw it.</summary>
    public ModelComponentGeneric<ID> OwnerId { get; }

    public ModelComponentGeneric<ID> WeaponOwnerId { get; }
}
