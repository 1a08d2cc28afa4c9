using System.Numerics;
using ApplicationSystems;
using Engine;
using EngineCore.NotifierTypes;

namespace Game.Match;

/// <summary>
/// Moves the body of a character by one fixed step. The server, the client's prediction and the replay of the past all use it,
/// so the same input leads to the same place everywhere.
/// </summary>
public class MovableCharacterComponent
{
    CharacterSettings _characterSettings = null!;
    DefinitionCharacter _definitionCharacter = null!;
    ModelCharacter _modelCharacter = null!;
    int _layerMask;

    /// <summary>X and Z in metres a second, Y in metres a step.</summary>
    public Vector3 Velocity { get; set; }

    /// <summary>The last step's, with what the character did itself.</summary>
    public Vector3 MoveVelocity { get; set; }

    public ExactNormalizedVector2 MoveDirection { get; set; }

    /// <summary>From the start of a jump to the next step on the ground without one.</summary>
    public NotifierProperty<bool> IsJumped { get; } = new();

    public Mover CharacterCollider => _characterSettings.CharacterCollider;

    public Vector3 Position => CharacterCollider.Transform.Position;

    public bool IsGrounded => throw new NotImplementedException();

    public void Init(CharacterSettings character, ModelCharacter model, DefinitionCharacter characterDefinition, bool server)
    {
        _layerMask = Layers.Of(server ? PhysicsLayers.ServerLevel : PhysicsLayers.Level);
        (Velocity, MoveVelocity) = (default, default);
        (_characterSettings, _modelCharacter, _definitionCharacter) = (character, model, characterDefinition);
        Move(model.Position.Value);
    }

    /// <summary>Puts the body somewhere else at once.</summary>
    public void Move(Vector3 position) => CharacterCollider.Transform.Position = position;

    public void MoveByDirection(ExactNormalizedVector2 moveDirection, bool isJump) => throw new NotImplementedException();
}
