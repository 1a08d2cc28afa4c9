namespace Tests.Gui;

/// <summary>A screen whose components each test registers itself.</summary>
sealed class PlainController : GuiControllerElem
{
    public T Add<T>(string key, T component)
        where T : IGuiControllerComponent => ComponentContainer.RegisterComponent(key, component);
}
