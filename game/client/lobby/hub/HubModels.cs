/*
 * Holds the lobby screen's values and click events as a tree of models. The screen model creates
 * the top bar's model, which in turn creates the resource bar and the player's info bar, so one
 * instance brings the whole tree with it. The properties have no setters: a subscriber can keep
 * its reference to a notifier or event, because changes go into the notifier's value or the list's
 * content.
 */
using Game.Client;

namespace Client;

public class GuiModelLobbyScreen : GuiModelShooterBase
{
    public GuiModelTopPanel ModelTopPanel { get; } = new();
    public NotifierProperty<string> PlayerID { get; } = new(value: "");
    public NotifierProperty<string> Rating { get; } = new(value: "");

    public GuiModelPurchaseOffer CurrentOffer { get; } = new();

    public ModelsComponentContainer ShopWidget { get; } = new();
    public ModelsComponentContainer ScreenMain { get; } = new();
}

public class GuiModelTopPanel : GuiModelShooterBase
{
    public GuiModelItemsBar ResourceItems { get; } = new();
    public GuiModelPlayerInfoBar PlayerInfoBar { get; } = new();
    public GameEvent<GameEventArgs> ViewOnBackClick { get; } = new();
    public GameEvent<GameEventArgs> ViewOnSettingsClick { get; } = new();
    public NotifierProperty<bool> BackButtonToggle { get; } = new();
}

public class GuiModelPlayerInfoBar : GuiModelShooterBase
{
    public NotifierProperty<string> NickName { get; } = new(value: "");
    public GameEvent<GameEventArgs> ViewOnMenuClick { get; } = new();
}

public class GuiModelItemsBar : GuiModelShooterBase
{
    public NotifierList<GuiModelItemWidget> Items { get; } = [];
}

public class GuiModelItemWidget() : GuiModelShooterBase
{
    /// <summary>
    /// Runs the primary constructor first, so the notifiers exist by the time their values are
    /// written. PurchaseSprite is left at its default.
    /// </summary>
    public GuiModelItemWidget(Sprite? sprite, string count)
        : this()
    {
        Sprite.Value = sprite;
        Count.Value = count;
    }

    public GameEvent<GameEventArgs> ViewOnPurchaseClick { get; } = new();
    public NotifierProperty<string> Count { get; } = new(value: "");
    public NotifierProperty<Sprite?> Sprite { get; } = new();
    public NotifierProperty<Sprite?> PurchaseSprite { get; } = new();
}
