using System.Diagnostics.CodeAnalysis;

namespace MasterServer;

/// <summary>A match that a client hosts has no master, so it finds no context and its commands change nothing.</summary>
public class ClientLocalHostSharedLogicHolder : ISharedLogicsHolder
{
    readonly ClientLocalHostSharedLogicMock _mock = new();

    /// <summary>Gives a command table although it finds none, for callers that do not look at the result.</summary>
    public bool GetSharedLogic(ContextType type, out IManagerSharedLogic? logic)
    {
        logic = _mock;
        return false;
    }

    public bool GetSharedLogic<T>(ContextType type, [MaybeNullWhen(false)] out T logic)
        where T : class, IManagerSharedLogic => FindNothing(out logic);

    public bool GetContext(ContextType type, [MaybeNullWhen(false)] out ISharedContext context) => FindNothing(out context);

    public bool GetContext<T>(ContextType type, [MaybeNullWhen(false)] out T context)
        where T : class, ISharedContext => FindNothing(out context);

    public void SetSharedLogic(ContextType type, IManagerSharedLogic logic, bool force) { }

    public void SetContext(ContextType type, ISharedContext context, bool setForce) { }

    public List<IManagerSharedLogic> GetAll() => [];

    static bool FindNothing<T>([MaybeNullWhen(false)] out T found)
    {
        found = default;
        return false;
    }
}
