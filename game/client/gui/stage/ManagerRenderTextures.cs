namespace EngineCore.GuiSystem;

/// <summary>Creates the textures that 3D previews are drawn into, and releases those that are left when its owner ends.</summary>
public class ManagerRenderTextures : IDisposable
{
    /// <summary>Previews fill most of a large screen's height, where they would look blurred at their size in canvas units.</summary>
    const int Oversampling = 2;

    readonly List<RenderTexture> _renderTextures = [];

    public RenderTexture CreateRenderTexture(int width, int height)
    {
        var texture = new RenderTexture(width, height) { Oversampling = Oversampling };
        _renderTextures.Add(texture);
        return texture;
    }

    public void ReleaseRenderTexture(RenderTexture? texture)
    {
        if (texture is null)
            return;
        _renderTextures.Remove(texture);
        texture.Release();
    }

    public void Dispose()
    {
        while (_renderTextures.Count > 0)
            ReleaseRenderTexture(_renderTextures[^1]);
    }
}
