using System.Collections;
using Engine;
using EngineCore.CoroutineSystem;
using EngineCore.GuiSystem;

namespace Game.DevTools;

/// <summary>A window whose parts come in one after another, as its controller asks for them.</summary>
static class RewardDialog
{
    public static readonly ViewDescription View = new("GUI/Developer/Reward");
    const string Tile = "GUI/Developer/RewardTile";

    public static void Register(Library library)
    {
        library.AddScreen(View, screen =>
        {
            var window = screen.AddWindow("New in your armory", 640);
            var stage = window.AddRow(200, alignment: Alignment.MiddleCenter);
            stage.AddPicture(520, 200).Shows("picture").GrowsOn("pictureShow");
            window.AddText(TextStyle.Title).Shows("name").Alignment = Alignment.MiddleCenter;
            var tiles = window.AddRow(110, alignment: Alignment.MiddleCenter);
            tiles.Lists("tiles", ("tile", Tile));
            tiles.Bind<GuiViewGroupAnimation>("tilesShow", _ => { });
            window.AddAnswers().AddButton("Great").Raises("close").SeenIf("isShown");
        });

        library.AddElement(Tile, 130, 110, tile =>
        {
            var face = tile.AddChild("Face").Sized(130, 110);
            face.Paint(HouseStyle.Raised);
            face.AddText(TextStyle.Heading).At(Alignment.MiddleCenter, 0, 12).Shows("value");
            face.AddText(TextStyle.Small).At(Alignment.LowerCenter, 0, 14).Shows("title");
            face.GrowsOn("scaleShow").SeenUnless("isHide");
        });
    }
}

sealed class GuiControllerReward : GuiControllerElem
{
    GuiControllerComponentDictionaryElems _tiles = null!;
    GuiControllerComponentAnimation _pictureShow = null!;
    GuiControllerComponentAnimation _tilesShow = null!;

    public void Show(Arms arms, Sprite picture)
    {
        SetTextComponent("name", arms.Name);
        SetImageComponent("picture", picture);
        foreach (var (title, value) in new[] { ("Damage", arms.Damage), ("Rate", arms.Rate), ("Range", arms.Range) })
        {
            var tile = _tiles.AddOrUpdate<GuiControllerRewardTile>(title, "tile")!.ComponentContainer;
            tile.AddText("title", title);
            tile.AddText("value", $"{value * 100:0}");
        }
        ProcessAggregator.RegisterIEnumerateProcessor(Presenting());
    }

    protected override void CustomInit()
    {
        ComponentContainer.AddText("name");
        ComponentContainer.AddPicture("picture");
        ComponentContainer.AddFlag("isShown");
        ComponentContainer.AddClick("close", Close);
        _tiles = ComponentContainer.AddList("tiles", this);
        _pictureShow = ComponentContainer.AddAnimation("pictureShow");
        _tilesShow = ComponentContainer.AddAnimation("tilesShow");
    }

    IEnumerator Presenting()
    {
        _pictureShow.Animate();
        yield return _tilesShow.Animate();
        yield return new CoroutineSystemWaitForSeconds(0.3);
        SetBoolComponent("isShown", true);
    }
}

sealed class GuiControllerRewardTile : GuiControllerElem
{
    protected override void CustomInit()
    {
        ComponentContainer.AddFlag("isHide");
        ComponentContainer.AddAnimation("scaleShow");
    }
}
