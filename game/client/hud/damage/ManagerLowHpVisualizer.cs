/*
 * Follows one character's health and passes it on as a fraction of the maximum. Initialize must
 * run before WatchCharacter, whose handler needs the screen.
 */
namespace Game.Match;

/// <summary>Feeds the low-health overlay with the watched character's health.</summary>
public class ManagerLowHpVisualizer(GUIManager guiManager, ManagerNetworkModelsCharacters characters) : IInitializable, IDisposable
{
    readonly SubscribeAggregator _subscriber = new();
    GuiControllerLowHpScreen? _screen;

    public void Initialize() =>
        _screen = guiManager.CreateDialog<GuiControllerLowHpScreen>(GUIMap.ViewLowHpScreen, ShowDialogOptions.DefaultScreenOption);

    public void Dispose()
    {
        _subscriber.Unsubscribe();
        _screen?.Close();
    }

    public void WatchCharacter(ID id)
    {
        // Without this the previous character's health would keep writing to the same overlay.
        _subscriber.Unsubscribe();
        var character = characters.Models[id];
        // 50 of 200 gives 0.25. A maximum of 0 counts as full health, which avoids dividing by
        // zero.
        _subscriber.Follow(
            character.Attributes.HealthCurrentAttribute.Value,
            health => _screen!.SetPower(character.MaxHealth == 0 ? 1 : health / (float)character.MaxHealth)
        );
    }

    public void StopWatch()
    {
        _subscriber.Unsubscribe();
        _screen?.SetPower(1);
    }
}
