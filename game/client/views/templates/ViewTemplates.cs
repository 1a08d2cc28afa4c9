using Engine;

namespace Client.Views;

/// <summary>The templates of all that a fight looks and sounds like.</summary>
public static class ViewTemplates
{
    public static void Register(Library library)
    {
        library.AddSettings(ClientViewConfig.Path, _ => new ClientViewConfig());
    }
}
