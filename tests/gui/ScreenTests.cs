/*
 * Opens and closes small screens on a test desk and reads from a log what happened. A
 * StoryController creates a StoryPart, and the outer StoryView creates a second one inside itself.
 * They share one StoryModel, whose Tell logs each callback and throws at the one named by FailsAt.
 * The tests compare this log with the manager's history, the input blocker and the number of
 * views. A full life of a screen makes eight entries, four for coming and four for going.
 */
using Core.EventSystem;

namespace Tests.Gui;

/// <summary>Screens come and go: in which order, over which others, and what is left when something fails.</summary>
public class ScreenTests
{
    static readonly ViewDescription _outer = new("GUI/Tests/Outer");
    static readonly ViewDescription _inner = new("GUI/Tests/Inner");

    /// <summary>
    /// The outer template gives its view an Inner, the inner template leaves it null. That ends the
    /// nesting after one level, so one open screen has two views.
    /// </summary>
    readonly Desk _desk = new(library =>
    {
        library.AddScreen<StoryView>(_outer, (_, view) => view.Inner = _inner);
        library.AddElement<StoryView>(_inner.PathToTemplate, 100, 100, _ => { });
    });

    /// <summary>Records the callbacks of a screen's controllers and views, and makes one of them fail.</summary>
    sealed class StoryModel : GuiModelShooterBase
    {
        public List<string> Story { get; } = [];

        public string FailsAt { get; set; } = "";

        /// <summary>
        /// Logs before it throws, so the failing callback is in the story too and counts like the
        /// others.
        /// </summary>
        public void Tell(string what)
        {
            Story.Add(what);
            if (FailsAt == what)
                throw new InvalidOperationException(what);
        }
    }

    sealed class StoryController : GuiControllerShooterBase<StoryModel>
    {
        protected override void CustomInit()
        {
            // The part is created before the controller tells anything, so the part comes first in
            // the story.
            CreateInnerController<StoryPart, StoryModel>(ViewModel);
            ViewModel.Tell("controller comes");
        }

        protected override void CustomUninit() => ViewModel.Tell("controller goes");
    }

    sealed class StoryPart : GuiControllerShooterBase<StoryModel>
    {
        protected override void CustomInit() => ViewModel.Tell("part comes");

        protected override void CustomUninit() => ViewModel.Tell("part goes");
    }

    sealed class StoryView : GuiViewShooterBase<StoryModel>
    {
        public ViewDescription? Inner { get; set; }

        public string Shown => ViewModel.Story[0];

        protected override void CustomInit()
        {
            base.CustomInit();
            // The inner view is created before this one tells anything, and so reports first. Both
            // are StoryViews; a null Inner marks the inner one.
            if (Inner is not null)
                CreateInnerView<StoryView, StoryModel>(Inner, ViewModel, this);
            ViewModel.Tell(Inner is null ? "inner view comes" : "view comes");
        }

        protected override void CustomUninit()
        {
            ViewModel.Tell(Inner is null ? "inner view goes" : "view goes");
            base.CustomUninit();
        }
    }

    StoryController Open(StoryModel model, ShowDialogOptions? options = null) =>
        _desk.GuiManager.CreateDialog<StoryController, StoryView, StoryModel>(
            _outer,
            model,
            options ?? ShowDialogOptions.DefaultDialogOption
        );

    /// <summary>All views there are, in use or not.</summary>
    int CountViews()
    {
        List<StoryView> views = [];
        _desk.Stage.Root.Object.GetAllBelow(views, alsoInactive: true);
        return views.Count;
    }

    [Fact]
    public void AScreenComesAndGoesInOrder()
    {
        var model = new StoryModel();
        Open(model).Close();
        Assert.Equal(
            [
                "part comes",
                "controller comes",
                "inner view comes",
                "view comes",
                "controller goes",
                "part goes",
                "view goes",
                "inner view goes",
            ],
            model.Story
        );
        // Opening again after a close must not add views: two are the outer and the inner one,
        // four would mean that closed ones pile up.
        Open(new StoryModel());
        Assert.Equal(2, CountViews());
    }

    [Theory]
    [InlineData("part comes")]
    [InlineData("controller comes")]
    [InlineData("inner view comes")]
    [InlineData("view comes")]
    public void NothingIsLeftOfAScreenThatCantOpen(string failsAt)
    {
        var model = new StoryModel { FailsAt = failsAt };
        Assert.ThrowsAny<Exception>(() => Open(model));
        // CustomUninit is called only for parts that were completely initialised, since it may rely on that.
        Assert.DoesNotContain("controller goes", model.Story);
        Assert.DoesNotContain("view goes", model.Story);
        // The part is complete before the other three callbacks run, so it must go in those cases.
        // It is left out only when its own CustomInit throws.
        Assert.Equal(failsAt != "part comes", model.Story.Contains("part goes"));
        Assert.Empty(_desk.GuiManager.History);
        Assert.False(_desk.Stage.Root.InputBlocker.Object.Active);

        // The same desk must still open a whole screen: four callbacks for coming, and two views,
        // so the failed attempt left none behind.
        var next = new StoryModel();
        Open(next);
        Assert.Equal(4, next.Story.Count);
        Assert.Equal(2, CountViews());
    }

    [Theory]
    [InlineData("controller goes")]
    [InlineData("view goes")]
    [InlineData("inner view goes")]
    public void AScreenThatFailsToGoIsGoneAllTheSame(string failsAt)
    {
        var model = new StoryModel { FailsAt = failsAt };
        var controller = Open(model);
        Assert.ThrowsAny<Exception>(controller.Close);
        // The caller gets the exception, yet all eight callbacks were made: the one that threw
        // didn't keep the later ones from running.
        Assert.Equal(8, model.Story.Count);
        Assert.Empty(_desk.GuiManager.History);

        var next = new StoryModel();
        // Marks the new model with a first entry of its own. A view still bound to the failed
        // model would show "part comes" instead.
        next.Story.Add("of the next one");
        Open(next);
        Assert.Equal("of the next one", _desk.World.Find<StoryView>()!.Shown);
    }

    [Fact]
    public void AllAreClosedWhateverOneOfThemDoes()
    {
        var first = new StoryModel { FailsAt = "controller goes" };
        var second = new StoryModel();
        Open(first);
        Open(second, ShowDialogOptions.DefaultScreenOption);
        Assert.ThrowsAny<Exception>(_desk.GuiManager.CloseAll);
        // The first screen throws while it goes, but both stories must be complete.
        Assert.Equal((8, 8), (first.Story.Count, second.Story.Count));
        Assert.Empty(_desk.GuiManager.History);
        Assert.Null(_desk.World.Find<StoryView>());
    }

    [Fact]
    public void ClosingTwiceOrFromWithinDoesNothing()
    {
        var model = new StoryModel();
        var controller = Open(model);
        var inner = controller.CreateInnerController<StoryPart, StoryModel>(model);
        // Closing an inner controller must leave the screen that owns it in the history.
        inner.Close();
        Assert.Single(_desk.GuiManager.History);
        var isEnding = false;
        // Runs while the screen is closing and calls both closing methods from within. If either
        // closed the screen again, this handler would run a second time and fail at isEnding.
        controller.OnUninit += () =>
        {
            Assert.False(isEnding, "It ends a second time.");
            isEnding = true;
            _desk.GuiManager.CloseAll();
            _desk.GuiManager.CloseCurrentDialog();
        };
        controller.Close();
        controller.Close();
        Assert.Single(model.Story, "controller goes");
        _desk.GuiManager.CloseCurrentDialog();
    }

    [Fact]
    public void AnAnswerMayOpenTheNextDialogAndIsHeardOnce()
    {
        var answer = new GameEvent<GameEventArgs>();
        var owned = new OwnedDialog<StoryController>();
        StoryController? next = null;
        var first = owned.Own(Open(new()));
        owned.Subscriptions.ListenEvent(
            answer,
            (_, _) =>
            {
                // Own(next) closes the first dialog, whose OnUninit dispatches the answer again.
                // By then next is set, so hearing the answer a second time would fail here.
                Assert.Null(next);
                next = Open(new());
                owned.Own(next);
            }
        );
        // As a text field does that loses the focus because its screen closes.
        first.OnUninit += () => answer.Dispatch(this, GameEventArgs.Empty);

        answer.Dispatch(this, GameEventArgs.Empty);
        Assert.Same(next, owned.Current);
        Assert.Same(next, Assert.Single(_desk.GuiManager.History).Controller);

        owned.Close();
        owned.Close();
        Assert.Empty(_desk.GuiManager.History);
    }

    /// <summary>The input blocker is right behind the newest blocking screen of the frontmost layer that has one.</summary>
    [Theory]
    [InlineData(new[] { UILayers.Dialog, UILayers.Dialog }, 1)]
    [InlineData(new[] { UILayers.Error, UILayers.Dialog }, 0)]
    [InlineData(new[] { UILayers.Screen, UILayers.Loading, UILayers.Dialog }, 1)]
    [InlineData(new[] { UILayers.Layer3D }, -1)]
    public void OneScreenBlocksWhatLiesBehind(UILayers[] layers, int expected)
    {
        // ToArray opens the screens right here and in order; the lazy Select alone would open them
        // only when enumerated below.
        var screens = layers.Select(layer => Open(new StoryModel(), new ShowDialogOptions(layer))).ToArray();
        var blocker = _desk.Stage.Root.InputBlocker;
        // The expected number is an index into the history, or -1 if no screen blocks. For Error
        // and then Dialog it is 0: the error lies further in front although it was opened first.
        Assert.Equal(expected >= 0, blocker.Object.Active);
        if (expected < 0)
            return;
        var views = _desk.GuiManager.History.Select(entry => entry.View.Object.Transform).ToArray();
        // A lower sibling index lies further behind, so the blocker must share the parent of the
        // expected view and come before it.
        Assert.Equal(
            (views[expected].Parent, true),
            (blocker.Transform.Parent, blocker.Transform.SiblingIndex < views[expected].SiblingIndex)
        );
        // Other views under this parent must lie behind the blocker. With two dialogs the order is
        // first view, blocker, second view.
        Assert.All(
            views.Where(view => view != views[expected] && view.Parent == blocker.Transform.Parent),
            view => Assert.True(view.SiblingIndex < blocker.Transform.SiblingIndex)
        );

        foreach (var screen in screens)
            screen.Close();
        Assert.False(blocker.Object.Active || _desk.Stage.Root.FadeBackground.Object.Active);
    }

    [Fact]
    public void WhatIsAskedForWronglyIsNamed()
    {
        Assert.Contains("GUI/Nowhere", Assert.Throws<ExceptionGUIResourceLoader>(() => Open<PlainController>("GUI/Nowhere")).Message);
        // The outer template's view needs a StoryModel, so this container can't be cast. The
        // manager wraps the InvalidCastException, whose message names the view.
        var wrongModel = Assert.Throws<ExceptionGUIManager>(() =>
            Open<PlainController>(_outer.PathToTemplate, typeof(ModelsComponentContainer))
        );
        Assert.Contains("StoryView", Assert.IsType<InvalidCastException>(wrongModel.InnerException).Message);
        Assert.Equal(
            "Not find LastView ignoreElems:1",
            Assert.Throws<ArgumentException>(() => _desk.GuiManager.GetCurrentView([""])).Message
        );

        // Takes the types at run time, so that a mismatch gets past the compiler and the manager
        // has to report it.
        IGuiViewController Open<T>(string path, Type? model = null) =>
            _desk.GuiManager.CreateDialog(
                typeof(T),
                model ?? typeof(ModelsComponentContainer),
                new ViewDescription(path),
                ShowDialogOptions.DefaultScreenOption
            );
    }
}
