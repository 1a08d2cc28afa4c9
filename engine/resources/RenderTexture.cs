namespace Engine;

/// <summary>A texture that cameras draw into. Exists at once, opaque black, with 32 bits of colour and 16 of depth.</summary>
public sealed class RenderTexture(int width, int height) : Texture("", width, height)
{
    /// <summary>
    /// The oversampling factor along each side: with 2, four pixels are drawn for each one of its size. It keeps the texture sharp where it
    /// is shown enlarged.
    /// </summary>
    public int Oversampling { get; init; } = 1;

    /// <summary>True once nobody needs it any more: its memory may go.</summary>
    public bool IsReleased { get; private set; }

    /// <summary>Frees its memory. A second call does nothing.</summary>
    public void Release() => IsReleased = true;
}
