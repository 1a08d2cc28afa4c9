namespace Engine;

/// <summary>Shows a mesh that bones move. Each bone is the first object of its name below <see cref="Root"/>.</summary>
public sealed class SkinnedMeshRenderer : Renderer
{
    /// <summary>The mesh, or null to show nothing. Another one finds its bones by name again.</summary>
    public Mesh? Mesh { get; set; }

    /// <summary>The object below which the bones stand; the parent of this one unless set.</summary>
    public Transform Root { get => field ?? Transform.Parent ?? Transform; set; }

    /// <inheritdoc/>
    public override Bounds Bounds => throw new NotImplementedException();
}
