namespace Client;

/// <summary>The objects of the lobby scene with which a character can be shown.</summary>
public class DefinitionSceneLobby : DefinitionBase
{
    public const string Id = "DefinitionSceneLobby";

    public SceneObject? viewCharacter;
    public Material? viewCharacterMaterial;
    public Transform? viewDirParent;
    public Transform? viewDirChild;
    public Camera? characterViewCamera;
}

public class DefinitionButtonStyle
{
    public Color textColor;
    public Color backColor;
    public Color back2Color;
}
