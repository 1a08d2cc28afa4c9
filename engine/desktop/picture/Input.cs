namespace Engine.Desktop;

/// <summary>The inputs of the shaders that draw meshes, by their locations.</summary>
static class Input
{
    public const int Position = 0,
        Normal = 1,
        Color = 2,
        Uv = 3,
        Joints = 4,
        Weights = 5,
        Place = 6,
        Outward = 10;
}
