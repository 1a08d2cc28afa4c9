namespace Game.Match;

/// <summary>The client controller of a replicated entity, as its view manager sees it.</summary>
public interface IView
{
    ID ID { get; }
    IModel Model { get; }
    IDefinition Definition { get; }

    /// <summary>The entity's map object.</summary>
    Transform Owner { get; }

    SceneObject ViewRoot { get; }

    void Init(Transform owner, IModel? model, IDefinition? definition);

    void Uninit();
}
