namespace Tests.EngineLayer;

public class BehaviourTests
{
    sealed class Guard
    {
        public readonly List<string> Log = [];
        public bool SeesEnemy;
    }

    sealed class Walk(string where, int ticks) : ActionTask<Guard>
    {
        public Parameter<int> Steps = Parameter.From("Steps");
        int _left;

        protected override void Execute()
        {
            _left = ticks;
            Agent.Log.Add($"to {where}");
        }

        protected override void Update()
        {
            Steps.Value++;
            if (--_left == 0)
                End(true);
        }

        protected override void Stopped() => Agent.Log.Add($"left {where}");
    }

    sealed class SeesEnemy : ConditionTask<Guard>
    {
        protected override bool Check() => Agent.SeesEnemy;
    }

    sealed class Lame : ActionTask<Guard>
    {
        protected override string? Init() => "no legs";
    }

    static (BehaviourTree, Guard, Blackboard) Mind(Node root)
    {
        var guard = new Guard();
        var board = new Blackboard();
        return (new BehaviourTree(root, guard, board, new RandomNumbers(1)), guard, board);
    }

    [Fact]
    public void AGuardWalksUntilHeSeesSomebody()
    {
        var (tree, guard, board) = Mind(
            new Selector(
                new AbortWhen(new SeesEnemy(), new Sequence(new Walk("gate", 2), new Walk("tower", 5))),
                new Sequence(new Invert(new Lame()), new Walk("enemy", 1))
            )
        );
        bool? ended = null;
        tree.Start(success => ended = success);
        for (var tick = 0; tick < 3; tick++)
            tree.Update(0.1f);
        Assert.Equal(["to gate", "left gate", "to tower"], guard.Log);
        guard.SeesEnemy = true;
        tree.Update(0.1f);
        Assert.Equal(["left tower", "to enemy", "left enemy"], guard.Log[3..]);
        Assert.True(ended);
        Assert.Equal(5, board.Get<int>("Steps")!.Value);
        tree.Update(0.1f);
        Assert.Equal(6, guard.Log.Count);
    }

    [Fact]
    public void StoppingInterruptsWhatRunsAndIsToldOnce()
    {
        var (tree, guard, _) = Mind(new Together(new Repeat(new Walk("gate", 1)), new Walk("tower", 9)));
        var ends = new List<bool>();
        tree.Start(ends.Add);
        tree.Update(0.1f);
        tree.Update(0.1f);
        tree.Stop(false);
        tree.Stop(true);
        Assert.Equal([false], ends);
        Assert.Equal(["to gate", "left gate", "to tower", "to gate", "left gate", "left tower"], guard.Log);
    }

    sealed class Surrender : ActionTask<Guard>
    {
        protected override void Execute()
        {
            Tree.Stop(false);
            End(true);
        }

        protected override void Update() => Agent.Log.Add("goes on");

        protected override void Stopped() => Agent.Log.Add("surrendered");
    }

    [Fact]
    public void ATaskMayStopItsOwnTree()
    {
        var (tree, guard, _) = Mind(new Together(new Sequence(new Surrender(), new Walk("gate", 1)), new Walk("tower", 1)));
        tree.Start(success => guard.Log.Add($"done {success}"));
        tree.Update(0.1f);
        tree.Update(0.1f);
        Assert.Equal(["surrendered", "done False"], guard.Log);
    }

    [Fact]
    public void ASubTreeComesFromAVariableWhenItBegins()
    {
        var (tree, guard, board) = Mind(new Repeat(new SubTree(Parameter.From("Plan"))));
        tree.Start();
        tree.Update(0.1f);
        board.Set<TreeBuilder?>("Plan", () => new Walk("gate", 1));
        tree.Update(0.1f);
        board.Set<TreeBuilder?>("Plan", () => new Walk("tower", 1));
        tree.Update(0.1f);
        Assert.Equal(["to gate", "left gate", "to tower", "left tower"], guard.Log);
    }

    [Fact]
    public void AVariableKeepsItsType()
    {
        var board = new Blackboard();
        board.Set("Hp", 5);
        var message = Assert.Throws<InvalidCastException>(() => board.Set("Hp", 5f)).Message;
        Assert.Contains("Int32", message);
        Assert.Contains("Single", message);
        Assert.Null(board.Get<int>("Unknown"));
    }

    [Fact]
    public void TheFirstToEndDecidesARace()
    {
        var (tree, guard, _) = Mind(new Race(new Walk("far", 9), new Invert(new Walk("near", 2))));
        bool? outcome = null;
        tree.Start(success => outcome = success);

        tree.Update(1);
        tree.Update(1);

        Assert.False(outcome);
        Assert.Equal(["to far", "to near", "left near", "left far"], guard.Log);
    }

    [Fact]
    public void AnEarlierBranchInterruptsALaterOneAsOftenAsItsThrottleAllows()
    {
        var cover = new Sequence(new SeesEnemy(), new Throttle(4, new Walk("cover", 2)));
        var (tree, guard, _) = Mind(new Repeat(new DynamicSelector(cover, new Walk("post", 99))));
        tree.Start();
        tree.Update(1);
        guard.SeesEnemy = true;

        for (var tick = 0; tick < 4; tick++)
            tree.Update(1);
        Assert.Equal(["to post", "to cover", "left post", "left cover", "to post"], guard.Log);

        tree.Update(1);
        Assert.Equal(["to cover", "left post"], guard.Log[5..]);
    }
}
