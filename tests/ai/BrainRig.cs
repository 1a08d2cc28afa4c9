/*
 * Sets up a server battle with one bot whose brain only waits, so that nothing but the test's own
 * tasks acts on it. The constructor waits for navigation, lays the floor, creates the bot and then
 * starts the agent. Run puts a task into a tree of its own on the agent's board, so results stay
 * there for the next task and for Get.
 */
using Tests.Simulation;

namespace Tests.Bots;

/// <summary>A bot with an idle brain, on which a test runs single tasks. It stands on an empty platform high above the first arena.</summary>
sealed class BrainRig : IDisposable
{
    public static readonly Vector3 Platform = new(0, 500, 0);

    public BrainRig(string mode = Constants.Matches.TEAM_FIGHT, DefinitionParamsAi? record = null)
    {
        Battle = new(1, new() { matchType = mode });
        Battle.WaitForNavigation();
        // Two high and centred one below, so its top is level with Platform.
        AddBox(Platform - Vector3.UnitY, new(200, 2, 200));
        Bot = Battle.CreateCharacter(TeamNumber.First, Platform);
        // The graph must be set before Init, which comes after SetContent has handed over the bot
        // and its record.
        Agent = Battle.World.Create("Brain").Add<AiAdapterBehaviourTree>(agent => agent.Graph = () => new Repeat(new Wait(1f, 1f)));
        var definition = (DefinitionAiCharacter)Battle.Get<IDefinitionHolder>()[DefinitionAiCharacter.Id];
        Agent.SetContent(new(0), Bot, definition, record ?? new(), Battle.Battle.Container);
        Agent.Init();
    }

    public ServerBattle Battle { get; }

    public ControllerCharacter Bot { get; }

    public AiAdapterBehaviourTree Agent { get; }

    /// <summary>
    /// The default is the highest id that the bot configuration accepts, as -1 and positive ids are
    /// refused.
    /// </summary>
    public static DefinitionParamsAi Record(int id = -2) =>
        new()
        {
            id = id,
            Nick = "Bot",
            Skin = "defSkin2",
            FirstInventory = "Def_Weapon_Separator",
        };

    public static void AssertAtRest(ControllerCharacter character)
    {
        Assert.Equal(ExactNormalizedVector2.Zero, character.Model.MoveDirection.Value);
        Assert.False(character.CurrentActiveWeapon!.Model.IsShooting.Value);
        Assert.False(character.CurrentActiveWeapon.Model.IsAim.Value);
    }

    /// <summary>
    /// The offsets are relative to the platform, as are those of most tests; AddBox takes world
    /// positions.
    /// </summary>
    public ControllerCharacter Add(TeamNumber team, float x, float z) => Battle.CreateCharacter(team, Platform + new Vector3(x, 0, z));

    public void AddBox(Vector3 center, Vector3 size)
    {
        var box = Battle.World.Create("Box");
        box.Layer = PhysicsLayers.ServerLevel;
        box.Transform.Position = center;
        box.Add<BoxCollider>(shape => shape.Size = size);
    }

    /// <summary>Ticks the node between battle steps until it ends; null if it still runs after the seconds.</summary>
    public bool? Run(Node node, float seconds = 0)
    {
        bool? outcome = null;
        var tree = new BehaviourTree(node, Agent, Agent.Board, Battle.World.Host.Random);
        tree.Start(success => outcome = success);
        // The first update comes before any battle step, so with zero seconds the node gets one
        // tick and the battle stands still.
        for (tree.Update(World.FixedDeltaTime); tree.IsRunning && tree.Time < seconds; tree.Update(World.FixedDeltaTime))
            Battle.Step();
        return outcome;
    }

    public bool? SelectEnemy() => Run(new SelectCharacterTarget(AiKeys.Target, [UnionType.Enemy], [StateCharacter.Live]), seconds: 1);

    public T Get<T>(VariableName key) => Agent.Board.Get<T>(key.Name)!.Value;

    public void Dispose()
    {
        // The agent lets go of its bot while the battle's world still exists.
        Agent.Uninit();
        Battle.Dispose();
    }
}
