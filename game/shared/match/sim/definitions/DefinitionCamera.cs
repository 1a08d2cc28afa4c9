namespace Game.Match;

/// <summary>Tunes the camera after the player's death.</summary>
public class DefinitionCamera : DefinitionBase
{
    public const string Id = "definition_camera";

    public float HeightOffsetAtSelfDeath = 3;
    public float DistanceOffsetAtSelfDeath = 8;
    public float HeightOffsetAtKillerDeath = 0.5f;
    public float DistanceOffsetAtKillerDeath = 3;
    public float DistanceOffsetBackwardAtKillerDeath = 1;

    /// <summary>Seconds for which the camera looks from the own body to the killer before it goes over to him.</summary>
    public float TimeWatchKillerAndMe = 3;
    public float LerpSpeed = 1;
}
