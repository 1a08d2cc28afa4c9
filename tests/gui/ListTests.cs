/*
 * Checks that keyed lists, places, model dictionaries and tab strips show exactly what their
 * models hold, and that their views go back to the pool. The desk registers the screens and
 * elements, and each test opens the one it needs, mostly through OpenList or OpenTabs. Changes
 * made through a controller or directly in a model must appear without a step, since the tests
 * read the objects straight afterwards. Titles equal keys, so Shown turns the row into a short
 * string of keys in their visible order. CountFree then tells, once a screen is closed, how many
 * elements were given back.
 */
namespace Tests.Gui;

/// <summary>Lists of elements by key, and strips of tabs.</summary>
public class ListTests
{
    static readonly ViewDescription _view = new("GUI/Tests/List");
    static readonly ViewDescription _elements = new("GUI/Tests/Elements");
    static readonly ViewDescription _views = new("GUI/Tests/Views");
    static readonly ViewDescription _tabs = new("GUI/Tests/Tabs");

    /// <summary>
    /// Built anew for each test case, because xUnit creates a new instance each time, so the pool
    /// counts start from nothing. A field initializer cannot use instance members, which is why the
    /// descriptions above are static.
    /// </summary>
    readonly Desk _desk = new(library =>
    {
        library.AddScreen(
            _view,
            screen =>
            {
                var row = screen.AddRow().Sized(1000, 72);
                // A child that does not belong to the list. Ordering the elements must leave it in
                // first place.
                row.AddChild("Decoration");
                row.Lists("list", ("item", "GUI/Tests/Item"), ("other", "GUI/Tests/Other"));
                // ToArray creates the three objects once; a lazy query would add new children
                // whenever it was read. Their number is also the capacity of the "places" list.
                var places = Enumerable.Range(0, 3).Select(i => screen.AddChild($"Place {i}")).ToArray();
                screen.Bind<GuiViewComponentDictionaryPivotElems>(
                    "places",
                    list =>
                    {
                        list.Pivots = places;
                        list.ContentElems = [new ContentElems("item", screen.World.Resources.Load<GuiViewElem>("GUI/Tests/Item")!)];
                    }
                );
                screen.Bind<GuiViewComponentDictionaryTwoLinesGridElemShifter>(
                    "shift",
                    shifter => shifter.List = screen.Get<GuiViewComponentDictionaryElems>()!
                );
            }
        );
        // Both elements look alike and differ only in their name, which matters to CountFree, as
        // it counts only those called "Item".
        foreach (var name in new[] { "Item", "Other" })
            library.AddElement($"GUI/Tests/{name}", 50, 50, element => element.AddText().Shows("title"));
        library.AddScreen<GuiViewElemsContainer>(
            _elements,
            (screen, view) =>
            {
                view.Container = screen.AddRow();
                view.ViewList = [new ContentElems("item", screen.World.Resources.Load<GuiViewElem>("GUI/Tests/Item")!)];
            }
        );
        library.AddScreen<GuiComponentedViewWithFactory>(
            _views,
            (screen, view) =>
            {
                view.ViewFactory = screen.AddChild("Factory").Add<ViewFactoryForComponents>();
                screen.Bind<GuiViewComponentContainingInnerView>(
                    "views",
                    views =>
                    {
                        // The screen's view and the component share one factory.
                        views.ViewFactory = view.ViewFactory;
                        views.ViewName = "GUI/Tests/Item";
                        views.Pivot = screen.AddRow();
                    }
                );
            }
        );
        library.AddScreen(_tabs, screen => screen.AddTabs().Sized(450, 80).At(Alignment.UpperLeft).Shows("tabs"));
    });

    /// <summary>
    /// The element most tests use. It must register "title", which the element's label shows;
    /// "leftPadding" is the flag that the grid shifter sets.
    /// </summary>
    sealed class Item : GuiControllerElem
    {
        protected override void CustomInit()
        {
            ComponentContainer.AddText("title");
            ComponentContainer.AddFlag("leftPadding");
        }
    }

    (PlainController Screen, GuiControllerComponentDictionaryElems List) OpenList(string keys, string list = "list")
    {
        // Each character of keys becomes an element with that character as both key and title. The
        // list is added to the screen before its elements, so they arrive one by one in a list
        // that is already bound.
        var screen = _desk.Open<PlainController>(_view);
        var elements = screen.Add(list, new GuiControllerComponentDictionaryElems(screen));
        foreach (var key in keys)
            elements.AddOrUpdate<Item>($"{key}", "item")!.SetTextComponent("title", $"{key}");
        return (screen, elements);
    }

    /// <summary>
    /// Reads the row's children from first to last. The decoration has no label and so adds nothing
    /// to the string.
    /// </summary>
    string Shown => string.Concat(_desk.World.Find("Row")!.Transform.Children.Select(child => child.Object.GetBelow<Label>()?.Text));

    [Fact]
    public void EveryOrderIsShownAsItIs()
    {
        var (_, list) = OpenList("abcdef");
        // Six keys have 720 orders, and each is applied on top of the one before, so the moves
        // start from many different arrangements.
        foreach (var order in Orders("abcdef"))
        {
            list.SetInfoElemsOrder(order.Select(key => $"{key}"));
            Assert.Equal(order, Shown);
        }
        Assert.Equal("Decoration", _desk.World.Find("Row")!.Transform.Children[0].Object.Name);

        // Puts each character in front of all orders of the others; "abc" yields abc, acb, bac,
        // bca, cab, cba. A text shorter than two characters is its own only order.
        static IEnumerable<string> Orders(string rest) =>
            rest.Length < 2 ? [rest] : rest.SelectMany((first, i) => Orders(rest.Remove(i, 1)).Select(others => first + others));
    }

    [Fact]
    public void ElementsComeAndGoByTheirKeys()
    {
        var (screen, list) = OpenList("abcd");
        // The unknown key "x" is skipped, and the elements not named, b and d, follow in the order
        // they had.
        list.SetInfoElemsOrder(["c", "x", "a"]);
        Assert.Equal("cabd", Shown);

        Assert.True(list.TryGet<Item>("b", out var before));
        // An existing key keeps its controller, even if another view name is passed.
        Assert.Same(before, list.AddOrUpdate<Item>("b", "other"));
        // Drops what is not named, here c and d, but does not create the missing "x".
        list.Actualize(["a", "b", "x"]);
        Assert.Equal("ab", Shown);
        list.Remove("b");
        Assert.NotSame(before, list.AddOrUpdate<Item>("b", "item"));

        Assert.Equal(
            "View:unheard of not setup in List",
            Assert.Throws<ArgumentException>(() => list.AddOrUpdate<Item>("z", "unheard of")).Message
        );
        // The failed call must leave no entry behind, so that the same key can be added properly
        // afterwards.
        Assert.False(list.TryGet<Item>("z", out _));
        list.AddOrUpdate<Item>("z", "item");
        // These are a, b and z.
        Assert.Equal(3, list.Model.Elems.Count);
        list.RemoveAll();
        Assert.Equal("", Shown);
        screen.Close();
        Assert.Empty(_desk.Errors);
    }

    [Fact]
    public void WhateverBecomesOfTheModelsIsShown()
    {
        var (_, list) = OpenList("ab");
        // From here on the model is changed directly, without the list's controller, so the view
        // has to follow the collection's own notifications.
        var elements = list.Model.Elems;
        // The replacement takes over the place of the old element instead of going to the end.
        elements["a"] = Element("new ");
        Assert.Equal("new b", Shown);
        elements.AddRange(new Dictionary<string, ModelsComponentContainer> { ["c"] = Element("c"), ["d"] = Element("d") });
        Assert.Equal("new bcd", Shown);
        elements.Clear();
        Assert.Equal("", Shown);

        // The least a list element needs when no controller builds it: "ViewName" selects the view
        // and "title" is what its label shows.
        static ModelsComponentContainer Element(string title)
        {
            var model = new ModelsComponentContainer();
            model.RegisterComponent("ViewName", new ModelComponentText()).Text.Value = "item";
            model.RegisterComponent("title", new ModelComponentText()).Text.Value = title;
            return model;
        }
    }

    [Fact]
    public void NothingIsLeftOfAListOrTabsThatOthersReplace()
    {
        var (screen, _) = OpenList("ab");
        var otherList = new GuiControllerComponentDictionaryElems(screen);
        otherList.AddOrUpdate<Item>("a", "item")!.SetTextComponent("title", "other");
        // Puts another model under a key that is already bound. The views of a and b must go, or
        // they would stand beside the new one.
        screen.ViewModel.ComponentsModels["list"] = otherList.Model;
        Assert.Equal("other", Shown);
        screen.ViewModel.ComponentsModels.Remove("list");
        Assert.Equal("", Shown);
        screen.Close();
        // Three elements were shown but only two objects exist: the replacing list took one that
        // the first had given back.
        Assert.Equal(2, CountFree());

        screen = _desk.Open<PlainController>(_tabs);
        screen.ComponentContainer.AddTabs("tabs", screen, _ => { }).AddTab("a", "a");
        var otherTabs = new GuiControllerComponentTabs(screen);
        // These tabs are built by hand instead of through AddTabs, so Init has to be called before
        // Tabs is used.
        otherTabs.Init();
        otherTabs.Tabs.AddTab("b", "b");
        screen.ViewModel.ComponentsModels["tabs"] = otherTabs.Model;
        List<GUIViewTab> shown = [];
        _desk.World.FindAll(shown);
        Assert.Single(shown);
    }

    /// <summary>
    /// Registers a flag under the key where the element's view expects a text, so adding it fails
    /// in the middle of binding.
    /// </summary>
    sealed class Misfit : GuiControllerElem
    {
        protected override void CustomInit() => ComponentContainer.AddFlag("title");
    }

    [Fact]
    public void PlacesAreTakenAndFreed()
    {
        var (_, list) = OpenList("ab", "places");
        Assert.ThrowsAny<Exception>(() => list.AddOrUpdate<Misfit>("misfit", "item"));
        // The failed element must give up its place when it is removed; otherwise c would find
        // none of the three free.
        list.Remove("misfit");
        list.AddOrUpdate<Item>("c", "item");
        Assert.Equal(
            "Can't add elem in container:List. No free pivots! ",
            Assert.Throws<ArgumentException>(() => list.AddOrUpdate<Item>("d", "item")).Message
        );
        list.Remove("d");
        list.Remove("b");
        // a, b and c held places 0, 1 and 2. Removing b frees the middle one, and e has to appear
        // exactly there.
        list.AddOrUpdate<Item>("e", "item")!.SetTextComponent("title", "e");
        Assert.Equal("e", _desk.World.Find("Place 1")!.GetBelow<Label>()!.Text);
    }

    /// <summary>
    /// Half is rounded down: five elements shift 5 / 2 = 2, a single one shifts none, and an empty
    /// list must not fail.
    /// </summary>
    [Theory]
    [InlineData("abcde", "ab")]
    [InlineData("a", "")]
    [InlineData("", "")]
    public void TheFirstHalfOfAGridIsShifted(string keys, string shifted)
    {
        var (screen, list) = OpenList(keys);
        screen.Add("shift", new GuiControllerComponentCustomEvent()).DoEvent();
        // Reads the flags from the models, because the shift is stored there and the test element
        // does not display it.
        Assert.Equal(
            shifted,
            string.Concat(
                list.Model.Elems.Where(element => ((ModelComponentBool)element.Value.ComponentsModels["leftPadding"]).Value.Value)
                    .Select(element => element.Key)
            )
        );
    }

    [Fact]
    public void AScreenCanBeAList()
    {
        var screen = _desk.GuiManager.CreateDialog<GuiControllerElemsContainer, GuiViewElemsContainer, GuiModelElemsContainer>(
            _elements,
            ShowDialogOptions.DefaultScreenOption
        );
        foreach (var id in new[] { "a", "b", "c" })
            screen.AddElem<Item>(id, "item").SetTextComponent("title", id);
        // As in the lists above, an element that is not named, here a, comes after the named ones.
        screen.SetOrder(["c", "b"]);
        Assert.Equal("cba", Shown);
        screen.RemoveElem("b");
        Assert.Equal("ca", Shown);
        screen.Close();
        // One element was freed by RemoveElem and two by closing, so both ways lead to the pool.
        Assert.Equal(3, CountFree());
    }

    [Fact]
    public void EachModelOfADictionaryHasAView()
    {
        var screen = _desk.GuiManager.CreateDialog<PlainController, GuiComponentedViewWithFactory, ModelsComponentContainer>(
            _views,
            ShowDialogOptions.DefaultScreenOption
        );
        var models = new ModelComponentDictionaryComponentsContainer();
        foreach (var key in new[] { "a", "b", "c" })
        {
            var model = new ModelsComponentContainer();
            model.RegisterComponent("title", new ModelComponentText()).Text.Value = key;
            models.Model.Add(key, model);
        }
        // The models are registered only after they are filled, so binding has to create views for
        // what is already there. The removal below then tests a change while bound.
        screen.ViewModel.RegisterComponent("views", models);
        models.Model.Remove("a");
        Assert.Equal("bc", Shown);
        screen.Close();
        Assert.Equal(3, CountFree());
    }

    /// <summary>The number of list elements in the pool.</summary>
    int CountFree() => _desk.World.Find("-EngineGuiPoolContainer")!.Transform.Children.Count(child => child.Object.Name == "Item");

    /// <summary>
    /// Opens three tabs, none of which is selected yet. A test that does not care about clicks
    /// leaves out the callback.
    /// </summary>
    GUIControllerTabsContainer OpenTabs(Action<string>? choose = null)
    {
        var screen = _desk.Open<PlainController>(_tabs);
        var tabs = screen.ComponentContainer.AddTabs("tabs", screen, choose ?? (_ => { }));
        foreach (var id in new[] { "a", "b", "c" })
            tabs.AddTab(id, id);
        return tabs;
    }

    [Fact]
    public void AClickOnATabIsAQuestionToTheScreen()
    {
        var clicked = new List<string>();
        var tabs = OpenTabs(clicked.Add);
        tabs.SelectTab("b");
        _desk.Step();
        // Neither selecting from code nor tapping the tab that is already selected calls the
        // callback, so only "c" is reported.
        foreach (var title in new[] { "b", "c" })
        {
            _desk.Stage.Tap(title);
            _desk.Step(0.1f);
        }
        Assert.Equal(["c"], clicked);
        // The click has only asked. The selection stays on b until the screen itself calls
        // SelectTab.
        Assert.Equal("b", tabs.ViewModel.SelectedTab.Value!.ID.Value);

        var models = tabs.ViewModel.Tabs;
        // A copy, because Clear empties the collection that the models are to be put back into.
        var three = models.ToDictionary();
        models.Clear();
        Assert.Null(_desk.World.Find<GUIViewTab>());
        models.AddRange(three);
        Assert.NotNull(_desk.World.Find<GUIViewTab>());

        // Closing the screen releases the tabs, so that the next screen starts without them.
        _desk.GuiManager.CloseAll();
        Assert.Null(_desk.World.Find<GUIViewTab>());
        // Three new tabs less one make two; any tab left over from the closed screen would raise
        // the count.
        OpenTabs().RemoveTab("a");
        List<GUIViewTab> shown = [];
        _desk.World.FindAll(shown);
        Assert.Equal(2, shown.Count);
    }

    [Fact]
    public void TheSelectionMovesToTheEndsAndGoesWithItsTab()
    {
        var tabs = OpenTabs();
        // Without a selection there is nothing to move from, so Next does nothing and does not
        // pick the first tab.
        tabs.Next();
        Assert.Null(tabs.ViewModel.SelectedTab.Value);
        tabs.SelectTab("b");
        // Each move starts where the last one ended: from b five forward stops at c, from c five
        // back stops at a, and one forward is b.
        foreach (var (steps, expected) in new[] { (5, "c"), (-5, "a"), (1, "b") })
        {
            tabs.Move(steps);
            Assert.Equal(expected, tabs.ViewModel.SelectedTab.Value!.ID.Value);
            // The flag on each tab must agree with SelectedTab, so exactly one may be set after a
            // move.
            Assert.Equal([expected], tabs.ViewModel.TabsList.Where(tab => tab.IsSelected.Value).Select(tab => tab.ID.Value));
        }
        // b is the selected tab, so removing it must clear the selection as well, and Next then
        // finds nothing to start from.
        tabs.RemoveTab("b");
        tabs.Next();
        Assert.Null(tabs.ViewModel.SelectedTab.Value);
        tabs.SelectTab("c");
        tabs.RemoveAll();
        Assert.Null(_desk.World.Find<GUIViewTab>());
    }
}
