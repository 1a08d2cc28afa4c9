using Engine;

namespace EngineCore.GuiSystem;

/// <summary>Registers the templates and settings of all screens of a battle.</summary>
public static class HudTemplates
{
    public static void Register(Library library)
    {
        InputScreenTemplate.Register(library);
        InventoryTemplates.Register(library);
        LayoutEditorTemplate.Register(library);
        AimTemplates.Register(library);
        SpawnScreenTemplates.Register(library);
        MenuTemplates.Register(library);
        BattleScreenTemplates.Register(library);
        KillFeedTemplates.Register(library);
    }
}
