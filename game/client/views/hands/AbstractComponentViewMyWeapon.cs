namespace Client.Views;

/// <summary>One thing that the weapon in the player's own hands does.</summary>
public abstract class AbstractComponentViewMyWeapon : WeaponComponentBase
{
    protected ViewMyWeapon ViewMyWeapon { get; private set; } = null!;

    protected ViewMyHand Hand { get; private set; } = null!;

    public void Init(ViewMyWeapon view, ViewMyHand hand)
    {
        ViewMyWeapon = view;
        Hand = hand;
        CustomInit();
    }
}
