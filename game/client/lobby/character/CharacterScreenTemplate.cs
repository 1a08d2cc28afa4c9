using Game.Client;

namespace EngineCore.GuiSystem;

/// <summary>The soldier stands on the level's turntable, in the middle of the screen, and his slots lie below it.</summary>
static class CharacterScreenTemplate
{
    const string Slot = "GUI/Lobby/PresetSlot";
    const float SlotHeight = 112;

    /// <summary>The row ends beside the hub's battle button.</summary>
    const float RightMargin = 388;

    /// <summary>How far the turntable's top is from the lower edge of the screen.</summary>
    const float Floor = 180;

    public static void Register(Library library)
    {
        library.AddScreen(GUIMap.ViewCharacterScreen, Build);
        library.AddElement(Slot, 0, SlotHeight, BuildSlot);
    }

    static void Build(SceneObject screen)
    {
        screen.AddSoldier(GuiControllerCharacterScreen.Keys.Character, 530, Floor);
        var caption = screen
            .AddPlate(36, HouseStyle.Panel)
            .At(Alignment.LowerLeft, HouseStyle.Edge, HouseStyle.Edge + SlotHeight + HouseStyle.Tight);
        caption.AddIcon("lobby/armory", 24, HouseStyle.Quiet);
        caption.AddText("key_lobby_loadout", TextStyle.Title).OfSize(22);
        var slots = screen
            .AddAnswers()
            .Sized(-HouseStyle.Edge - RightMargin, SlotHeight)
            .At(Alignment.LowerLeft, HouseStyle.Edge, HouseStyle.Edge);
        slots.Rectangle.AnchorMax = Vector2.UnitX;
        slots.Get<RowLayout>()!.Spacing = HouseStyle.Tight;
        slots.Lists(GuiControllerCharacterScreen.Keys.Slots, (LogicControllerPresetSlot.ViewType, Slot));
    }

    static void BuildSlot(SceneObject slot)
    {
        // The face is a layer of its own. When the tutorial moves it in front of the dimmed screen, the row keeps the slot's place.
        var face = slot.AddLayer();
        face.Paint(HouseStyle.Window).Outline = new(HouseStyle.Line, 1.5f);
        face.BecomeButton().Raises(GuiControllerPresetSlot.Keys.Button);
        GuiViewComponentContextSelections.Offer(face, GuiControllerPresetSlot.Keys.Selection);
        var icon = face.AddIcon("lobby/plus", 64, HouseStyle.Quiet.Fade(0.7f)).At(Alignment.MiddleCenter);
        icon.Bind<GuiViewComponentImg>(
            GuiControllerPresetSlot.Keys.TypeIcon,
            component =>
            {
                component.Image = icon;
                component.SpriteNullValue = icon.Sprite;
            }
        );

        var content = face.AddRow()
            .Lists(GuiControllerPresetSlot.Keys.Content, (LogicControllerArmoryItem.ViewType, ItemTileTemplate.Path));
        content.Rectangle.Stretch();
        content.Get<RowLayout>()!.Stretch = Stretch.Both;
        face.AddBadge(GuiControllerPresetSlot.Keys.Notification);
    }
}
