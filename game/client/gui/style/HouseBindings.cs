using Game.Sound;

namespace EngineCore.GuiSystem;

/// <summary>
/// Binds the parts of a template to model components by key. Each view component is added to the nearest view above the part.
/// </summary>
public static class HouseBindings
{
    extension(Label label)
    {
        /// <summary>Shows the model's text, optionally through a format such as "x{0}".</summary>
        public Label Shows(string key, string format = "")
        {
            if (format.Length > 0)
                label.Bind<GuiViewComponentRichLabel>(
                    key,
                    component =>
                    {
                        component.Label = label;
                        component.Format = format;
                    }
                );
            else
                label.Bind<GuiViewComponentText>(key, component => component.Label = label);
            return label;
        }

        /// <summary>Shows the model's text in capitals, as titles and buttons are written.</summary>
        public Label ShowsInCapitals(string key)
        {
            label.Bind<CapitalsText>(key, component => component.Label = label);
            return label;
        }

        /// <summary>A number that counts up or down to its new value.</summary>
        public Label Counts(string key)
        {
            label.Bind<GuiViewComponentTextNumberAnimated>(key, component => component.Label = label);
            return label;
        }
    }

    extension(Image image)
    {
        /// <summary>Shows the model's sprite, or nothing if it has none.</summary>
        public Image Shows(string key)
        {
            image.Bind<GuiViewComponentImg>(
                key,
                component =>
                {
                    component.Image = image;
                    component.HideIfNull = true;
                }
            );
            return image;
        }

        /// <summary>Fills the image by the model's value from 0 to 1.</summary>
        public Image FilledBy(string key)
        {
            image.Bind<GuiViewComponentImageFill>(key, component => component.Image = image);
            return image;
        }

        /// <summary>Fills the image with an animation from one value to another.</summary>
        public Image FillsAlong(string key)
        {
            image.Bind<GuiViewComponentFilledImageAnimate>(key, component => component.FilledImage = image);
            return image;
        }

        /// <summary>Coloured by a gradient from its upper edge to its lower one.</summary>
        public Image ShadedBy(string key)
        {
            image.Bind<GuiViewComponentMaterialSetGradient>(key, component => component.Image = image);
            return image;
        }
    }

    extension<T>(T drawable)
        where T : Drawable
    {
        public T ColoredBy(string key)
        {
            drawable.Bind<GuiViewComponentColor>(key, component => component.Target = drawable);
            return drawable;
        }
    }

    extension(Button button)
    {
        /// <summary>Reports each click under the key.</summary>
        public Button Raises(string key)
        {
            button.Bind<GuiViewComponentClicked>(key, component => component.Buttons = [button]);
            return button;
        }
    }

    extension(Control control)
    {
        /// <summary>Enables the control only while the flag is set.</summary>
        public void UsableIf(string key) => control.Bind<GuiViewComponentUsable>(key, component => component.Control = control);
    }

    extension(TextField field)
    {
        /// <summary>Reports typed text under the key and shows the text that the controller accepts.</summary>
        public TextField Edits(string key)
        {
            field.Bind<GuiViewComponentRichTextInputField>(key, component => component.InputField = field);
            return field;
        }
    }

    extension(Dropdown dropdown)
    {
        /// <summary>Reports the chosen option under the key.</summary>
        public Dropdown Edits(string key)
        {
            dropdown.Bind<GuiViewComponentRichTextDropdown>(key, component => component.Dropdown = dropdown);
            return dropdown;
        }
    }

    extension<T>(T piece)
        where T : EngineObject
    {
        /// <summary>Shows the part only while the flag is set.</summary>
        public T SeenIf(string key)
        {
            piece.Bind<GuiViewComponentSceneObjectActive>(key, component => component.Target = piece.Object);
            return piece;
        }

        /// <summary>Grows into place when the controller asks for it.</summary>
        public T GrowsOn(string key)
        {
            piece.Bind<GuiViewComponentTweenScale>(
                key,
                component =>
                {
                    component.Target = piece.Object;
                    component.Type = EaseType.BackOut;
                }
            );
            return piece;
        }

        /// <summary>Shows the part only while the flag is not set.</summary>
        public T SeenUnless(string key)
        {
            piece.Bind<GuiViewComponentSceneObjectActive>(
                key,
                component =>
                {
                    component.Target = piece.Object;
                    component.Invert = true;
                }
            );
            return piece;
        }

        /// <summary>Jumps to a larger size and shrinks back each time the event is raised.</summary>
        public T PunchedOn(string key)
        {
            piece.Bind<GuiViewComponentTweenAnimateEvent>(key, component => component.Target = piece.Object);
            return piece;
        }

        /// <summary>
        /// Plays a sound each time the event is raised. Pass the sound's group unless it is one of the interface sounds, which are always
        /// loaded.
        /// </summary>
        public void SoundsOn(string key, string sound, SoundGroup? group = null) =>
            piece.Bind<GuiViewComponentSoundEvent>(
                key,
                component =>
                {
                    component.SoundName = sound;
                    component.SoundGroup = group ?? component.SoundGroup;
                }
            );
    }

    extension(EngineObject piece)
    {
        /// <summary>Puts a view component onto the view that this piece is part of.</summary>
        public TComponent Bind<TComponent>(string key, Action<TComponent> setUp)
            where TComponent : Component, IGuiViewComponent, new()
        {
            var view =
                piece.Object.GetAbove<GuiViewComponentContainer>()
                ?? throw new InvalidOperationException($"{piece.Object.Name} is not inside a view that could bind it.");
            return view.Object.Add<TComponent>(component =>
            {
                component.ID = key;
                setUp(component);
            });
        }
    }

    extension(GUIViewTabsContainer tabs)
    {
        /// <summary>Shows the tabs registered under the key.</summary>
        public GUIViewTabsContainer Shows(string key)
        {
            tabs.Bind<GuiViewComponentTabs>(key, component => component.Tabs = tabs);
            return tabs;
        }
    }

    extension(SceneObject container)
    {
        /// <summary>The elements of a list, each as a copy of the template that is registered here under its view name.</summary>
        public SceneObject Lists(string key, params (string Name, string Template)[] templates)
        {
            container.Bind<GuiViewComponentDictionaryElems>(
                key,
                list =>
                {
                    list.Container = container;
                    list.ContentElems =
                    [
                        .. templates.Select(template => new ContentElems(template.Name, LoadTemplate(container.World, template.Template))),
                    ];
                }
            );
            return container;
        }
    }

    sealed class CapitalsText : GuiViewComponentTextBase
    {
        public Label Label { get; set; } = null!;

        public override void SetText(string text) => Label.Text = text.ToUpperInvariant();
    }

    static GuiViewElem LoadTemplate(World world, string path) =>
        world.Resources.Load<GuiViewElem>(path) ?? throw new ArgumentException($"There is no template {path} for an element of a list.");
}
