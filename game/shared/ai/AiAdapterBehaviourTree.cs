using Core.ErrorHandling;
using Game.Utilities;

namespace Game.Match;

/// <summary>
/// The brain of one bot: it fills the blackboard, ticks the behaviour tree once per battle step, and gives the tree's tasks their
/// character and the battle's services.
/// </summary>
public class AiAdapterBehaviourTree : Component
{
    /// <summary>A damage dealer is forgotten after this many passes, which are half a second apart.</summary>
    const float DamageDealerLife = 5;

    readonly SubscribeAggregator _subscribeAggregator = new();
    readonly CoroutineSystemWaitForSeconds _timer = new(0.5);
    readonly List<ID> _dealers = [];
    IProcessAggregator _processAggregator = null!;
    ManagerNetworkModelGlobalGameData _globalGameData = null!;
    ManagerCheckVisibleServer? _visibleManager;
    Variable<int> _maxCharacterHP = null!;
    Variable<int> _currentCharacterHP = null!;
    Variable<Vector3> _characterPosition = null!;
    BehaviourTree? _tree;

    /// <summary>Set by the template.</summary>
    public TreeBuilder Graph { get; set; } = null!;

    public Blackboard Board { get; } = new();

    /// <summary>The id of the brain, which is not that of its character.</summary>
    public ID ID { get; private set; }

    public ControllerCharacter ControllerCharacter { get; private set; } = null!;

    public DefinitionAiCharacter DefinitionCharacterAI { get; private set; } = null!;

    public DefinitionParamsAi DefinitionParamsAi { get; private set; } = null!;

    public Container ContainerBattle { get; private set; } = null!;

    public IErrorHandler ErrorHandler { get; private set; } = null!;

    /// <summary>Null in a mode without team tactics.</summary>
    public ITacticsCenter? TacticsCenter { get; private set; }

    public ServerVisibilityCheckerProcessor VisibilityChecker { get; } = new();

    /// <summary>Everybody who recently dealt damage to anybody, with the passes left until each is forgotten.</summary>
    public Dictionary<ID, float> LastDamageDealers { get; } = [];

    public ModelCharacter Model => ControllerCharacter.Model;

    /// <summary>The position of the character's feet.</summary>
    public Vector3 Position => ControllerCharacter.Root.Position;

    public Transform ShootPivot => ControllerCharacter.CharacterSceneObjectsSettings.PivotShoot;

    public void SetContent(
        ID id,
        ControllerCharacter character,
        DefinitionAiCharacter definition,
        DefinitionParamsAi paramsAi,
        Container container
    )
    {
        ID = id;
        ControllerCharacter = character;
        DefinitionCharacterAI = definition;
        DefinitionParamsAi = paramsAi;
        ContainerBattle = container;
        ErrorHandler = container.Resolve<IErrorHandler>();
        _processAggregator = container.Resolve<IProcessAggregator>();
        TacticsCenter = container.TryResolve<ITacticsCenter>();
        _globalGameData = container.Resolve<ManagerNetworkModelGlobalGameData>();
        _visibleManager = container.Resolve<ManagerCheckVisibleServer>();

        Declare(AiKeys.MyCharacterID, character.ID);
        Declare(AiKeys.MicroReactionMin, paramsAi.MicroManagementReactionMin);
        Declare(AiKeys.MicroReactionMax, paramsAi.MicroManagementReactionMax);
        Declare(AiKeys.ChanceStrafe, paramsAi.ChanceStrafe);
        Declare(AiKeys.TacticsReactionMin, paramsAi.TacticsManagementReactionMin);
        Declare(AiKeys.TacticsReactionMax, paramsAi.TacticsManagementReactionMax);
        Declare(AiKeys.HpPercentFindHideaway, paramsAi.HpPercentFindHideaway);
        Declare(AiKeys.PriorityModifier, paramsAi.AdditionalCurrentPriorityModifier);
        Declare(AiKeys.LowDistance, paramsAi.LowDistanceForAccuracy);
        Declare(AiKeys.HighDistance, paramsAi.HighDistanceForAccuracy);
        Declare(AiKeys.AccuracyLowDistance, paramsAi.AccuracyLowDistance);
        Declare(AiKeys.AccuracyHighDistance, paramsAi.AccuracyHighDistance);
        Declare(AiKeys.HeadshotChance, paramsAi.HeadshotChance);
        _maxCharacterHP = Declare(AiKeys.MaxCharacterHP, 0);
        _currentCharacterHP = Declare(AiKeys.CurrentCharacterHP, 0);
        _characterPosition = Declare(AiKeys.CharacterPosition, Vector3.Zero);
    }

    public virtual void Init()
    {
        _visibleManager!.RegisterVisibilityProcessor(VisibilityChecker);
        _tree = new(Graph(), this, Board, World.Host.Random);
        _tree.Start(FinishedCallback);
        _processAggregator.RegisterIEnumerateProcessor(BtUpdate(_tree));
        _processAggregator.RegisterIEnumerateProcessor(UpdateLastDamagesProcess());
        _processAggregator.RegisterIEnumerateProcessor(Process());
        _subscribeAggregator.ListenEvent(_globalGameData.BattleEvents.OnCharacterTakeDamage, HandleCharacterTakeDamage);
    }

    /// <summary>Leaves the character standing at rest. Also undoes a start that failed half-way.</summary>
    public virtual void Uninit()
    {
        if (_visibleManager is null)
            return;
        _subscribeAggregator.Unsubscribe();
        TacticsCenter?.StopAllPerformerTask(ID);
        _visibleManager.UnregisterVisibilityProcessor(VisibilityChecker);
        _visibleManager = null;
        _tree?.Stop(success: true);
        _processAggregator.Uninit();
        StandDown();
    }

    public T Resolve<T>()
        where T : class => ContainerBattle.Resolve<T>();

    /// <summary>The relation of a team to the bot's own.</summary>
    public UnionType RelationTo(TeamNumber team) => Utils.Match.GetUnionType(team, Model.Team.Value);

    /// <summary>The distance to the level along a direction, up to a limit.</summary>
    public float MeasureClearance(Vector3 from, Vector3 direction, float limit) =>
        World.Physics.CastRayNearest(from, direction, limit, Layers.Of(PhysicsLayers.ServerLevel), out var hit) ? hit.Distance : limit;

    /// <summary>Stops moving, firing and aiming.</summary>
    public void StandDown()
    {
        ControllerCharacter.Stand();
        ControllerCharacter.StopShooting();
        ControllerCharacter.SetIsAim(false);
    }

    /// <summary>Turns the look direction by one tick's worth at a speed in degrees per second.</summary>
    public void TurnTowards(Vector3 direction, float speed)
    {
        var look = Rotations.TurnTowards(
            Rotations.Look(Model.LookDirection.Value),
            Rotations.Look(direction),
            speed * ControllerCharacter.DeltaTime
        );
        ControllerCharacter.SetLookDirection(Vector3.Transform(Vector3.UnitZ, look));
    }

    Variable<T> Declare<T>(VariableName key, T value)
    {
        Board.Set(key.Name, value);
        return Board.Get<T>(key.Name)!;
    }

    IEnumerator BtUpdate(BehaviourTree tree)
    {
        while (true)
        {
            _maxCharacterHP.Value = Model.Attributes.HealthBasedAttribute.BaseValue.Value;
            _currentCharacterHP.Value = Model.Health;
            tree.Update(_processAggregator.DeltaTime);
            yield return null;
        }
    }

    IEnumerator UpdateLastDamagesProcess()
    {
        while (true)
        {
            _dealers.Clear();
            _dealers.AddRange(LastDamageDealers.Keys);
            foreach (var dealer in _dealers)
                if (--LastDamageDealers[dealer] < 0)
                    LastDamageDealers.Remove(dealer);
            yield return _timer;
        }
    }

    IEnumerator Process()
    {
        while (true)
        {
            _characterPosition.Value = Model.Position.Value;
            yield return null;
        }
    }

    void HandleCharacterTakeDamage(object sender, GameEventTakeDamageCharacterArgs args) =>
        LastDamageDealers[args.DealerID] = DamageDealerLife;

    void FinishedCallback(bool success) => LoggerAi.LogDebug($"FinishedCallback {success} {Object.Name}");
}
