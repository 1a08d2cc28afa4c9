namespace Game.Match;

/// <summary>A weapon as the character controller sees it.</summary>
public interface IControllerWeapon : IControllerDef
{
    new DefinitionWeapon Definition { get; }
    ModelWeapon Model { get; }

    /// <summary>The weapon's values at its current level.</summary>
    WeaponInfo LevelWeaponInfo { get; }

    bool CanShooting();

    bool CanReload();

    /// <summary>Draws the weapon.</summary>
    void Activate();

    /// <summary>Holsters the weapon.</summary>
    void Deactivate();

    void Reload();

    /// <summary>Fills the magazine at once.</summary>
    void ReloadImmediately();

    void Restore();

    /// <param name="dispersion">Half the angle of the spread, in degrees.</param>
    /// <param name="visibleWorldTime">The moment of the battle that the shooter saw.</param>
    void Shooting(Vector3 shootingPosition, Vector3 shootingDirection, float dispersion, float visibleWorldTime, TeamNumber teamOwner);

    void StopShooting();

    /// <summary>Requests aiming. Some weapons refuse; the model shows the result.</summary>
    void ChangeAim(bool isAim);

    void SetLevel(int level);

    /// <summary>Applies the inventory item's values. Call it before initialisation.</summary>
    void Setup(IInventoryDescription description);

    /// <summary>Whether it is the inventory item with its present values.</summary>
    bool Matches(IInventoryDescription description);
}

public interface IGrenadeController
{
    /// <summary>False if it can't throw now.</summary>
    bool Throw(Vector3 position, Vector3 direction, Vector3 additionalForce, TeamNumber teamOwner);
}
