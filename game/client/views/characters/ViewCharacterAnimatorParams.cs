/*
 * Holds the animator's parameter and layer names as constant strings. They are matched by text at
 * run time, so a rename has to be made here and in the graph together.
 */
namespace Client.Views;

/// <summary>The names that a character view and its animator graph share.</summary>
public static class ViewCharacterAnimatorParams
{
    public const string MOVE_X_DIRECTION_PROPERTY_NAME = "MoveX";
    public const string MOVE_Y_DIRECTION_PROPERTY_NAME = "MoveY";
    public const string IS_MOVING_PROPERTY_NAME = "IsMoving";
    public const string IS_DEAD_PROPERTY_NAME = "IsDead";
    public const string JUMP_PROPERTY_NAME = "IsJumping";
    public const string RELOAD_PROPERTY_NAME = "IsReloading";
    public const string THROW_GRENADE_PROPERTY_NAME = "Throw";
    /// <summary>
    /// Fired when the shooting type already has the wanted value, since setting the same number
    /// again would change nothing.
    /// </summary>
    public const string REPEAT_SHOOTING_TRIGGER_PROPERTY_NAME = "RepeatShot";
    public const string SHOOTING_TYPE_PROPERTY_NAME = "ShootingType";
    public const string HOLDS_GRENADE_PROPERTY_NAME = "HoldsGrenade";
    public const string ATTACK_PROPERTY_NAME = "Attack";
    public const string BASE_LAYER_NAME = "Base";
    public const string UPPER_BODY_LAYER_NAME = "UpperBody";
}
