namespace EngineCore.GuiSystem;

/// <summary>Scrolls a pooled list back to its start whenever its screen opens.</summary>
sealed class ScrolledToStart : Component
{
    protected override void Enabled() => Object.Get<ScrollView>()!.Position = Vector2.Zero;
}
