using System.Numerics;
using Engine;

namespace EngineCore.GuiSystem;

/// <summary>Shows the beginning of a list whenever its screen opens, wherever the last user left it.</summary>
sealed class ScrolledToStart : Component
{
    protected override void Enabled() => Object.Get<ScrollView>()!.Position = Vector2.Zero;
}
