/*
 * Checks that ProcessAggregator and SubscribeAggregator stop what they started or listened to once
 * they are released. Routines and listeners write into _story, and each test compares it with the
 * expected order. Time moves only when a test calls Update on its manual provider, and events come
 * only from Dispatch, a new value or a click.
 */
using System.Collections;
using Core.ErrorHandling;
using Core.EventSystem;
using Core.StateMachine;
using EngineCore.Aggregators;
using EngineCore.CoroutineSystem;
using EngineCore.NotifierTypes;
using EngineCore.TaskSystem;
using Tests.EngineLayer;

namespace Tests.Core;

/// <summary>What a controller starts and listens to ends with it.</summary>
public class AggregatorTests
{
    readonly List<string> _story = [];

    [Fact]
    public void AReleasedOwnerRunsNothingMore()
    {
        var time = new TimeProviderManual(0.1f);
        var owner = new ProcessAggregator(new ErrorHandler(), new CoroutineManager { TimeProvider = time });

        owner.RegisterIEnumerateProcessor(Says("routine"));
        owner.RunTask(TaskPerformingMode.Sequence, new DoIEnumeratorTask<string>().SetContent(Says, "task"));
        // This machine throws when it is left and is created before the other, so its failure has
        // to leave the release of the rest intact.
        var broken = owner.GetFsm();
        broken.RegisterState("on", _ => Says("broken machine"), null, () => throw new IOException("jammed"));
        broken.Launch("on");
        var restless = owner.GetFsm();
        // Starts a new routine in the middle of the release; that one must not run either.
        restless.RegisterState("on", _ => Says("machine"), null, () => owner.RegisterIEnumerateProcessor(Says("last will")));
        restless.Launch("on");
        time.Update();
        Assert.Equal(["routine", "task", "broken machine", "machine"], _story);

        // The exception still reaches the caller, but the story stays at four entries after the
        // next Update.
        Assert.Equal("jammed", Assert.Throws<IOException>(owner.Uninit).Message);
        time.Update();
        Assert.Equal(4, _story.Count);

        // The owner can be used again after its release.
        owner.RegisterIEnumerateProcessor(Says("second life"));
        time.Update();
        Assert.Equal("second life", _story[^1]);
    }

    [Fact]
    public void AReleasedOwnerHearsNothingMore()
    {
        var bell = new GameEvent<int>();
        var echo = new GameEvent<int>();
        var ears = new SubscribeAggregator();
        ears.ListenEvent(bell, Hear);
        // Hear is added twice, and the single UnsubscribeEvent below removes both, as the story
        // has no "hears 1".
        ears.ListenEvent(bell, Hear);
        // The extra argument calls HearToo at once with that value, hence "hears too 0" before the
        // first Dispatch.
        ears.ListenEvent(bell, HearToo, 0);
        // The echo keeps the first sender, so the story says "echo of bell".
        ears.Redispatch(bell, echo);
        echo.AddSubscription((sender, number) => _story.Add($"echo of {sender} {number}"));

        ears.UnsubscribeEvent(bell, Hear);
        bell.Dispatch("bell", 1);
        ears.Unsubscribe();
        bell.Dispatch("bell", 2);
        Assert.Equal(["hears too 0", "hears too 1", "echo of bell 1"], _story);
    }

    [Fact]
    public void AValueIsHeardAtOnceIfAskedFor()
    {
        var health = new NotifierProperty<int>(100);
        var ears = new SubscribeAggregator();
        // Kept in a variable because the same delegate is needed to unsubscribe. The sender is
        // written as its value, hence "100 of 100".
        MessageHandler<GenericEventArg<int>> hear = (sender, args) => _story.Add($"{args.Value} of {sender}");
        ears.ListenEvent(health, hear, invokeAfterSubscribe: true);
        health.Value = 70;
        ears.UnsubscribeEvent(health, hear);
        health.Value = 30;
        Assert.Equal(["100 of 100", "70 of 70"], _story);
    }

    [Fact]
    public void ClicksAreHeardUntilTheOwnerIsReleased()
    {
        var stage = new Stage();
        var button = stage.Box("Fire", 0, 0, 100, 100).Object.Add<Button>();
        var ears = new SubscribeAggregator();
        Action dropped = () => _story.Add("dropped");
        // The first "fire" comes from subscribing and the second from the first click; the click
        // after the release adds nothing.
        ears.ListenEvent(button, () => _story.Add("fire"), invokeAfterSubscribe: true);
        ears.ListenEvent(button, dropped);
        ears.UnsubscribeEvent(button, dropped);
        stage.Click(50, 50);
        ears.Unsubscribe();
        stage.Click(50, 50);
        Assert.Equal(["fire", "fire"], _story);
    }

    void Hear(object sender, int number) => _story.Add($"hears {number}");

    void HearToo(object sender, int number) => _story.Add($"hears too {number}");

    /// <summary>
    /// Adds one entry each time it is resumed and never ends by itself, so the story shows how
    /// often it was run.
    /// </summary>
    IEnumerator Says(string word)
    {
        while (true)
        {
            _story.Add(word);
            yield return null;
        }
    }
}
