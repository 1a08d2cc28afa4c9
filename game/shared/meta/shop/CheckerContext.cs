using System.Diagnostics.CodeAnalysis;

namespace ApplicationSystems.DataModels;

/// <summary>What a condition may look at.</summary>
public class CheckerContext(ModelPlayerState playerState, IUnixDateTime unixDateTime, IDefinitionHolder definitionHolder)
    : IModelPlayerState
{
    readonly ContextComponented _componented = new();

    public IDefinitionHolder DefinitionHolder => definitionHolder;

    /// <summary>The offer whose condition is being evaluated.</summary>
    public string OfferId { get; set; } = "";

    public long UtcNow => unixDateTime.UtcNow;

    /// <summary>A condition cannot replace the state: setting it does nothing.</summary>
    public ModelPlayerState PlayerState
    {
        get => playerState;
        set { }
    }

    public void AddComponent(Type type, object component) => _componented.AddComponent(type, component);

    public bool TryGet<T>([NotNullWhen(true)] out T? component, out string error) => _componented.TryGet(out component, out error);
}
