/*
 * Shows the skin and the weapon that the model announces on the preview character. A change of
 * Skin leads to Dress, which swaps the skin and its materials, and a change of Weapon to Arm,
 * which swaps the held copy. The component owns one weapon copy at a time and destroys it when it
 * is uninitialized.
 */
using Client.Views;

namespace EngineCore.View;

public class ModelComponentCharacterEquip : ModelComponentBase
{
    public NotifierProperty<DefinitionSkin?> Skin { get; } = new();
    public NotifierProperty<DefinitionWeapon?> Weapon { get; } = new();
}

/// <summary>Dresses and arms the preview character.</summary>
public class ViewComponentCharacterEquip : GuiViewComponentBase<ModelComponentCharacterEquip>
{
    SceneObject? _currentWeapon;

    public ViewCharacter ViewCharacter { get; set; } = null!;

    /// <summary>The preview's material. Each material of a skin is replaced by a copy of it with that skin's texture and colour.</summary>
    public Material ViewCharacterMaterial { get; set; } = new(Material.Lit);

    protected override void CustomInit()
    {
        // Dress needs a skin, so Skin must not be set back to null. Weapon may be null, which
        // disarms the character.
        Listen(Model.Skin.OnValueChanged, (_, args) => Dress(args.Value!));
        Listen(Model.Weapon.OnValueChanged, (_, args) => Arm(args.Value));
    }

    protected override void CustomUninit() => Arm(null);

    void Dress(DefinitionSkin skin)
    {
        ViewCharacter.SetSkin(skin);
        ViewCharacter.SetSkinMaterial([.. skin.Materials.Select(link => link.Value).OfType<Material>().Select(CopyPattern)]);
    }

    Material CopyPattern(Material source)
    {
        // Each source gets a copy of its own; writing to the one pattern would give all parts the
        // texture and colour of the last.
        var copy = ViewCharacterMaterial.Copy();
        copy.MainTexture = source.MainTexture;
        copy.Color = source.Color;
        return copy;
    }

    void Arm(DefinitionWeapon? weapon)
    {
        if (_currentWeapon.Exists())
            _currentWeapon.Destroy();
        // A weapon without a template counts as no weapon. Then the right hand's IK is turned off
        // and the left hand's target cleared, so that neither is held to a weapon that is gone.
        _currentWeapon = weapon?.ViewWeaponTemplate?.Value is { } template ? World.Copy(template) : null;
        ViewCharacter.EnabledRightHandIK = _currentWeapon is not null;
        if (_currentWeapon is null)
            ViewCharacter.SetIKTargetLeftHand(null);
        else
            ComponentViewWeaponCommonSetupRoot.Setup(_currentWeapon.Get<ViewWeapon>()!, ViewCharacter);
    }
}
