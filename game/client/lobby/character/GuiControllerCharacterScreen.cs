/*
 * Exposes the character screen to its logic: a list that takes the preset slots, and a render
 * texture for the soldier whose drags come out as IntentCharacterRotate. CustomInit creates both
 * components, so the other members can be used only after it.
 */
namespace EngineCore.GuiSystem;

public class GuiControllerCharacterScreen : GuiControllerElem
{
    GuiControllerRenderTexture _character = null!;

    public static class Keys
    {
        public const string Slots = "slots";
        public const string Character = "characterView";
    }

    public GameEvent<GameEventSimpleArg<Vector2>> IntentCharacterRotate => _character.OnRenderTextureDrag;
    public GuiControllerComponentDictionaryElems PresetSlots { get; private set; } = null!;

    public void SetRenderTexture(RenderTexture? texture) => _character.RenderTexture = texture;

    protected override void CustomInit()
    {
        PresetSlots = ComponentContainer.AddList(Keys.Slots, this);
        _character = ComponentContainer.RegisterComponent(Keys.Character, new GuiControllerRenderTexture());
    }
}
