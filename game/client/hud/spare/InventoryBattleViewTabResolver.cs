namespace EngineCore.GuiSystem;

/// <summary>Reserved for slots whose template depends on the weapon. Each strip has a single template, so none uses it.</summary>
public class InventoryBattleViewTabResolver : ViewTabResolver
{
    public override string GetTabView(GUIModelTab modelTab) => throw new NotImplementedException();
}
