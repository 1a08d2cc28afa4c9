/*
 * Registers the flag and the animation that the tile's layout hides and grows by.
 */
using EngineCore.GuiSystem;

namespace Game.DevTools;

sealed class GuiControllerRewardTile : GuiControllerElem
{
    protected override void CustomInit()
    {
        ComponentContainer.AddFlag("isHide");
        ComponentContainer.AddAnimation("scaleShow");
    }
}
