/*
 * Presents a weapon with its picture, its name and a tile for each of three strengths. CustomInit
 * registers the components, Show fills them and then starts Presenting as a coroutine. That plays
 * the animations and finally sets isShown, on which the window's close button depends.
 */
using System.Collections;
using Engine;
using EngineCore.CoroutineSystem;
using EngineCore.GuiSystem;

namespace Game.DevTools;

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
            // The title doubles as the tile's key, so the titles must differ from each other.
            var tile = _tiles.AddOrUpdate<GuiControllerRewardTile>(title, "tile")!.ComponentContainer;
            tile.AddText("title", title);
            tile.AddText("value", $"{value * 100:0}");
        }
        // Started last, so that the tiles exist when their animation begins.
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
        // Not yielded, so picture and tiles start together. Only the tiles are waited for, and 0.3
        // seconds more.
        _pictureShow.Animate();
        yield return _tilesShow.Animate();
        yield return new CoroutineSystemWaitForSeconds(0.3);
        SetBoolComponent("isShown", true);
    }
}
