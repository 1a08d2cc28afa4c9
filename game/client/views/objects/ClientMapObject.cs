namespace Client.Views;

/// <summary>An object that stands where the level puts it, such as a pickup. Its components do the rest.</summary>
public class ClientMapObject : ClientControllerEntity<ModelMapObject, DefinitionComponentedEngineComponent>
{
    protected override void CustomInit()
    {
        base.CustomInit();
        Transform.Position = Definition.Place!.Position;
    }
}
