/*
 * Opens a small test screen and checks that its controls and the components a controller registers
 * under the same keys stay linked. The constructor describes the screen; a test opens it with a
 * PlainController, registers or changes components, and reads the controls, or acts on a control
 * and reads the components. xUnit creates the class anew for each test, so a desk serves one test
 * only, though some tests open the screen twice on it to see what the first opening leaves behind.
 */
namespace Tests.Gui;

/// <summary>Views must show what controllers register under the same key.</summary>
public class BindingTests
{
    static readonly ViewDescription _view = new("GUI/Tests/Binding");

    readonly List<Label> _titles = [];
    readonly Desk _desk;

    public BindingTests() =>
        _desk = new Desk(library =>
            library.AddScreen(
                _view,
                screen =>
                {
                    // The last one to be built is the one that is opened.
                    _titles.Clear();
                    // Two labels share one key, so a change that reaches only the first binding
                    // shows up in Shown.
                    for (var i = 0; i < 2; i++)
                        _titles.Add(screen.AddText().Shows("title"));
                    // No test registers "part", so those on this screen also run with a bound key
                    // that has no component.
                    screen.AddShape(10, 10, Color.White).FilledBy("part");
                    var button = screen.AddButton("Go", ButtonKind.Main).At(Alignment.LowerLeft);
                    button.Raises("go");
                    screen.AddTextField("Name").Sized(300, 72).At(Alignment.UpperLeft).Edits("name");
                    screen.AddDropdown("Europe", "Asia").Sized(300, 72).At(Alignment.UpperRight).Edits("region");
                }
            )
        );

    string[] Shown => [.. _titles.Select(label => label.Text)];

    /// <summary>
    /// Makes a bare model, which a test can put into ComponentsModels directly, without going
    /// through the ComponentContainer.
    /// </summary>
    static ModelComponentText Text(string text)
    {
        var component = new ModelComponentText();
        component.Text.Value = text;
        return component;
    }

    [Fact]
    public void TheViewFollowsWhateverBecomesOfAKey()
    {
        var controller = _desk.Open<PlainController>(_view);
        var components = controller.ViewModel.ComponentsModels;
        controller.ComponentContainer.AddText("title", "first").Text = "changed";
        Assert.Equal(["changed", "changed"], Shown);

        // Kept so that it can be changed after its replacement: a label still subscribed to it
        // would then show "nobody listens".
        var before = (ModelComponentText)components["title"];
        components["title"] = Text("replaced");
        before.Text.Value = "nobody listens";
        Assert.Equal(["replaced", "replaced"], Shown);

        var replacement = (ModelComponentText)components["title"];
        // Clearing unbinds the labels but does not blank them: they keep their last text and
        // ignore the model that was removed.
        components.Clear();
        replacement.Text.Value = "nobody listens";
        Assert.Equal(["replaced", "replaced"], Shown);
        // The key "unknown" has no control on this screen and must not disturb the binding of
        // "title" in the same call.
        components.AddRange(new Dictionary<string, ModelComponentBase> { ["title"] = Text("one of many"), ["unknown"] = Text("") });
        Assert.Equal(["one of many", "one of many"], Shown);

        components.Remove("title");
        components.Add("title", Text("back again"));
        Assert.Equal(["back again", "back again"], Shown);
    }

    [Fact]
    public void AComponentOfAnotherKindIsNamed()
    {
        var controller = _desk.Open<PlainController>(_view);
        // The key belongs to labels, which need a text model, and a flag brings a bool one. The
        // outer message names key and screen, the inner one the model's type.
        var error = Assert.Throws<ArgumentException>(() => controller.ComponentContainer.AddFlag("title"));
        Assert.Equal("can't init component:title/Binding", error.Message);
        Assert.Contains("ModelComponentBool", error.InnerException!.Message);
    }

    /// <summary>
    /// If a component throws while it is unbound, the others must be unbound all the same, or they would show the old model on the next
    /// screen.
    /// </summary>
    [Fact]
    public void AllAreUnboundWhateverOneOfThemThrows()
    {
        var desk = new Desk(library =>
            library.AddScreen(
                _view,
                screen =>
                {
                    // Bound ahead of the label, so that its exception can come while the label
                    // still waits to be unbound.
                    screen.Bind<Clinging>("clinging", _ => { });
                    screen.AddText().Shows("title");
                }
            )
        );
        var controller = desk.Open<PlainController>(_view);
        controller.Add("clinging", new GuiControllerComponentText());
        var title = controller.ComponentContainer.AddText("title", "old");
        var label = desk.World.Find<Label>()!;
        // The exception must still reach whoever closes the screen. ThrowsAny also accepts it
        // wrapped in another type.
        Assert.ThrowsAny<Exception>(controller.Close);
        title.Text = "nobody listens";
        Assert.Equal("old", label.Text);
    }

    sealed class Clinging : GuiViewComponentBase<ModelComponentText>
    {
        protected override void CustomUninit() => throw new InvalidOperationException("It does not let go.");
    }

    [Fact]
    public void AClickArrivesOnceWhoeverElseListens()
    {
        // The outside listener is attached in the first round only, yet must count 2: the second
        // opening has the same button, and closing has not removed foreign listeners. The
        // controllers' clicks must be 2 as well. Had the first controller's handler survived
        // Close, the second click would count twice and give 3.
        var clicks = 0;
        var others = 0;
        for (var i = 0; i < 2; i++)
        {
            var controller = _desk.Open<PlainController>(_view);
            var button = _desk.World.Find<Button>()!;
            if (i == 0)
                button.Clicked += () => others++;
            controller.ComponentContainer.AddClick("go", () => clicks++);
            _desk.Step();
            _desk.Click(new Vector2(50, 30));
            controller.Close();
        }
        Assert.Equal((2, 2), (clicks, others));
    }

    [Fact]
    public void WhatOneUserEnteredIsNotForTheNext()
    {
        // The second round repeats the same checks, so it fails if the text or the dropdown's
        // selection outlives Close.
        for (var i = 0; i < 2; i++)
        {
            var controller = _desk.Open<PlainController>(_view);
            var name = controller.Add("name", new GuiControllerComponentInputField());
            var region = controller.Add("region", new GuiControllerComponentInputField());
            // Without values from the controller, the field starts empty and the dropdown on its
            // first option.
            Assert.Equal(("", "Europe"), (name.Text.Value, region.Text.Value));

            var heard = new List<string>();
            name.IntentTextChange.AddSubscription((_, args) => heard.Add(args.value));
            var field = _desk.World.Find<TextField>()!;
            field.Text = "Anka ";
            // Typing only announces an intent. The model stays empty until the controller decides,
            // here by setting the name without the trailing space.
            Assert.Equal(("", "Anka "), (name.Text.Value, field.Text));
            name.Text.Value = "Anka";
            // The one intent heard is that of the typing. Writing the model's text back into the
            // field must not raise a second, or the two would answer each other.
            Assert.Equal(("Anka", 1), (field.Text, heard.Count));

            // A value that is not among the options selects nothing, which the dropdown reports as
            // index -1.
            region.Text.Value = "Nowhere";
            Assert.Equal(-1, _desk.World.Find<Dropdown>()!.Index);
            controller.Close();
        }
    }

    [Fact]
    public void AFieldBeginsWithWhatTheControllerKnows()
    {
        var name = new GuiControllerComponentInputField();
        var region = new GuiControllerComponentInputField();
        // Set before the components are added, so binding has to carry the values to the controls
        // and override the dropdown's default, "Europe".
        name.Text.Value = "Anka";
        region.Text.Value = "Asia";
        var controller = _desk.Open<PlainController>(_view);
        controller.Add("name", name);
        controller.Add("region", region);
        Assert.Equal(("Anka", "Asia"), (_desk.World.Find<TextField>()!.Text, _desk.World.Find<Dropdown>()!.Text));
    }

    [Fact]
    public void RequestsFindAComponentByItsName()
    {
        var controller = _desk.Open<PlainController>(_view);
        var title = controller.ComponentContainer.AddText("title");
        // The alias leads to the same component, so both requests append to one text.
        controller.AddRequestRedirect("alias", title);
        Assert.True(_desk.GuiManager.BroadcastRequest(new SayHello("title")));
        Assert.True(_desk.GuiManager.BroadcastRequest(new SayHello("alias")));
        Assert.False(_desk.GuiManager.BroadcastRequest(new SayHello("nobody")));
        Assert.Equal("hello hello ", title.Text);
    }

    sealed class SayHello(string componentName) : IComponentRequest
    {
        public RequestState State { get; private set; }

        public string ComponentName => componentName;

        /// <summary>
        /// Appends instead of assigning, so that the final text tells how many requests arrived.
        /// </summary>
        public void ProcessRequest(IGuiControllerComponent component)
        {
            ((GuiControllerComponentText)component).Text += "hello ";
            State = RequestState.Done;
        }
    }
}
