using System.Numerics;
using Core.EventSystem;
using Engine;
using Game.Match;
using Tests.ClientMatch;

namespace Benchmarks.Client;

/// <summary>
/// How a battle feels over lines of different quality. One player runs, turns and jumps through the arena, another one watches him,
/// ten minutes long on each line.
/// </summary>
static class PlayedLines
{
    const double Minutes = 10;

    public static void Run()
    {
        Console.WriteLine($"{"line",-30}{"lead",5}{"corrections",15}{"their size",20}{"longest quarrel",18}{"largest leap of another",26}");
        Measure("even", 0, 0, 0);
        Measure("50 ms", 0.05, 0, 0);
        Measure("100 ms, 30 ms jitter, 5 % loss", 0.1, 0.03, 0.05);
        Measure("200 ms, 30 ms jitter, 10 % loss", 0.2, 0.03, 0.1);
    }

    static void Measure(string line, double delay, double jitter, double loss)
    {
        using var battle = new PlayedBattle();
        var network = battle.Server.Network;
        (network.Delay, network.Jitter, network.Loss) = (delay, jitter, loss);
        var (runner, watcher) = (battle.Join(1, TeamNumber.First), battle.Join(2, TeamNumber.Second));
        if (Environment.GetEnvironmentVariable("CURVE") is { } curve)
            watcher.Get<GameNetworkConfig>().ClientBehaviourInterpolationSpeed = Curve.Straight([.. curve.Split(';').Select(p => (float.Parse(p.Split(',')[0]), float.Parse(p.Split(',')[1])))]);
        battle.Run(3);

        var own = new OwnCharacter(runner);
        var other = new OtherCharacter(watcher, watcher.Others.Single());
        battle.Framed = () =>
        {
            own.Frame();
            other.Frame(battle.World.FrameTime);
        };
        var random = new Random(1);
        for (var end = battle.Server.Clock.Now + Minutes * 60; battle.Server.Clock.Now < end;)
        {
            var angle = random.NextSingle() * MathF.Tau;
            // Who does nothing at all is taken out of the battle.
            watcher.Look = new(MathF.Cos(angle), 0, MathF.Sin(angle));
            runner.Move(random.Next(6) == 0 ? default : new(MathF.Cos(angle), MathF.Sin(angle)));
            if (random.Next(3) == 0)
                runner.Jump();
            battle.Run(random.NextDouble());
        }
        Console.WriteLine($"{line,-30}{own.Lead,5}{own.Corrections.Count / Minutes,8:f1} a min {Describe(own.Corrections),20}{own.LongestQuarrel,16:f2} s{other.LargestLeap,24:f3} m  {own.Stalls / Minutes:f1}");
        other.Leaps.Sort();
        Console.WriteLine($"99 % {other.Leaps[other.Leaps.Count * 99 / 100]:f4}  99.9 % {other.Leaps[other.Leaps.Count * 999 / 1000]:f4}");
    }

    static string Describe(List<float> sizes) => sizes.Count == 0 ? "" : $"{sizes.Average():f2} m, at most {sizes.Max():f2}";

    /// <summary>Compares what the player believed of each tick with what the server says of it later.</summary>
    sealed class OwnCharacter
    {
        readonly Dictionary<ushort, Vector3> _believed = [];
        readonly HeadlessClient _client;
        readonly ManagerClientTicksServerOvertaking _overtaking;
        int _corrections;
        float _distance;
        readonly ManagerPrediction _prediction;
        ushort _quarrelFrom;
        bool _isQuarrel;
        ushort _last;

        public OwnCharacter(HeadlessClient client)
        {
            _client = client;
            _prediction = client.Get<ManagerPrediction>();
            _corrections = _prediction.OutOfSyncCount;
            _overtaking = client.Get<ManagerClientTicksServerOvertaking>();
            client.Get<ClientAggregatorManagersNetworkModels>().OnDeserialize.AddSubscription(Compare);
        }

        public List<float> Corrections { get; } = [];

        public int Lead => _overtaking.OvertakingValue;

        public double LongestQuarrel { get; private set; }

        public int Stalls { get; private set; }

        public void Frame()
        {
            if (_last != _overtaking.OvertakingWorldID && _last + 1 != _overtaking.OvertakingWorldID)
                Stalls++;
            _last = _overtaking.OvertakingWorldID;
            _believed[_overtaking.OvertakingWorldID] = _client.Position;
            if (_corrections != _prediction.OutOfSyncCount)
                Corrections.Add(_distance);
            _corrections = _prediction.OutOfSyncCount;
        }

        void Compare(object sender, GameEventSimpleArg<ushort> tick)
        {
            if (!_believed.TryGetValue(tick.value, out var believed))
                return;
            var distance = Vector3.Distance(believed, _client.Character!.Position.Value);
            _distance = distance;
            if (distance > 0.01f && !_isQuarrel)
                _quarrelFrom = tick.value;
            _isQuarrel = distance > 0.01f;
            if (_isQuarrel)
                LongestQuarrel = Math.Max(LongestQuarrel, (tick.value - _quarrelFrom) * World.FixedStep);
        }
    }

    /// <summary>Measures how much farther somebody moves between two frames than he can run.</summary>
    sealed class OtherCharacter(HeadlessClient watcher, SeenCharacter seen)
    {
        const float Speed = 5;

        Vector3 _position = seen.Position;
        public List<float> Leaps = [];

        public float LargestLeap { get; private set; }

        public void Frame(float seconds)
        {
            var way = seen.Position - _position;
            _position = seen.Position;
            LargestLeap = MathF.Max(LargestLeap, new Vector2(way.X, way.Z).Length() - Speed * seconds);
            Leaps.Add(new Vector2(way.X, way.Z).Length() - Speed * seconds);
            _ = watcher;
        }
    }
}
