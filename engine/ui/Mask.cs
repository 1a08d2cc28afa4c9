namespace Engine;

/// <summary>Hides what lies outside the rectangle of its object, from pointers too.</summary>
public sealed class Mask : Component
{
}
