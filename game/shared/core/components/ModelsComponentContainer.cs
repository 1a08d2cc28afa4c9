namespace Game.Core;

/// <summary>The base of view models.</summary>
public class ViewModelGuiBase;

public class GuiModelShooterBase : ViewModelGuiBase;

/// <summary>A view model of keyed components. Controller and view share only the keys.</summary>
public class ModelsComponentContainer : GuiModelShooterBase
{
    public NotifierDictionary<string, ModelComponentBase> ComponentsModels { get; } = [];

    public T RegisterComponent<T>(string id, T component)
        where T : ModelComponentBase
    {
        ComponentsModels.Add(id, component);
        return component;
    }
}
