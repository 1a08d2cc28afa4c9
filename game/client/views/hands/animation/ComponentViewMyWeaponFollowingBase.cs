namespace Client.Views;

/// <summary>Lets a part of the weapon take its position, but not its rotation, from a pivot that the clips of the hands move.</summary>
public abstract class ComponentViewMyWeaponFollowingBase : AbstractComponentViewMyWeapon
{
    public Transform FollowingRoot { get; set; } = null!;

    protected abstract Vector3 FollowPosition();

    protected override void CustomInit() => EveryFrame(() => FollowingRoot.Position = FollowPosition());
}
