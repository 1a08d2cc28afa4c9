using System.Numerics;

namespace Game.Match;

/// <summary>A weapon, as the character that carries it knows it.</summary>
public interface IControllerWeapon : IControllerDef
{
    new DefinitionWeapon Definition { get; }
    ModelWeapon Model { get; }

    /// <summary>Of its current level.</summary>
    WeaponInfo LevelWeaponInfo { get; }

    bool CanShooting();

    bool CanReload();

    /// <summary>Taken in hand.</summary>
    void Activate();

    /// <summary>Put away.</summary>
    void Deactivate();

    void Reload();

    /// <summary>Takes no time.</summary>
    void ReloadImmediately();

    void Restore();

    /// <param name="dispersion">Half the angle of the spread, in degrees.</param>
    /// <param name="visibleWorldTime">The moment of the battle that the shooter saw.</param>
    void Shooting(Vector3 shootingPosition, Vector3 shootingDirection, float dispersion, float visibleWorldTime, TeamNumber teamOwner);

    void StopShooting();

    /// <summary>Some weapons refuse: the model tells.</summary>
    void ChangeAim(bool isAim);

    void SetLevel(int level);

    /// <summary>Before it begins.</summary>
    void Setup(IInventoryDescription description);
}

public interface IGrenadeController
{
    /// <summary>False if it can't throw now.</summary>
    bool Throw(Vector3 position, Vector3 direction, Vector3 additionalForce, TeamNumber teamOwner);
}
