/*
 * Holds what clients need to show and simulate a character: place, movement, look, weapon, team,
 * skin and attributes. The constructor wraps each value in a replicated field, with its own
 * encoding and change test where small differences should not be sent. Applying a snapshot ends in
 * HandleRead, which raises OnDeserialized.
 */
using Game.Utilities;

namespace Game.Match;

public enum StateCharacter
{
    None = 0,
    Live = 1,
    Die = 2,
}

/// <summary>The replicated state of a character.</summary>
public sealed class ModelCharacter : ReplicatedModel
{
    /// <summary>
    /// Made once and reused for each dispatch, so a snapshot allocates no new argument.
    /// </summary>
    readonly GameEventSimpleArg<ModelCharacter> _args;

    public ModelCharacter()
        : base(new SerializerShortMask())
    {
        _args = new(this);
        // Property initialisers cannot refer to this, so the properties that take the model are
        // made here, before the fields below wrap them.
        CurrentWeaponID = new(this);
        MoveDirection = new(this);
        LookDirection = new(this);
        State = new(this);
        Position = new(this);

        var position = new ReplicatedPlace(Position, Constants.EPSILON_T0);
        var weapon = ReplicatedField.Of(CurrentWeaponID);
        var move = ReplicatedField.Of(MoveDirection);
        // Sent as a normalised direction in three bytes, so the length is lost and precision is
        // limited.
        var look = new ReplicatedValue<Vector3>(
            LookDirection,
            (writer, direction) => Utils.WriteNormalizeVector3ToByte3(direction, writer),
            (reader, _) => Utils.ReadNormalizeVector3FromByte3(reader),
            (a, b) => IsOther(a, b, Constants.EPSILON_T1)
        );
        // Sent as a full vector, unlike the look direction, because its length is the speed.
        var velocity = new ReplicatedValue<Vector3>(
            Velocity,
            (writer, vector) => writer.Write(vector),
            (reader, _) => reader.ReadVector3(),
            (a, b) => IsOther(a, b, Constants.EPSILON_T0)
        );
        var jumping = ReplicatedField.Of(IsJumping);
        var state = ReplicatedField.Of(State);
        var team = ReplicatedField.Of(Team);
        var skin = ReplicatedField.Of(DefinitionSkinID);
        // The lists differ in order: the full form has team before skin, the delta skin before
        // team. A change of order must reach both ends.
        Fields = [position, weapon, move, look, velocity, jumping, state, team, skin, .. Attributes.Fields];
        DeltaFields = [position, weapon, move, look, velocity, jumping, state, skin, team, .. Attributes.Fields];
    }

    public NotifierProperty<ID> CurrentWeaponID { get; }

    /// <summary>X and Y are the world's X and Z.</summary>
    public NotifierProperty<ExactNormalizedVector2> MoveDirection { get; }

    public NotifierProperty<bool> IsJumping { get; } = new();

    public NotifierProperty<Vector3> LookDirection { get; }

    public NotifierProperty<Vector3> Velocity { get; } = new();

    public NotifierProperty<StateCharacter> State { get; }

    public NotifierProperty<string?> DefinitionSkinID { get; } = new();

    public NotifierProperty<Vector3> Position { get; }

    public NotifierProperty<TeamNumber> Team { get; } = new();

    public CharacterAttributeContainer Attributes { get; } = new();

    /// <summary>
    /// Goes straight to the current-health attribute, so there is no second value to keep in step.
    /// </summary>
    public ushort Health
    {
        get => Attributes.HealthCurrentAttribute.Value.Value;
        set => Attributes.HealthCurrentAttribute.Value.Value = value;
    }

    public ushort MaxHealth => Attributes.HealthBasedAttribute.Value.Value;

    /// <summary>
    /// None counts as not alive, just like Die.
    /// </summary>
    public bool IsAlive => State.Value == StateCharacter.Live;

    /// <summary>A snapshot has been applied, whether it changed something or not.</summary>
    public GameEvent<GameEventSimpleArg<ModelCharacter>> OnDeserialized { get; } = new();

    protected override void HandleRead() => OnDeserialized.Dispatch(this, _args);

    /// <summary>
    /// Tells whether a vector changed enough to be sent, by moving or by turning. The limit is
    /// compared with the squared distance, so 0.04 would stand for a distance of 0.2. Equal vectors
    /// return early, without the angle calculation.
    /// </summary>
    static bool IsOther(Vector3 a, Vector3 b, float distanceSquared) =>
        a != b && (Vector3.DistanceSquared(a, b) > distanceSquared || Vectors.Angle(a, b) > Constants.EPSILON_T1);
}
