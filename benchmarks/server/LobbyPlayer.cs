/*
 * Simulates one client of the master with coroutines. Play repeats Visit until Leave is called. A
 * visit connects, registers if that has not succeeded yet, logs in, requests two contexts and then
 * sends commands until the link drops. Await leaves its verdict in _isAnswered, which Visit has to
 * read before the next request overwrites it.
 */
using System.Collections;
using App.Network;
using ApplicationSystems;
using Engine;
using EngineCore.CoroutineSystem;
using Game.Core;
using Game.Core.Shared;
using Tests.Servers;
using static ApplicationSystems.NetMasterNetworkMessageTypes;

namespace Benchmarks.Servers;

/// <summary>Enters the master with the time-outs of a real client, sends a command every ten seconds, and returns after a lost link.</summary>
sealed class LobbyPlayer(INetClient link, int port, string login, Clock clock)
{
    const double CommandSeconds = 10;
    const double AnswerSeconds = 4;
    const double RetrySeconds = 2;

    bool _isRegistered;
    bool _isAnswered;
    bool _hasLeft;

    public ScriptedClient Client { get; } = new(link);
    public bool IsInLobby { get; private set; }
    public int LostLinks { get; private set; }

    /// <summary>Seconds from each request to its answer, or until he gave up waiting.</summary>
    public List<double> RoundTrips { get; } = [];

    public IEnumerator Play(ICoroutineManager routines)
    {
        while (!_hasLeft)
        {
            var visit = routines.StartCoroutine(Visit(), (_, _) => link.Disconnect());
            while (!visit.IsCompleted)
                yield return null;
            // Only a visit that reached the lobby counts, so a refused connection or a failed
            // login is retried without raising the number.
            LostLinks += IsInLobby && !_hasLeft ? 1 : 0;
            IsInLobby = false;
            yield return new CoroutineSystemWaitForSeconds(RetrySeconds);
        }
    }

    /// <summary>Logs out for good.</summary>
    public void Leave()
    {
        // Set before the link is cut, so that Play neither counts this as a lost link nor starts
        // another visit.
        _hasLeft = true;
        link.Disconnect();
    }

    IEnumerator Visit()
    {
        yield return link.StartConnection("127.0.0.1", port);
        if (!_isRegistered)
        {
            Client.Register(login);
            yield return Await(AuthRegisterMsg);
            _isRegistered = _isAnswered;
            if (!_isAnswered)
                yield break;
        }
        Client.LogIn(login, Client.SessionKey);
        yield return Await(AuthLoginMsg);
        foreach (var context in (ContextType[])[ContextType.PlayerState, ContextType.PlayerStatistic])
        {
            if (!_isAnswered)
                yield break;
            Client.Send(GetContext, new MessageContext { ContextType = context });
            yield return Await(GetContext);
        }
        IsInLobby = _isAnswered;

        // The random start spreads the players' commands over the ten seconds. Since due grows by
        // a fixed step, a slow answer doesn't shift the schedule: 3, 13, 23 s after entering.
        for (var due = clock.Now + Random.Shared.NextDouble() * CommandSeconds; IsInLobby && link.IsConnected; due += CommandSeconds)
        {
            while (clock.Now < due && link.IsConnected)
                yield return null;
            var sent = clock.Now;
            var number = Client.SendCommand(WireNames.CmdClientChangeNickName, new SharedArgsSimpleString($"Player {sent:0}"));
            // No time-out here: only a result or a lost link ends the wait.
            while (link.IsConnected && !Client.Results.ContainsKey(number))
                yield return null;
            if (Client.Results.GetValueOrDefault(number) == ExecutionResult.Done)
                RoundTrips.Add(clock.Now - sent);
        }
    }

    IEnumerator Await(short code)
    {
        var sent = clock.Now;
        while (!Client.Has(code) && clock.Now < sent + AnswerSeconds && link.IsConnected)
            yield return null;
        // A request without an answer counts too, with about 4 s, or less if the link broke.
        RoundTrips.Add(clock.Now - sent);
        // The last message decides; with none the result is false.
        _isAnswered =
            Client.TakeAll<SMessageBase>(code).LastOrDefault()
                is MessageRegisterAccount { result: AuthResult.Success }
                    or MessageAuthentication { result: AuthResult.Success }
                    or MessageContext { Status: ResponseStatus.Success };
    }
}
