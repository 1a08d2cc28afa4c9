namespace Client;

/// <summary>
/// Shows the session's waiting popups one at a time. A popup's routine is abandoned, and disposed so that its finally blocks run, when
/// its intent leaves the list or the lobby ends. So whoever adds an intent must remove it when it is itself disposed.
/// </summary>
public class LogicControllerPopups(
    IModelPopupsSession popupsSession,
    IDefinitionHolder definitions,
    World world,
    IErrorHandler errorHandler
) : LogicControllerBase
{
    readonly NotifierList<IPopupShowIntent> _intents = popupsSession.PopUp.Intents;
    readonly List<IEnumerator> _shown = [];
    DefinitionPopups _rules = null!;

    protected override void CustomInit()
    {
        _rules = (DefinitionPopups)definitions[DefinitionPopups.Id];
        ProcessAggregator!.RegisterIEnumerateProcessor(ProcessPopup());
        ProcessAggregator.RegisterIEnumerateProcessor(ProcessImmediatePopups());
        ProcessAggregator.RegisterIEnumerateProcessor(ProcessHotKey());
    }

    protected override void CustomUninit()
    {
        _intents.Clear();
        _shown.ToList().ForEach(End);
    }

    /// <summary>One pass over the ordered popups. It gives way to immediate ones and leaves the list empty.</summary>
    IEnumerator ProcessPopup()
    {
        LoggerPopups.LogDebug("ProccessPopup");
        List<IPopupShowIntent> alreadyShown = [];
        while (true)
        {
            if (FindImmediate() is not null)
            {
                yield return null;
                continue;
            }
            if (FindOrdered(alreadyShown) is not { } intent)
                break;
            alreadyShown.Add(intent);
            yield return Show(intent);
        }
        _intents.Clear();
        yield return null;
    }

    IEnumerator ProcessImmediatePopups()
    {
        while (true)
        {
            yield return null;
            if (FindImmediate() is { } intent)
                yield return Show(intent);
        }
    }

    IEnumerator ProcessHotKey()
    {
        while (true)
            yield return world.Input.IsReleased(Key.F2) ? ProcessPopup() : null;
    }

    IPopupShowIntent? FindImmediate()
    {
        foreach (var intent in _intents)
            if (_rules.Immediately.Contains(intent.Type) && FindRule(intent.Type) is null)
                return intent;
        return null;
    }

    IPopupShowIntent? FindOrdered(List<IPopupShowIntent> alreadyShown) =>
        _intents
            .Where(intent => !_rules.Immediately.Contains(intent.Type) && !alreadyShown.Contains(intent))
            .OrderByDescending(intent => _rules.PriorityOrder.IndexOf(intent.Type) is >= 0 and var index ? index : int.MaxValue)
            .FirstOrDefault(intent =>
                FindRule(intent.Type) is not { } rule || !alreadyShown.Exists(shown => rule.lockType.Contains(shown.Type))
            );

    NotShowTogether? FindRule(TypePopup type) => _rules.NotShowTogether.Find(rule => rule.popup == type);

    /// <summary>Steps the popup's routine here, so that its failure ends only this popup.</summary>
    IEnumerator Show(IPopupShowIntent intent)
    {
        IEnumerator routine = null!;
        if (!Try(intent, () => routine = intent.Show()))
            yield break;
        _shown.Add(routine);
        var time = new TimeProviderManual(0);
        var processor = new EnumeratorCoroutineProcessor(time, routine);
        Action step = processor.Update;
        while (_intents.Contains(intent))
        {
            time.deltaTime = ProcessAggregator!.DeltaTime;
            if (!Try(intent, step) || processor.IsCompleted)
                break;
            yield return null;
        }
        End(routine);
    }

    bool Try(IPopupShowIntent intent, Action step)
    {
        try
        {
            step();
            return true;
        }
        catch (Exception exception)
        {
            errorHandler.Process(exception);
            _intents.Remove(intent);
            intent.HandleShowFailed();
            return false;
        }
    }

    void End(IEnumerator routine)
    {
        if (_shown.Remove(routine))
            (routine as IDisposable)?.Dispose();
    }
}
