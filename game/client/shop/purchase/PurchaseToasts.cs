using Game.Core.Shared;

namespace Game.Client;

static class PurchaseToasts
{
    /// <summary>Logs a failed purchase and tells the player what was missing. Returns the id of that resource, if any.</summary>
    public static string? ReportFailure(this ManagerGuiToast toasts, SlExecutionResult? result)
    {
        if (result is { IsDone: true })
            return null;
        LoggerShop.LogWarning($"Purchase fail:{result?.Message}");
        if (
            result?.GetResult() != ExecutionResult.NoResources
            || !SlExecutionResultExtended.TryGetComponent<ResultNoResources>(result, out var lack)
        )
            return null;

        var (resource, count) = lack.deficit.First();
        toasts.ShowNoResources(resource, count);
        if (resource == DefinitionConst.hard)
            toasts.ShowToastLocalizedMessage("key_not_enought_diamonds");
        else if (resource == DefinitionConst.soft)
            toasts.ShowToastLocalizedMessage("key_not_enought_coins");
        return resource;
    }
}
