namespace Game.Components;

/// <summary>Shows one object while the entity is whole and another while it is destroyed.</summary>
public class ClientComponentSceneObjectActiveByState : ClientComponentByStateBase
{
    public SceneObject WhenNormal { get; set; } = null!;

    public SceneObject WhenDestroyed { get; set; } = null!;

    public override void Init(UniversalComponentContainer container)
    {
        HandleChangeState(CurrentState.Value);
        base.Init(container);
    }

    protected override void HandleChangeState(DestroyableState state)
    {
        WhenNormal.Active = state == DestroyableState.Normal;
        WhenDestroyed.Active = state == DestroyableState.Destroyed;
    }
}
