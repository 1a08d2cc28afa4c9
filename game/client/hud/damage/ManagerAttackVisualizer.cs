namespace Game.Match;

/// <summary>Tells the HUD who else hits the watched character. A hit by his own grenade comes from no side.</summary>
public class ManagerAttackVisualizer(ManagerNetworkModelGlobalGameData globalGameData, GuiControllerGameHud2D hud) : IDisposable
{
    readonly SubscribeAggregator _subscriber = new();

    public void WatchCharacter(ID id)
    {
        StopWatch();
        _subscriber.ListenEvent(
            globalGameData.BattleEvents.OnCharacterTakeDamage,
            (_, hit) =>
            {
                if (hit.TargetID == id && hit.DealerID != id)
                    hud.AttackVisualizer.ReceiveDamage(hit.DealerID);
            }
        );
    }

    public void StopWatch() => _subscriber.Unsubscribe();

    public void Dispose() => StopWatch();
}
