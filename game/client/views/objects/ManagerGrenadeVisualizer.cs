/*
 * Keeps a dictionary of marked grenades, by view ID, in step with the projectile views between
 * StartVisualize and StopVisualize. Views enter it from the manager's current list or its create
 * event and leave on its remove event. A routine then refreshes each marker's visibility and
 * camera distance every frame.
 */
using Client.Views;
using Game.Components;

namespace Game.Views;

/// <summary>
/// Marks every live grenade with a circle in the colour of its side while the player controls a character. The explosion is heard from
/// the grenade's own view, so also by a player whom it kills.
/// </summary>
public class ManagerGrenadeVisualizer(
    CameraController camera,
    ManagerViewGameProjectiles managerProjectiles,
    IProcessAggregator processAggregator
) : IDisposable
{
    readonly SubscribeAggregator _subscriber = new();
    readonly Dictionary<ID, MarkedGrenade> _viewGrenades = [];
    TeamNumber? _team;

    public void StartVisualize(TeamNumber team)
    {
        // Repeating the current team keeps the running markers; another team rebuilds them all,
        // because a marker's colour is set only when it is added.
        if (_team == team)
            return;
        StopVisualize();
        // Set after StopVisualize, which clears it, and before TryMark, which compares it with
        // each grenade's team.
        _team = team;
        _subscriber.ListenEvent(managerProjectiles.OnCreateView, (_, args) => TryMark(args.Value));
        _subscriber.ListenEvent(managerProjectiles.OnRemoveView, (_, args) => _viewGrenades.Remove(args.Value));
        // Grenades already in flight raise no create event any more.
        foreach (var view in managerProjectiles.ViewControllers)
            TryMark(view);
        processAggregator.RegisterIEnumerateProcessor(Routines.EveryFrame(UpdateMarkers));
    }

    public void StopVisualize()
    {
        _team = null;
        _subscriber.Unsubscribe();
        processAggregator.Uninit();
        foreach (var grenade in _viewGrenades.Values)
            grenade.Marker.ChangeActiveMarker(false);
        // Without this a restart would add the same IDs again, and Add throws on a duplicate key.
        _viewGrenades.Clear();
    }

    public void Dispose() => StopVisualize();

    void TryMark(IView view)
    {
        // Other projectiles lack the grenade component and are passed over.
        if (
            view is not IComponentContainer { ComponentContainer: var components }
            || components.GetCustomComponent<ClientComponentGrenade>() is not { } body
        )
            return;
        var grenade = new MarkedGrenade(
            (ModelGrenadeProjectile)view.Model,
            body,
            components.GetCustomComponent<ClientComponentCircleMarker>()!
        );
        grenade.Marker.SetColor(grenade.Model.Team.Value.Value == _team);
        _viewGrenades.Add(view.ID, grenade);
        UpdateMarker(grenade);
    }

    void UpdateMarkers()
    {
        foreach (var grenade in _viewGrenades.Values)
            UpdateMarker(grenade);
    }

    void UpdateMarker(MarkedGrenade grenade)
    {
        // An exploded grenade loses its circle even while its view still exists.
        grenade.Marker.ChangeActiveMarker(grenade.Model.State.Value.Value == DestroyableState.Normal);
        grenade.Marker.SetCameraDistance(Vector3.Distance(camera.Camera.Transform.Position, grenade.Body.ViewRoot.Position));
    }

    readonly record struct MarkedGrenade(ModelGrenadeProjectile Model, ClientComponentGrenade Body, ClientComponentCircleMarker Marker);
}
