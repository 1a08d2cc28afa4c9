/*
 * Links a player's account to the character under control. Four values are replicated through one
 * list for full and delta forms, and each applied snapshot raises OnDeserialize through
 * HandleRead.
 */
namespace Game.Match;

public enum RoleStates
{
    Disable = 0,
    ControlledCharacter = 1,
}

/// <summary>Which player controls which character.</summary>
public sealed class ModelRole : ReplicatedModel
{
    /// <summary>
    /// These two are notifiers so that they can be wrapped as replicated fields, but outside they
    /// appear only as plain values.
    /// </summary>
    readonly NotifierProperty<int> _ownerPlayerID = new();
    readonly NotifierProperty<bool> _hasCharacter = new();

    public ModelRole()
        : base(new SerializerShortMask())
    {
        State = new(this);
        ControlledCharacterID = new(this);
        Fields = DeltaFields = [
            ReplicatedField.Of(_ownerPlayerID),
            ReplicatedField.Of(_hasCharacter),
            ReplicatedField.Of(ControlledCharacterID),
            ReplicatedField.Of(State),
        ];
    }

    /// <summary>A snapshot has been applied, whether it changed something or not.</summary>
    public GameEvent<GameEventArgs> OnDeserialize { get; } = new();

    public NotifierProperty<RoleStates> State { get; }

    public NotifierProperty<ID> ControlledCharacterID { get; }

    /// <summary>The account of the player.</summary>
    public int OwnerPlayerID
    {
        get => _ownerPlayerID.Value;
        set => _ownerPlayerID.Value = value;
    }

    /// <summary>
    /// Replicated separately and not derived from ControlledCharacterID, so code that changes one
    /// must keep the other in step.
    /// </summary>
    public bool HasCharacter
    {
        get => _hasCharacter.Value;
        set => _hasCharacter.Value = value;
    }

    /// <summary>
    /// The argument is empty, so listeners read the new state from the model itself.
    /// </summary>
    protected override void HandleRead() => OnDeserialize.Dispatch(this, GameEventArgs.Empty);
}
