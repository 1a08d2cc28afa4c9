/*
 * Keeps two separate tables under the same key, one of contexts and one of command managers.
 * AddSharedLogic fills both, while SetContext and SetSharedLogic touch one each, so a type can
 * have a context without commands. SharedLogicClientAdapter asks here at every call, so a replaced
 * manager serves the very next command.
 */
using System.Diagnostics.CodeAnalysis;

namespace Game.Core.Shared;

/// <summary>The contexts of one master session, and the commands in front of each.</summary>
public class SharedLogicsHolder : ISharedLogicsHolder
{
    readonly Dictionary<ContextType, ISharedContext> _sharedContexts = [];
    readonly Dictionary<ContextType, IManagerSharedLogic> _sharedLogics = [];

    /// <summary>
    /// Throws for a type that is already present; replacing takes the Set methods with force.
    /// </summary>
    public void AddSharedLogic(ContextType type, ISharedContext context, IManagerSharedLogic logic)
    {
        _sharedContexts.Add(type, context);
        _sharedLogics.Add(type, logic);
    }

    public bool GetContext(ContextType type, [MaybeNullWhen(false)] out ISharedContext context) =>
        _sharedContexts.TryGetValue(type, out context);

    /// <summary>
    /// Also false when a context is stored but is not a T.
    /// </summary>
    public bool GetContext<T>(ContextType type, [MaybeNullWhen(false)] out T context)
        where T : class, ISharedContext
    {
        context = _sharedContexts.GetValueOrDefault(type) as T;
        return context is not null;
    }

    /// <summary>
    /// Without force the first context stays and a warning is logged, whereas SetSharedLogic
    /// throws.
    /// </summary>
    public void SetContext(ContextType type, ISharedContext context, bool setForce)
    {
        if (setForce)
            _sharedContexts[type] = context;
        else if (!_sharedContexts.TryAdd(type, context))
            LoggerSharedLogic.LogWarning("Setted allready context attempt!");
    }

    public bool GetSharedLogic(ContextType type, out IManagerSharedLogic? logic) => _sharedLogics.TryGetValue(type, out logic);

    public bool GetSharedLogic<T>(ContextType type, [MaybeNullWhen(false)] out T logic)
        where T : class, IManagerSharedLogic
    {
        logic = _sharedLogics.GetValueOrDefault(type) as T;
        return logic is not null;
    }

    public void SetSharedLogic(ContextType type, IManagerSharedLogic logic, bool force)
    {
        if (force)
            _sharedLogics[type] = logic;
        else
            _sharedLogics.Add(type, logic);
    }

    /// <summary>
    /// A new list, so the holder may change while a caller iterates.
    /// </summary>
    public List<IManagerSharedLogic> GetAll() => [.. _sharedLogics.Values];
}
