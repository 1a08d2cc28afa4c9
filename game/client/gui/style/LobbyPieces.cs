using Engine;

namespace EngineCore.GuiSystem;

/// <summary>Builders for the parts that lobby and shop screens share.</summary>
public static class LobbyPieces
{
    const float BadgeSize = 32;

    extension(SceneObject under)
    {
        /// <summary>Adds a square that shows a <see cref="GuiControllerRenderTexture"/> and can be dragged.</summary>
        public SceneObject AddPreview(string key, float size)
        {
            var place = under.AddChild("Preview").Sized(size, size);
            place.Bind<GuiViewComponentRenderTexture>(
                key,
                component =>
                {
                    component.ViewImage = place.Add<TextureImage>();
                    component.CharacterDragHandler = place.Add<ViewDragHandler>();
                }
            );
            return place;
        }

        /// <summary>Adds the view of a <see cref="GuiControllerComponentNotificator"/> at the upper right corner.</summary>
        public SceneObject AddBadge(string key)
        {
            var badge = under.AddPart("Badge");
            badge.Rectangle.IgnoresLayout = true;
            var dot = badge.Object.AddDot(out var text);
            text.Shows(GuiControllerComponentNotificator.TextKey);
            dot.Bind<GuiViewComponentBadge>(GuiControllerComponentNotificator.AnimatorKey, component => component.Target = dot);
            under.Bind<GuiComponentViewAdder>(
                key,
                adder =>
                {
                    adder.Target = badge;
                    adder.Container = under.GetAbove<GuiViewElem>()!;
                }
            );
            return dot;
        }

        /// <summary>Adds a red dot with a label at the upper right corner.</summary>
        public SceneObject AddDot(out Label text)
        {
            var dot = under.AddShape(BadgeSize, BadgeSize, HouseStyle.Bad).At(Alignment.UpperRight, 8, 8);
            dot.Rectangle.Pivot = new(0.5f);
            dot.Rectangle.IgnoresLayout = true;
            dot.Corners = new(BadgeSize / 2);
            dot.Outline = new(HouseStyle.Window, 2);
            dot.CatchesPointer = false;
            text = dot.Object.AddText(TextStyle.Heading).At(Alignment.MiddleCenter);
            text.Size = 21;
            return dot.Object;
        }

        /// <summary>Adds an opaque background that hides the hub and takes its input.</summary>
        public Image AddPageBackground()
        {
            var background = under.AddShape(0, 0, Color.Hex("#1B2C3F"));
            background.LowerColor = Color.Hex("#090F17");
            background.Rectangle.Stretch();
            return background;
        }
    }
}
