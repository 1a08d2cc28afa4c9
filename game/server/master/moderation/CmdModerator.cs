using System.Reflection;

namespace MasterServer;

/// <summary>A command that only the master's console and the accounts listed for it in the moderators' file may use.</summary>
public abstract class CmdModerator<TArgs> : SharedCommandAbstract<IModelPlayerState, TArgs>
    where TArgs : SharedArgsMessage, new()
{
    [Inject]
    readonly World _world = null!;

    protected string Name => GetType().GetCustomAttribute<CommandNameAttribute>()!.Name;

    public override SlExecutionResult CanExecute(IModelPlayerState context, TArgs args)
    {
        if (context is OperatorContext)
            return SlExecutionResult.Done("");
        if (LoadModerators().Find(unit => unit.accId == context.PlayerState.playerId) is not { } moderator)
            return SlExecutionResult.Error("<color=red>You not moderator!</color>");
        return moderator.commands.Contains(Name)
            ? SlExecutionResult.Done("")
            : SlExecutionResult.Error($"<color=red>You not have access to {Name}</color>");
    }

    public sealed override SlExecutionResult Execute(IModelPlayerState context, TArgs args)
    {
        if (CanExecute(context, args) is { IsDone: false } refusal)
            return refusal;
        var sender = context is OperatorContext ? "Console for account" : "Moderator id";
        LoggerModerator.LogDebug($"{sender}:{context.PlayerState.playerId} do {Name} {args}");
        return new(ExecutionResult.Done, Perform(context, args));
    }

    /// <returns>The text for the moderator.</returns>
    protected abstract string Perform(IModelPlayerState moderator, TArgs args);

    protected static string Green(string text) => $"<color=green>{text}</color>";

    /// <summary>Moderators' tools know one of the codes under an older spelling.</summary>
    protected static string NameOf(SlExecutionResult result) =>
        result.GetResult() == ExecutionResult.AddInRequests ? "AddInRequiests" : result.GetResult().ToString();

    /// <summary>A damaged file admits nobody, and what is wrong with it is not shown to players.</summary>
    List<ModeratorUnit> LoadModerators()
    {
        try
        {
            return ConfigHelper.Load<ConfigModeratorRules>(_world.Host.Folders.Beside("config"), ConfigModeratorRules.FileName).moderators;
        }
        catch (SetupException exception)
        {
            LoggerModerator.LogError(exception.Message);
            return [];
        }
    }
}
