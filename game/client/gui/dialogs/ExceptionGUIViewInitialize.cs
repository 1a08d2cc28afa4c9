/*
 * Puts the runtime types of the owner and child views before the message, or says which of them is
 * null, and keeps both views for whoever catches it.
 */
namespace EngineCore.GuiSystem;

public class ExceptionGUIViewInitialize(IGuiView? viewOwner, IGuiView? viewChild, string message, Exception? innerException = null)
    : ExceptionGUIBase($"{Describe("owner", viewOwner)}\n{Describe("child", viewChild)}\n{message}\n", innerException)
{
    public IGuiView? ViewOwner { get; } = viewOwner;

    public IGuiView? ViewChild { get; } = viewChild;

    static string Describe(string role, IGuiView? view) =>
        view is null ? $"View {role} is NULL. " : $"View {role} type: {view.GetType().Name}. ";
}
