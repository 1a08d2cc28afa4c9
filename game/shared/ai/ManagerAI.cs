/*
 * Turns bot members announced by the master linker into characters with brains, and keeps the
 * running brains until they are removed or the manager is disposed. The handler builds the
 * inventory, spawns the character, records it as a bot's and then calls CreateAI.
 * ManagerLeaversAISubstitution calls CreateAI and RemoveAI directly for players' characters, which
 * therefore never enter BotIdCharacterMap. Three kinds of id meet here: _aiLogics is keyed by
 * brain id, while BotIdCharacterMap leads from a balance record's id to a character id. Initialize
 * has to run before CreateAI, which needs the root object.
 */
using MasterServer;

namespace Game.Match;

/// <summary>Creates a character for each bot that joins the match, and owns the brains of bots and of absent players.</summary>
public class ManagerAI(
    IDefinitionHolder definitionHolder,
    Container container,
    ManagerControllerCharacters managerControllerCharacters,
    IManagerSpawnPoints managerSpawnPoints,
    IManagerPeerToMasterLinker masterLinker,
    World world
) : IInitializable, IDisposable
{
    const string DefaultSkin = "defSkin1";

    readonly IDGenerator _idGenerator = new();
    readonly Dictionary<ID, AiAdapterBehaviourTree> _aiLogics = [];
    readonly SubscribeAggregator _subscribeAggregator = new();
    SceneObject _root = null!;

    /// <summary>The bots' characters by the id of their balance record.</summary>
    public Dictionary<int, ID> BotIdCharacterMap { get; } = [];

    public void Initialize()
    {
        // The parent of all brain copies. It is created before the subscription because the
        // handler reaches CreateAI, which uses it.
        _root = world.Create(GetType().FullName!);
        _subscribeAggregator.ListenEvent(masterLinker.OnReceiveBotMatchMember, HandleReceiveBotMatchMember);
    }

    public void Dispose()
    {
        // Unsubscribing comes first, so that no new bot can add to _aiLogics while the loop walks
        // through it.
        _subscribeAggregator.Unsubscribe();
        foreach (var (_, agent) in _aiLogics)
            UninitAI(agent);
        _aiLogics.Clear();
    }

    /// <summary>Attaches a brain to a character and returns the brain's id.</summary>
    public ID CreateAI(ControllerCharacter character, DefinitionParamsAi paramsAi)
    {
        var definition = (DefinitionAiCharacter)definitionHolder[DefinitionAiCharacter.Id];
        var template =
            definition.AiTemplate?.Value?.Get<AiAdapterBehaviourTree>()
            ?? throw new InvalidOperationException(
                $"{DefinitionAiCharacter.Id} names no template with an {nameof(AiAdapterBehaviourTree)}."
            );
        // The copy is in the world from here on, so a failure in any later step has to destroy it
        // again, which the catch block does before passing the exception on.
        var agent = world.Copy(template, _root.Transform);
        try
        {
            var id = _idGenerator.GetID();
            agent.Object.Name = $"AI id: {id}. Character id: {character.ID}";
            agent.SetContent(id, character, definition, paramsAi, container);
            agent.Init();
            // Entered only after Init has succeeded, so the map holds started brains only, and a
            // caller that got an exception has nothing to remove.
            _aiLogics.Add(id, agent);
            return id;
        }
        catch
        {
            UninitAI(agent);
            throw;
        }
    }

    /// <summary>
    /// An unknown id throws at the lookup, before anything is changed. The character itself stays
    /// in the match, and so does its entry in BotIdCharacterMap.
    /// </summary>
    public void RemoveAI(ID aiID)
    {
        UninitAI(_aiLogics[aiID]);
        _aiLogics.Remove(aiID);
    }

    public bool IsBotByCharacter(ID characterId) => BotIdCharacterMap.ContainsValue(characterId);

    /// <summary>Returns 0 for a character that is not a bot's.</summary>
    public int GetBotIdByCharacterID(ID characterId) => BotIdCharacterMap.FirstOrDefault(bot => bot.Value == characterId).Key;

    /// <summary>True for bots and for players whose character a brain has taken over.</summary>
    public bool IsControlledCharacterAI(ID characterId) => _aiLogics.Values.Any(agent => agent.ControllerCharacter.ID == characterId);

    /// <summary>The record's guns at the first level. Anything else is logged and left out, because a brain can only shoot.</summary>
    public List<IInventoryDescription> GetInventory(DefinitionParamsAi paramsAi)
    {
        List<IInventoryDescription> inventory = [];
        foreach (var item in new[] { paramsAi.FirstInventory, paramsAi.SecondInventory })
        {
            if (string.IsNullOrEmpty(item))
                continue;
            // A name without a definition and a definition that is no gun end the same way: the
            // item is skipped and the other slot can still arm the bot.
            if (!definitionHolder.TryGetDefinition(item, out var definition) || !WeaponTypes.IsGun(definition))
            {
                LogError($"Bot with id: {paramsAi.id} can't carry \"{item}\", which is not a gun");
                continue;
            }
            var description = new InventoryDescription(item);
            description.Add(Constants.Components.LEVEL, 1);
            inventory.Add(description);
        }
        return inventory;
    }

    /// <summary>
    /// Uninit has to precede Destroy, because it unregisters the brain's processors and leaves the
    /// character at rest. It returns at once if SetContent failed before it got the visibility
    /// manager, so CreateAI can call this after a failure at any step.
    /// </summary>
    static void UninitAI(AiAdapterBehaviourTree agent)
    {
        agent.Uninit();
        agent.Object.Destroy();
    }

    void HandleReceiveBotMatchMember(object sender, BotMatchMemberArgs args)
    {
        var record = args.BotState;
        var inventory = GetInventory(record);
        // Checked before a spawn point is requested or a character created, so a bot without a gun
        // leaves nothing to undo.
        if (inventory.Count == 0)
        {
            LogError($"Bot with id: {record.id} has no weapon and is left out");
            return;
        }
        var place = managerSpawnPoints.GetSpawnPoint(args.Team);
        var character = managerControllerCharacters.CreateCharacter(
            new()
            {
                Team = args.Team,
                SpawnPosition = place.Position,
                Rotation = place.Direction,
                Name = record.Nick ?? "",
                Inventory = inventory,
                SkinDefinitionID = GetSkin(record),
                DefinitionID = Constants.Definitions.DEF_CHARACTER,
            }
        );
        // Recorded before CreateAI, so IsBotByCharacter can already recognise the character while
        // its brain starts.
        if (!BotIdCharacterMap.TryAdd(record.id, character.ID))
            LogError($"Bot with id: {record.id} allready exist");
        CreateAI(character, record);
    }

    /// <summary>No client could show a skin that is not defined.</summary>
    string GetSkin(DefinitionParamsAi record)
    {
        // Both tests are needed: an id that is defined, but as a gun for example, also falls back
        // to the default skin.
        if (definitionHolder.TryGetDefinition(record.Skin, out var skin) && skin is DefinitionSkin)
            return skin.DefinitionId;
        LogError($"Bot with id: {record.id} has the unknown skin \"{record.Skin}\" and wears {DefaultSkin}");
        return DefaultSkin;
    }

    void LogError(string message) => LoggerMatch.LogError($"{GetType().FullName}. ERROR. {message}");
}
