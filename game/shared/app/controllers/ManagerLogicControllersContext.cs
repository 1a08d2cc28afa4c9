using Engine;

namespace App;

/// <summary>Makes each controller of the bindings of a container.</summary>
public class ManagerLogicControllersContext(Container context) : ManagerControllerBase
{
    protected override T Create<T>() => context.Make<T>();
}
