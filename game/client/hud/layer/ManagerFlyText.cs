/*
 * Listens for damage in the battle's events and passes the hits dealt by the followed character to
 * the HUD as flying numbers.
 */
using Game.Views;

namespace Game.Match;

/// <summary>Shows a number over each character that the player's own hits.</summary>
public class ManagerFlyText(
    GuiControllerGameHud2D hud,
    ManagerViewCharacters viewCharacters,
    ManagerNetworkModelGlobalGameData globalGameData
) : IDisposable
{
    readonly SubscribeAggregator _subscriber = new();
    ID? _myCharacterID;

    public void Dispose() => _subscriber.Unsubscribe();

    public void ShowHpChanges(ID myCharacterID)
    {
        // Only the first call subscribes; a later one just changes the character, or each hit
        // would show two numbers.
        if (_myCharacterID is null)
            _subscriber.ListenEvent(globalGameData.BattleEvents.OnCharacterTakeDamage, HandleDamage);
        _myCharacterID = myCharacterID;
    }

    void HandleDamage(object sender, GameEventTakeDamageCharacterArgs hit)
    {
        // Damage to oneself is left out, and a target without a view has no place for a number.
        if (
            hit.DealerID == _myCharacterID
            && hit.TargetID != hit.DealerID
            && viewCharacters.TryGetViewController(hit.TargetID, out var target)
        )
            hud.CreateFlyTextHpChange(hit.Damage, hit.HitType, target.ViewCharacter.PivotHpChange.Position);
    }
}
