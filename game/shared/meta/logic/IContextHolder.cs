using System.Diagnostics.CodeAnalysis;

namespace Game.Core.Shared;

/// <summary>The contexts of one session with the master.</summary>
public interface IContextHolder
{
    bool GetContext(ContextType type, [MaybeNullWhen(false)] out ISharedContext context);

    /// <summary>False too if the context is of another class.</summary>
    bool GetContext<T>(ContextType type, [MaybeNullWhen(false)] out T context)
        where T : class, ISharedContext;

    /// <summary>Keeps the one that is there unless forced.</summary>
    void SetContext(ContextType type, ISharedContext context, bool setForce);
}
