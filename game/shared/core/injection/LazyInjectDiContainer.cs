namespace App.DependencyInjection;

/// <summary>An id registry that keeps a container at hand. Resolving does not consult the container.</summary>
public class LazyInjectDiContainer(Container container) : DIContainer
{
    public Container Container { get; } = container;
}
