namespace Game.Match;

/// <summary>What all bot brains share.</summary>
public class DefinitionAiCharacter : DefinitionBase
{
    public const string Id = "definition_character_ai";

    /// <summary>Has an <see cref="AiAdapterBehaviourTree"/> on its root.</summary>
    public ResourceLink<SceneObject>? AiTemplate;

    /// <summary>The turn speed in degrees per second, by the angle that is left to the aim point.</summary>
    public Curve AimCurve = new();
}
