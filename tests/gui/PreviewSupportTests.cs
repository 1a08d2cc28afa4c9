/*
 * Checks that the steps reported during a drag sum up to the whole movement, and that a render
 * texture manager releases on disposal what nobody handed back.
 */
using Tests.Hud;

namespace Tests.Gui;

public class PreviewSupportTests
{
    [Fact]
    public void TheDeltasOfADragAddUpToItsLength()
    {
        using var desk = new HudDesk();
        var area = desk.Desk.Stage.Root.GetRoot(UILayers.Screen)!.Object.AddShape(400, 400, Color.Clear);
        var dragged = Vector2.Zero;
        // An event carries a step of the movement, not the distance so far, so the handler sums
        // them.
        area.Object.Add<ViewDragHandler>().OnScreenDrag.AddSubscription((_, args) => dragged += args.value);
        desk.Drag(new Vector2(960, 540), new Vector2(100, -40));
        Assert.Equal(new Vector2(100, -40), dragged);
    }

    [Fact]
    public void RenderTexturesThatAreLeftOverAreReleasedWithTheirOwner()
    {
        var textures = new ManagerRenderTextures();
        var returned = textures.CreateRenderTexture(8, 8);
        var forgotten = textures.CreateRenderTexture(8, 8);
        textures.ReleaseRenderTexture(returned);
        // Handing one back releases it at once, without touching the other.
        Assert.True(returned.IsReleased && !forgotten.IsReleased);
        textures.Dispose();
        Assert.True(forgotten.IsReleased);
    }
}
