namespace Game.Client;

/// <summary>Makes the lobby's 3D previews. Disposing a preview releases it.</summary>
public interface IFactory3dView
{
    IView3dCharacter CreateCharacterView();

    /// <param name="viewAssetId">The path of the item's template.</param>
    IView3dItem CreateItem3dView(string viewAssetId);
}

/// <summary>An object that its own camera renders into a texture.</summary>
public interface IView3dItem : IDisposable
{
    RenderTexture? RenderTexture { get; }

    void DoRotate(Vector2 touchDeltaPosition);
    void SetPosition(Vector3 position);
}

public interface IView3dCharacter : IView3dItem
{
    /// <summary>Gives the character this weapon or skin. Any other id changes nothing.</summary>
    void SetPreviewItem(string? definitionId);
}
