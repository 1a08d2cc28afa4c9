using App.Network;
using EngineCore.TaskSystem;

namespace Client;

/// <summary>Sends one request and waits for the answer of the same code, for a limited real time.</summary>
public abstract class MasterRequestTask<TAnswer> : BaseTask
    where TAnswer : SMessageBase, new()
{
    readonly INetClient _client;
    readonly World _world;
    readonly short _code;
    TAnswer? _answer;

    protected MasterRequestTask(INetClient client, World world, short code)
    {
        _client = client;
        _world = world;
        _code = code;
        // A task that throws never runs its exit, but it does complete.
        OnComplete += (_, _) => client.UnregisterHandler(code);
    }

    protected virtual double TimeoutSeconds => 4;

    protected abstract SMessageBase CreateRequest();

    /// <summary>An exception fails the task.</summary>
    protected abstract void HandleAnswer(TAnswer answer);

    protected sealed override IEnumerator Execute()
    {
        _answer = null;
        _client.RegisterHandler<TAnswer>(_code, answer => _answer = answer);
        _client.Send(_code, CreateRequest());
        for (var deadline = _world.RealTime + TimeoutSeconds; _answer is null; )
        {
            if (_world.RealTime > deadline)
                throw new TimeoutException($"{Name} timeout!");
            yield return null;
        }
        HandleAnswer(_answer);
    }
}
