/*
 * Drives one notification window and the parts shown in it, which are either a single-item preview
 * or the item list. A caller opens the window with Open or OpenReward, then sets a list, shows a
 * box or runs ShowItemsAnimated; without an open window these show nothing. The routines wait
 * across frames, so they compare the current window with the one they started with and stop once
 * it has changed. Taps reach them through two shared fields, _speed and _isTapped.
 */
using Game.Client;

namespace ApplicationSystems;

/// <summary>Shows received items in the notification window: as a list, one by one, or coming out of a box.</summary>
public class LogicControllerNotificationView(GUIManager guiManager, IManagerLogicController manager, IDefinitionHolder definitions)
    : LogicControllerBase,
        INotificationView
{
    const float DefaultAnimSpeed = 1;
    const float SkipAnimSpeed = 100;
    const float SecondsForRareItem = 2.2f;

    /// <summary>
    /// One object is shared by the box opening and the item animations, so a tap can change the
    /// speed of an animation that has already started.
    /// </summary>
    readonly SpeedProvider _speed = new(DefaultAnimSpeed);
    readonly ControllerAggregator _parts = new();
    readonly OwnedDialog<GuiControllerWindowBase> _window = new();
    GameEvent<GameEventArgs> _intentClose = new();
    bool _isTapped;

    public IGameEvent<GameEventArgs> IntentClose => _intentClose;

    public GuiControllerWindowBase Open()
    {
        // Uses CloseWindow and not Close, so that handlers added to IntentClose before opening
        // stay attached.
        CloseWindow();
        var options = ShowDialogOptions.DefaultDialogOption;
        // While the page fades in, the shade behind it would be seen as a dark flash.
        options.FadeBackground = false;
        var window = _window.Open(guiManager, GUIMap.ViewNotification, options);
        _window.Subscriptions.Redispatch(window.IntentClose, _intentClose);
        // The select button counts as closing too: listeners of IntentClose can't tell it from the
        // close button.
        _window.Subscriptions.ListenEvent(window.IntentSelect, (sender, _) => _intentClose.Dispatch(sender, GameEventArgs.Empty));
        _window.Subscriptions.ListenEvent(window.IntentForegroundTap, (_, _) => HandleTap());
        return window;
    }

    public void OpenReward(string title, string buttonText, GradientStyle? border)
    {
        var window = Open();
        window.SetTitle(title);
        window.SetButton(true, buttonText);
        if (border is not null)
            window.SetGradient(border.startColor, border.endColor);
    }

    /// <summary>
    /// Replaces the event object, so whoever wants to hear about the next window has to read
    /// IntentClose again after this call.
    /// </summary>
    public void Close()
    {
        CloseWindow();

        // Drops all handlers.
        _intentClose = new();
    }

    /// <summary>
    /// Gets a speed provider of its own, so neither an earlier nor a later tap changes how fast
    /// this list appears.
    /// </summary>
    public void SetPreviewItemList(List<InventoryItem> items) => ShowList(items, new SpeedProvider(DefaultAnimSpeed));

    public void ShowBox(string boxId, List<InventoryItem> items)
    {
        if (_window.Current is not { } window)
            return;
        window.SetButtonEnable(false);
        if (definitions.TryGetDataTypedComponent<Item3dPreviewComponent>(boxId, out var model))
            window.SetChest(model.assetId);

        // The button comes back even if showing fails, or the player could never take the reward.
        ProcessAggregator!.RegisterIEnumerateProcessor(OpenBox(window, items)).OnComplete += _ =>
        {
            window.SetTapAreaEnable(false);
            window.SetButtonEnable(true);
        };
    }

    /// <summary>A routine that shows each item until the player taps, and then all of them.</summary>
    public IEnumerator ShowItemsAnimated(List<InventoryItem> items)
    {
        var window = _window.Current;
        window?.SetTapAreaEnable(true);
        yield return ShowOneByOne(items, float.PositiveInfinity);
        // The wait for the last item ends with a tap, which leaves _speed at 100, so the full list
        // comes in at skip speed. If the window was closed or replaced meanwhile, the list is not
        // shown.
        if (_window.Current == window)
            ShowList(items, _speed);
        window?.SetTapAreaEnable(false);
    }

    protected override void CustomUninit() => CloseWindow();

    void CloseWindow()
    {
        // The running routines and the parts go before the window, since both work on its
        // elements.
        ProcessAggregator?.Uninit();
        _parts.Dispose();
        _window.Close();
    }

    void HandleTap()
    {
        _speed.Speed = SkipAnimSpeed;
        _isTapped = true;
    }

    IEnumerator OpenBox(GuiControllerWindowBase window, List<InventoryItem> items)
    {
        window.SetTapAreaEnable(true);
        _speed.Speed = DefaultAnimSpeed;
        yield return window.OpenAnim(_speed);
        // Items of a unique type get their own moment before the list. An item without a
        // definition counts as not rare.
        var rare = items.FindAll(item =>
            definitions.TryGetTypedDefinition<DefinitionItem>(item.itemId, out var found) && ItemLook.IsUniqueType(found.itemType)
        );
        yield return ShowOneByOne(rare, SecondsForRareItem);
        // Rare items lead the list whatever their count, and the others need a count above 0. With
        // a rare A, then B with count 0 and C with count 5, the list is A, C.
        SetPreviewItemList([.. rare, .. items.Except(rare).Where(item => item.itemCount > 0)]);
    }

    IEnumerator ShowOneByOne(List<InventoryItem> items, float secondsEach)
    {
        if (_window.Current is not { } window)
            yield break;
        _parts.Dispose();
        var part = _parts.StartInnerController<LogicControllerPreviewItem>(manager, part => part.Setup(window.ElemDictionaryElems));
        // TakeWhile tests the window again before each item, so closing or reopening it ends the
        // loop.
        foreach (var item in items.TakeWhile(_ => _window.Current == window))
        {
            var args = new AnimateArgs(_speed);
            _speed.Speed = DefaultAnimSpeed;
            part.SetInfo(item);
            part.PreviewItemsShowAnimate(args);
            window.PlayFanfare();
            yield return args.DoAnimate();
            // Forgets a tap made during the animation: it has sped the animation up and must not
            // also skip the wait that follows.
            _isTapped = false;
            // With 2.2 seconds the wait runs out by itself. Infinity minus the frame time stays
            // infinity, so there it takes a tap or another window to go on.
            for (var left = secondsEach; left > 0 && !_isTapped && _window.Current == window; left -= ProcessAggregator!.DeltaTime)
                yield return null;
        }
    }

    void ShowList(List<InventoryItem> items, ISpeedProvider speed)
    {
        if (_window.Current is not { } window)
            return;
        // Removes the single-item preview or an earlier list, so that the content area holds one
        // part at a time.
        _parts.Dispose();
        var list = _parts.StartInnerController<LogicControllerPreviewItemList>(manager, part => part.Setup(window.ElemDictionaryElems));
        list.PreviewItemsSet(items);
        list.PreviewItemsShowAnimate(new(speed));
        window.PlayFanfare();
    }
}
