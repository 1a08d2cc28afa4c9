/*
 * Between Initialize and Dispose, handles WeaponShoot messages by finding the model by weapon ID
 * and dispatching its OnShoot. ComponentViewWeaponSlowShooting listens to that event, plays the
 * animation and passes the shot on.
 */
using Game.Battle.Net;
using NotEngineApplication.Network.UDP;

namespace Client.Views;

/// <summary>Turns the server's message of a single shot into the event of that weapon's model.</summary>
public class ManagerWeaponsClient(ManagerNetworkModelsWeapons managerWeaponModels, IUDPClient client) : IInitializable, IDisposable
{
    /// <summary>
    /// One instance is refilled for each message, so its WeaponID holds only until the next
    /// Deserialize.
    /// </summary>
    readonly MessageWeaponShoot _messageWeaponShoot = new();

    public void Initialize() => client.RegisterNetworkHandler(NetMsgType.WeaponShoot, HandleWeaponShoot);

    public void Dispose() => client.UnregisterNetworkHandler(NetMsgType.WeaponShoot, HandleWeaponShoot);

    void HandleWeaponShoot(NetMessage message)
    {
        _messageWeaponShoot.Deserialize(message.Reader);
        // A shot for a weapon without a model here is dropped silently.
        if (managerWeaponModels.Models.TryGetValue(_messageWeaponShoot.WeaponID, out var weapon))
            weapon.OnShoot.Dispatch(this, GameEventArgs.Empty);
    }
}
