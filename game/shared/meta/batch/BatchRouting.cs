namespace Game.Core.Shared;

/// <summary>How both transports find the wrapper that a message is for.</summary>
public static class BatchRouting
{
    /// <summary>Logs a warning and gives null if the context has no wrapper.</summary>
    public static ISharedLogicNetworkWrapper? FindWrapper(this ISharedLogicsHolder holder, ContextType type, SMessageBase message)
    {
        if (!holder.GetSharedLogic(type, out var logic))
            LoggerBatchManager.LogWarning($"Not register shared logic for: {message}");
        else if (logic is not ISharedLogicNetworkWrapper)
            LoggerBatchManager.LogWarning($"{type} is not network wrapped for: {message}");
        return logic as ISharedLogicNetworkWrapper;
    }

    public static void RecoverWrappers(this ISharedLogicsHolder holder)
    {
        foreach (var wrapper in holder.GetAll().OfType<ISharedLogicNetworkWrapper>())
            wrapper.SessionRecovery();
    }
}
