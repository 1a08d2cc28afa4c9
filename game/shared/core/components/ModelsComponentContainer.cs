using EngineCore.NotifierTypes;

namespace Game.Core;

/// <summary>What a screen shows, without the screen.</summary>
public class ViewModelGuiBase;

public class GuiModelShooterBase : ViewModelGuiBase;

/// <summary>A model made of named components. Who shows it and who fills it share the keys and nothing else.</summary>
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
