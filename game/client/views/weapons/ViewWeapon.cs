namespace Client.Views;

/// <summary>Where a weapon sits on the pivot of one kind of character. The rotation is in degrees.</summary>
public record CustomOffsetForCharacterSettings(string CharacterID, Vector3 WeaponPositionOffset, Vector3 WeaponRotationOffset);

/// <summary>A weapon in the hands of a character, as others see it.</summary>
public class ViewWeapon : WeaponViewBase<ComponentViewWeaponBase>
{
    ViewCharacterBase? _holder;
    Vector3 _magazineRest;

    public List<CustomOffsetForCharacterSettings> CustomOffsetForCharacterSettings { get; } = [];

    /// <summary>Where the left hand grips it.</summary>
    public Transform? LeftHandIkPivot { get; set; }

    /// <summary>The part that leaves with the left hand during a reload.</summary>
    public Transform? Magazine { get; set; }

    public ModelWeapon Model { get; private set; } = null!;

    public ClientLogicControllerCharacterBattle Character { get; private set; } = null!;

    public NotifierProperty<bool> IsMyWeapon { get; } = new();

    public void Init(ClientLogicControllerCharacterBattle character, ModelWeapon model, DefinitionWeapon definition, bool isMyWeapon)
    {
        Model = model;
        Character = character;
        IsMyWeapon.Value = isMyWeapon;
        Prepare(model, definition);
        foreach (var component in Components)
            component.Init(this);
    }

    public override void Uninit()
    {
        Character.ViewCharacter.SetIKTargetLeftHand(null);
        base.Uninit();
    }

    public (Vector3 Position, Vector3 Euler) GetOffsetWeaponForCharacter(string? viewCharacterID) =>
        !string.IsNullOrEmpty(viewCharacterID)
        && CustomOffsetForCharacterSettings.Find(offset => offset.CharacterID == viewCharacterID) is { } found
            ? (found.WeaponPositionOffset, found.WeaponRotationOffset)
            : default;

    /// <summary>
    /// Puts the weapon on one of a character's pivots, with the offset for that character. It is seen by the same cameras as he.
    /// </summary>
    public void Mount(ViewCharacterBase character, Transform pivot)
    {
        _holder = character;
        var (position, euler) = GetOffsetWeaponForCharacter(character.ViewID);
        Transform.SetParent(pivot, keepWorld: false);
        Transform.LocalPosition = position;
        Transform.LocalEuler = euler;
        Object.SetLayerBelow(pivot.Object.Layer);
    }

    protected override void Woken() => _magazineRest = Magazine?.LocalPosition ?? default;

    protected override void Late()
    {
        if (Magazine is not null && _holder is { PivotMagazine: { } pivot } && Transform.Parent == _holder.PivotWeapon)
            Magazine.Set(pivot.ToWorld(_magazineRest), pivot.Rotation);
    }
}
