/*
 * Adds a character to the 3D preview and hands the weapon or skin chosen by definition id to the
 * view through a model component.
 */
using Game.Client;

namespace EngineCore.View;

public class ViewControllerCharacter3d(IDefinitionHolder definitionHolder, ManagerRenderTextures managerRenderTextures)
    : ViewController3dPreview(managerRenderTextures),
        IView3dCharacter
{
    readonly ModelComponentCharacterEquip _characterEquip = new();

    /// <summary>
    /// Tries the id as a weapon, then as a skin; if it is neither, nothing changes. The two are
    /// kept apart, so a new skin leaves the weapon in place.
    /// </summary>
    public void SetPreviewItem(string? definitionId)
    {
        if (definitionHolder.TryGetTypedDefinition<DefinitionWeapon>(definitionId, out var weapon))
            _characterEquip.Weapon.Value = weapon;
        else if (definitionHolder.TryGetTypedDefinition<DefinitionSkin>(definitionId, out var skin))
            _characterEquip.Skin.Value = skin;
    }

    protected override void CustomInit()
    {
        base.CustomInit();
        Model.RegisterComponent(Keys.CharacterEquip, _characterEquip);
    }
}
