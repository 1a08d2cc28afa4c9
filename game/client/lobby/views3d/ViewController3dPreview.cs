/*
 * Holds what the controllers of 3D previews share: a rotation and a position for the view, and a
 * square render texture for whoever shows the preview. CustomInit creates them, so DoRotate and
 * SetPosition may be called only after it. A value written here reaches the view component with
 * the same key through the shared model.
 */
using Game.Client;

namespace EngineCore.View;

/// <summary>A 3D view that renders into a texture of its own and can be turned.</summary>
public abstract class ViewController3dPreview(ManagerRenderTextures managerRenderTextures) : ControllerComponentContainer, IView3dItem
{
    const int TextureSize = 512;

    readonly ModelComponentRenderTexture _renderTexture = new();
    GuiControllerVector2Component _rotate = null!;
    GuiControllerVector3Component _position = null!;

    public static class Keys
    {
        public const string Rotate = "rotate";
        public const string Position = "position";
        public const string RenderTexture = "renderTexture";
        public const string CharacterEquip = "characterEquip";
    }

    public RenderTexture? RenderTexture => _renderTexture.RenderTexture.Value;

    public void DoRotate(Vector2 touchDeltaPosition)
    {
        // The model announces only changes. Returning to zero lets the next equal delta of a steady drag through.
        _rotate.Value = touchDeltaPosition;
        _rotate.Value = Vector2.Zero;
    }

    public void SetPosition(Vector3 position) => _position.Value = position;

    protected override void CustomInit()
    {
        _rotate = RegisterComponent(Keys.Rotate, new GuiControllerVector2Component());
        _position = RegisterComponent(Keys.Position, new GuiControllerVector3Component());
        Model.RegisterComponent(Keys.RenderTexture, _renderTexture);
        // The view reacts to changes of this value, so it is set after the component has joined
        // the model.
        _renderTexture.RenderTexture.Value = managerRenderTextures.CreateRenderTexture(TextureSize, TextureSize);
    }

    protected override void CustomUninit()
    {
        // Read before the value is cleared, as the property would then give null. Clearing comes
        // before the release, so that the camera lets go of the texture first. A second disposal
        // finds null here and does not release the same texture again.
        var texture = RenderTexture;
        _renderTexture.RenderTexture.Value = null;
        managerRenderTextures.ReleaseRenderTexture(texture);
    }
}

public class ViewControllerItem3d(ManagerRenderTextures managerRenderTextures) : ViewController3dPreview(managerRenderTextures);
