namespace App;

/// <summary>Creates controllers through a container.</summary>
public class ManagerLogicControllersContext(Container context) : ManagerControllerBase
{
    protected override T Create<T>() => context.Make<T>();
}
