namespace EngineCore.GuiSystem;

/// <summary>Registers templates of screens and of what they hold.</summary>
public static class HouseTemplates
{
    const string Tab = "GUI/HouseTab";

    extension(Library library)
    {
        /// <summary>Registers the templates that all screens share. Call it once, before the world is created.</summary>
        public void AddHouseTemplates() =>
            library.AddElement<GUIViewTab>(
                Tab,
                150,
                HouseStyle.Control,
                tab =>
                {
                    var title = tab.AddText(TextStyle.Heading).Shows("name").Filling();
                    title.Alignment = Alignment.MiddleCenter;
                    tab.BecomeTab();
                }
            );

        /// <summary>Registers a screen template whose parts are bound by key.</summary>
        public void AddScreen(ViewDescription view, Action<SceneObject> build) =>
            library.AddScreen<GuiViewElem>(view, (screen, _) => build(screen));

        /// <summary>Registers a screen template with its own view class, which keeps references to its parts.</summary>
        public void AddScreen<TView>(ViewDescription view, Action<SceneObject, TView> build)
            where TView : GUIWidget, new() =>
            library.AddTemplate(
                view.PathToTemplate,
                screen =>
                {
                    screen.Rectangle.Stretch();
                    build(screen, screen.BecomeView<TView>());
                }
            );

        /// <summary>Registers the template of a list element of a fixed size.</summary>
        public void AddElement(string path, float width, float height, Action<SceneObject> build) =>
            library.AddElement<GuiViewElem>(path, width, height, build);

        /// <inheritdoc cref="AddElement(Library, string, float, float, Action{SceneObject})"/>
        public void AddElement<TView>(string path, float width, float height, Action<SceneObject> build)
            where TView : GUIWidget, new() =>
            library.AddTemplate(
                path,
                element =>
                {
                    element.Rectangle.SizeDelta = new Vector2(width, height);
                    element.BecomeView<TView>();
                    build(element);
                }
            );
    }

    extension(SceneObject under)
    {
        /// <summary>Adds an inner view with its own keys, which the screen's view initialises.</summary>
        public GuiViewElem AddPart(string name)
        {
            var part = under.AddChild(name);
            part.Rectangle.Stretch();
            return part.BecomeView<GuiViewElem>();
        }

        /// <summary>A strip of tabs that share its width. Each is a copy of a template; the usual one shows its "name".</summary>
        public GUIViewTabsContainer AddTabs(string template = Tab)
        {
            var strip = under.AddRow(spacing: HouseStyle.Tight);
            strip.Get<RowLayout>()!.Stretch = Stretch.Both;
            var resolver = strip.Add<SimpleViewTabResolver>(resolver => resolver.TabViewName = template);
            return strip.Add<GUIViewTabsContainer>(tabs =>
            {
                tabs.TabsPivot = strip;
                tabs.ViewTabResolver = resolver;
            });
        }

        TView BecomeView<TView>()
            where TView : GUIWidget, new()
        {
            under.Add<GuiViewComponentContainer>();
            return under.Add<TView>();
        }
    }
}
