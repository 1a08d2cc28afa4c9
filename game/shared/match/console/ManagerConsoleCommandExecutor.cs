/*
 * Receives console messages from the network, checks the sender, parses the body and invokes the
 * command's Execute with services from the battle's container. Refused messages end in a
 * rate-limited warning, while failures of a running command go to the error handler. Initialize
 * and Dispose mirror each other, so the handler and the hook in the players' manager last as long
 * as this object is in use.
 */
using System.Net;
using System.Reflection;
using Core.ErrorHandling;
using Game.Battle.Net;
using Newtonsoft.Json;
using NotEngineApplication.Network.UDP;

namespace Game.Match;

public class LoggerConsole : Logger<LoggerConsole>;

/// <summary>Runs the console commands of admitted senders against the battle, and drops everything else with a warning.</summary>
public class ManagerConsoleCommandExecutor(
    Container battleContainer,
    IUDPServer netServer,
    ManagerPlayersBattle players,
    GameInfo gameInfo,
    Clock clock,
    IErrorHandler errorHandler,
    ConsoleAccess? access = null
) : IInitializable, IDisposable
{
    /// <summary>Anybody can send messages that are refused, so their warnings are limited.</summary>
    const double SecondsBetweenWarnings = 5;

    /// <summary>
    /// Negative infinity lets the very first refusal be reported at once.
    /// </summary>
    double _nextWarningTime = double.NegativeInfinity;
    int _unreportedRefusals;

    public void Initialize()
    {
        netServer.RegisterNetworkHandler(NetMsgType.ConsoleCommand, HandleConsoleCommand);
        // The players' manager applies the same admission rule to connections that have not
        // identified themselves.
        players.MayStayUnidentified = IsAdmitted;
    }

    public void Dispose()
    {
        players.MayStayUnidentified = null;
        netServer.UnregisterNetworkHandler(NetMsgType.ConsoleCommand, HandleConsoleCommand);
    }

    /// <summary>A client that hosts the match reaches its own server over the loopback address.</summary>
    bool IsAdmitted(ushort connectionID) =>
        netServer.GetClientAddress(connectionID) is { } address
        && ((gameInfo.isHost && IPAddress.IsLoopback(address)) || access?.Admits(address) == true);

    void HandleConsoleCommand(NetMessage message)
    {
        // Admission comes first, so the body of a stranger's message is not parsed.
        if (!IsAdmitted(message.ConnectionID))
            Refuse(message, "its sender is not admitted");
        else if (TryRead(message) is { } command)
            Execute(command);
        else
            Refuse(message, "it holds no valid command");
    }

    static CmdConsoleBattleBase? TryRead(NetMessage message)
    {
        try
        {
            // A body that cannot be read and one that names no known command both give null, and
            // the caller refuses them alike.
            return ConsoleCommandFormat.Read(message.ReadMessage<MessageBytes>().value);
        }
        catch (Exception error) when (error is JsonException or IndexOutOfRangeException or OverflowException)
        {
            return null;
        }
    }

    void Execute(CmdConsoleBattleBase command)
    {
        var name = ConsoleCommandFormat.NameOf(command.GetType());
        LoggerConsole.LogDebug($"Handle command: {name}");
        try
        {
            // Commands share no virtual Execute, because their parameters differ. Each needs
            // exactly one public method of that name, with parameter types that the battle's
            // container can resolve.
            var execute = command.GetType().GetMethod("Execute")!;
            object[] services = [.. execute.GetParameters().Select(parameter => battleContainer.Resolve(parameter.ParameterType))];
            // The flag lets the command's own exception reach the handler, not a
            // TargetInvocationException around it.
            execute.Invoke(command, BindingFlags.DoNotWrapExceptions, null, services, null);
            LoggerConsole.LogDebug($"do command: {name}");
        }
        catch (Exception exception)
        {
            errorHandler.Process(exception);
        }
    }

    void Refuse(NetMessage message, string reason)
    {
        // After a warning at second 10, refusals at 11 and 12 are only counted; one at 15 is
        // logged and mentions 2 more.
        if (clock.Now < _nextWarningTime)
        {
            _unreportedRefusals++;
            return;
        }
        var others = _unreportedRefusals > 0 ? $" {_unreportedRefusals} more were dropped since the last warning." : "";
        LoggerConsole.LogWarning($"A console message from connection {message.ConnectionID} was dropped: {reason}.{others}");
        _nextWarningTime = clock.Now + SecondsBetweenWarnings;
        _unreportedRefusals = 0;
    }
}
