namespace EngineCore.GuiSystem;

/// <summary>Keeps a touch control invisible for a player who has only used keyboard and mouse.</summary>
sealed class ShownAfterFirstTouch : Component
{
    Group _group = null!;

    protected override void Woken() => _group = Object.Add<Group>();

    protected override void Enabled() => Frame();

    protected override void Frame() => _group.Alpha = World.Input.HasBeenTouched ? 1 : 0;
}
