namespace Game.Match;

/// <summary>A pickup that heals. It is destroyed while it waits to come back.</summary>
public sealed class ModelHealMapObject : ModelMapObject
{
    public ModelHealMapObject()
    {
        Cooldown = Components.RegisterComponent(Constants.Components.COOLDOWN, new ModelComponentGeneric<byte>());
        State = Components.RegisterComponent(Constants.Components.STATE, new ModelComponentGeneric<DestroyableState>());
        Fields = DeltaFields = [ReplicatedField.Of(Cooldown.Value), ReplicatedField.Of(State.Value)];
    }

    /// <summary>Falls from 254 after a pickup to 0 when it is back.</summary>
    public ModelComponentGeneric<byte> Cooldown { get; }

    public ModelComponentGeneric<DestroyableState> State { get; }
}
