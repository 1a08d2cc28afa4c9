namespace Client.Views;

/// <summary>Where a weapon sits in one look of the hands, and where those hands go when it is zoomed.</summary>
public record CustomOffsetForHandSettings(
    string HandID,
    Vector3 WeaponPositionOffset,
    Vector3 HandPositionOffsetAtZoom,
    Vector3 HandEulerOffsetAtZoom
);

/// <summary>The weapon in the player's own hands.</summary>
public class ViewMyWeapon : WeaponViewBase<AbstractComponentViewMyWeapon>
{
    /// <summary>True while the hands are in their shooting state.</summary>
    public NotifierProperty<bool> IsShooting { get; } = new();

    /// <summary>The set of controls that this weapon is used with.</summary>
    public string InputVariantID { get; set; } = GUIControllerPlayerInputScreen.VariantAssault;

    public List<CustomOffsetForHandSettings> CustomOffsetForHandSettings { get; } = [];

    public Vector3 CurrentWeaponOffset { get; set; }

    public ViewMyHand Hand { get; private set; } = null!;

    public ModelWeapon WeaponModel { get; private set; } = null!;

    /// <summary>In the order of the components.</summary>
    public List<IAimViewMyWeaponComponent> AimComponents { get; } = [];

    public void Init(ViewMyHand hand, ModelWeapon model, DefinitionWeapon definition)
    {
        Hand = hand;
        WeaponModel = model;
        CurrentWeaponOffset = GetOffsetForHand(hand.CurrentHandAnimationSettings.ID);
        Transform.Attach(hand.CurrentHandAnimationSettings.WeaponPivot);
        Transform.LocalPosition = CurrentWeaponOffset;
        Prepare(model, definition);
        AimComponents.Clear();
        GetCustomComponents(AimComponents);
        foreach (var component in Components)
            component.Init(this, hand);
    }

    public override void Uninit()
    {
        IsShooting.Value = false;
        base.Uninit();
    }

    public Vector3 GetOffsetForHand(string? handId) => FindOffsets(handId)?.WeaponPositionOffset ?? default;

    public Vector3 GetOffsetZoomForHand(string? handId) => FindOffsets(handId)?.HandPositionOffsetAtZoom ?? default;

    public Vector3 GetEulerOffsetZoomForHand(string? handId) => FindOffsets(handId)?.HandEulerOffsetAtZoom ?? default;

    CustomOffsetForHandSettings? FindOffsets(string? handId) =>
        string.IsNullOrEmpty(handId) ? null : CustomOffsetForHandSettings.Find(offsets => offsets.HandID == handId);
}
