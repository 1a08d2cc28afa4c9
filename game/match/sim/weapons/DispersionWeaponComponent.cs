using EngineCore.NotifierTypes;

namespace Game.Match;

public class CrosshairModel
{
    /// <summary>Half the angle of the spread, in degrees.</summary>
    public NotifierProperty<float> DispersionAngle { get; } = new(0f);
}

/// <summary>The spread of the weapon in hand: grows while its holder moves, shrinks while he stands.</summary>
public class DispersionWeaponComponent
{
    public CrosshairModel Model { get; } = new();

    public void Init() { }

    public void Uninit() { }

    public void SetWeaponDefinition(DefinitionWeapon definition) { }

    public void SetAim(bool aim) { }

    public void SetIsMoving(bool isMoving) { }

    public void Tick(float deltaTime) { }
}
