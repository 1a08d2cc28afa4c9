namespace Client.Views;

/// <summary>The root of a model of the player's hands.</summary>
public class HandAnimationSettings : Component
{
    /// <summary>Names this look of the hands. Weapons keep their offsets under it.</summary>
    public string ID { get; set; } = "";

    public Animator Animator { get; set; } = null!;

    /// <summary>Seconds of the activate clip at normal speed.</summary>
    public float ActivateNormalTime { get; set; } = 1;

    /// <summary>Seconds of the reload clip at normal speed.</summary>
    public float ReloadNormalTime { get; set; } = 1;

    public Transform WeaponPivot { get; set; } = null!;

    public Transform MagazinePivot { get; set; } = null!;

    public Transform SliderPivot { get; set; } = null!;

    public AnimationEventReceiver AnimationEvents { get; set; } = null!;
}
