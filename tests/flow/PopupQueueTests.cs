/*
 * Checks the queue that shows popups one after another. The tests add Popup objects to the list of
 * intents that the queue works on, run the stage's time and compare _log, in which a popup notes
 * its opening, failure and closing. A popup that ends normally removes itself from the list; after
 * a failure or a withdrawal the queue has to close it and go on.
 */
using System.Collections;
using EngineCore.CoroutineSystem;
using EngineCore.NotifierTypes;
using Tests.ClientMatch;

namespace Tests.Flow;

public sealed class PopupQueueTests : IDisposable
{
    readonly ClientStage _stage = ClientStage.Open();
    readonly NotifierList<IPopupShowIntent> _intents;
    readonly LogicControllerPopups _queue;
    readonly List<string> _log = [];

    public PopupQueueTests()
    {
        // The list and the queue come from the same container, so what Add puts in is what the
        // queue finds.
        _intents = _stage.Application.Container.Resolve<IModelPopupsSession>().PopUp.Intents;
        _queue = _stage.Application.Container.Make<LogicControllerPopups>();
    }

    /// <summary>
    /// BindingAccount is dropped when RateUs waits as well, yet two of its own kind are both shown.
    /// RateUs comes after Offer and BoxOpen although it was added first.
    /// </summary>
    [Theory]
    [InlineData("BindingAccount RateUs", "RateUs")]
    [InlineData("BindingAccount BindingAccount", "BindingAccount BindingAccount")]
    [InlineData("RateUs Offer BoxOpen", "Offer BoxOpen RateUs")]
    public void PopupsComeOneAtATimeInTheOrderOfTheRules(string added, string shown)
    {
        foreach (var kind in added.Split(' '))
            Add(Enum.Parse<TypePopup>(kind), seconds: 0.2);
        // The queue starts after the popups were added, so it chooses among all of them and not
        // just the first.
        _queue.Initialize();

        _stage.Run(2);

        // "RateUs" stands for "open RateUs", "close RateUs". The strict alternation proves that no
        // two popups are open together.
        Assert.Equal(shown.Split(' ').SelectMany(kind => new[] { $"open {kind}", $"close {kind}" }), _log);
        Assert.Empty(_intents);
    }

    [Fact]
    public void AFailingPopupIsReportedAndWithdrawnAndTheNextIsShown()
    {
        _queue.Initialize();
        Add(TypePopup.Offer, seconds: 0.1, fails: true);
        Add(TypePopup.BoxOpen, seconds: 0.1);

        _stage.Run(1);

        // "failed" precedes "close" because the exception arises in the nested Wait: Show is still
        // suspended then, and its finally block runs only when the queue disposes of it.
        Assert.Equal(["open Offer", "failed Offer", "close Offer", "open BoxOpen", "close BoxOpen"], _log);
        Assert.Single(_stage.Errors);
        _stage.Errors.Clear();
    }

    [Fact]
    public void AWithdrawnPopupMakesWayAndTheEndOfTheQueueClosesWhatIsShown()
    {
        _queue.Initialize();
        // A hundred seconds outlast the test, so a "close" in the log can't come from a popup that
        // ended by itself.
        var abandoned = Add(TypePopup.Offer, seconds: 100);
        Add(TypePopup.BoxOpen, seconds: 100);
        _stage.Run(0.5);

        _intents.Remove(abandoned);
        _stage.Run(0.5);
        _queue.Dispose();

        Assert.Equal(["open Offer", "close Offer", "open BoxOpen", "close BoxOpen"], _log);
    }

    /// <summary>
    /// The queue goes before the stage it runs on. One test has disposed of it already, so a second
    /// call must do no harm.
    /// </summary>
    public void Dispose()
    {
        _queue.Dispose();
        _stage.Dispose();
    }

    Popup Add(TypePopup kind, double seconds, bool fails = false)
    {
        var popup = new Popup(this, kind, seconds, fails);
        _intents.Add(popup);
        return popup;
    }

    sealed class Popup(PopupQueueTests test, TypePopup kind, double seconds, bool fails) : IPopupShowIntent
    {
        public TypePopup Type => kind;

        public IEnumerator Show()
        {
            test._log.Add($"open {kind}");
            try
            {
                yield return Wait();
                // Not reached if Wait throws, so it is up to the queue to withdraw a failed popup.
                test._intents.Remove(this);
            }
            finally
            {
                test._log.Add($"close {kind}");
            }
        }

        public void HandleShowFailed() => test._log.Add($"failed {kind}");

        IEnumerator Wait()
        {
            yield return new CoroutineSystemWaitForSeconds(seconds);
            if (fails)
                throw new InvalidOperationException("The popup is broken.");
        }
    }
}
