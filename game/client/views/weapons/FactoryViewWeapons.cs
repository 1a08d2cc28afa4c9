/*
 * GetWeapon only takes and injects a view; the caller still has to run ViewWeapon.Init, and gives
 * the view back through DisposeWeapon.
 */
using EngineCore.Pool;

namespace Client.Views;

/// <summary>Hands out the pooled weapons that characters hold.</summary>
public class FactoryViewWeapons(PoolManager poolManager, Container container)
{
    public ViewWeapon GetWeapon(DefinitionWeapon definition)
    {
        var weapon = poolManager.Take<ViewWeapon>(definition.ViewWeaponTemplate, out _);
        // Must precede ViewWeapon.Init, whose Prepare step uses the injected container and
        // calculator.
        container.Inject(weapon);
        return weapon;
    }

    public void DisposeWeapon(ViewWeapon weapon) => EnginePoolableObject.DisposeAny(weapon);
}
