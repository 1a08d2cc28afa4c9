/*
 * Answers a request to open boxes without a server. OpenBox rolls the items, queues them as a drop
 * and adds this object to the popup intents; Show later takes the oldest drop, waits until the
 * player closes the view, and only then runs the command with it. Each OpenBox adds one drop and
 * one intent, and each Show uses up one of both.
 */
using System.Collections;
using EngineCore.NotifierTypes;

namespace Game.DevTools;

/// <summary>Plays the master's part in the opening of a box: it rolls, shows the drop through the popup queue and grants it.</summary>
public sealed class StagedBoxes(LobbyStage stage) : IManagerMasterMetaBoxes, IPopupShowIntent
{
    readonly Queue<SharedArgsPlayerBoxItems> _drops = [];
    /// <summary>
    /// The fixed seed repeats the same series of rolls for each new instance.
    /// </summary>
    readonly RandomNumbers _random = new(5);

    public TypePopup Type => TypePopup.BoxOpen;

    NotifierList<IPopupShowIntent> Intents => stage.Get<IModelPopupsSession>().PopUp.Intents;

    public void OpenBox(int playerId, string definitionBox, int boxCount)
    {
        var calculator = new ChestsDropCalculator(stage.Definitions, _random);
        calculator.Initialize();
        var state = stage.PlayerState;
        var items = calculator.GetChestItems(boxCount, state).ToDictionary();
        // The drop is queued before the intent is added, because Show dequeues at once. The luck
        // values are read after the roll, so they include whatever it changed.
        _drops.Enqueue(
            new()
            {
                BoxDefinitionId = definitionBox,
                Items = items,
                Lucky = state.lucky.Value,
                SkinLucky = state.skinLucky.Value,
            }
        );
        Intents.Add(this);
    }

    public IEnumerator Show()
    {
        var drop = _drops.Dequeue();
        var texts = stage.Get<ManagerLocalization>();
        var view = stage.Start<LogicControllerNotificationView>();
        var isTaken = false;
        view.IntentClose.AddSubscription((_, _) => isTaken = true);
        view.OpenReward(texts.GetTranslate("key_chests_reward"), texts.GetTranslate("key_take"), null);
        view.ShowBox(drop.BoxDefinitionId, [.. drop.Items.Select(item => new InventoryItem(item.Key, item.Value))]);
        while (!isTaken)
            yield return null;
        stage.End(view);
        stage.Commands.ExecuteCommand<CmdClientOpenBox>(drop);
        Intents.Remove(this);
    }
}
