/*
 * Gives commands and classes fixed texts, and turns the class texts back into objects. A command's
 * name goes one way: a constant is passed to CommandNameAttribute on the command class, and
 * OfCommand reads it from there by reflection. Argument and context classes go both ways: OfClass
 * looks the type up in _names, and Create looks the text up in _types, the same table reversed,
 * and instantiates the match. A type without a name raises InvalidOperationException, a text that
 * does not fit raises InvalidDataException.
 */
using System.Collections.Frozen;
using System.Reflection;
using ApplicationSystems.DataModels;
using Game.Match;

namespace Game.Core.Shared;

/// <summary>
/// The names under which commands, their arguments and contexts travel and are stored. They must never change, whatever becomes of the
/// classes. No class outside these tables is ever created from a name that arrives.
/// </summary>
public static class WireNames
{
    /// <summary>
    /// The command names are const because an attribute argument must be a compile-time constant.
    /// Adding one here registers nothing: OfCommand sees it only through the attribute on a class,
    /// and Create does not know it, so Create with "CmdClientSetItem" throws.
    /// </summary>
    public const string CmdClientSetItem = "CmdClientSetItem";
    public const string CmdClientAddItem = "CmdClientAddItem";
    /// <summary>
    /// Only the text leaves the program. The constant may be renamed, but the text keeps its double
    /// s, here and in the next one.
    /// </summary>
    public const string CmdClientPresetAdd = "CmdClientPressetAdd";
    public const string CmdClientPresetChangeSlot = "CmdClientPressetChangeSlot";
    public const string CmdClientItemConsumable = "CmdClientItemConsumable";
    public const string CmdClientUpgradeItem = "CmdClientUpgradeItem";
    public const string CmdClientChangeNickName = "CmdClientChangeNickName";
    public const string CmdClientCheckPrimaryId = "CmdClientCheckPrimaryId";
    public const string CmdClientBindLoginToId = "CmdClientBindLoginToId";
    public const string CmdClientRateUs = "CmdClientRateUs";
    public const string CmdClientEnterLobby = "CmdClientEnterLobby";
    public const string CmdClientSetMatchCount = "CmdClientSetMatchCount";
    public const string CmdClientRemoveNotification = "CmdClientRemoveNotification";
    public const string CmdClientDebugStart = "CmdClientDebugStart";
    public const string CmdClientMatchReward = "CmdClientMatchReward";
    public const string CmdClientMatchAdsReward = "CmdClientMatchAdsReward";
    public const string CmdClientOpenBoxIntent = "CmdClientOpenBoxIntent";
    public const string CmdClientOpenBox = "CmdClientOpenBox";
    public const string CmdClientGetCookieIntent = "CmdClientGetCookieIntent";
    public const string CmdClientGetCookie = "CmdClientGetCookie";
    public const string CmdOpenRewardTileIntent = "CmdOpenRewardTileIntent";
    public const string CmdOpenRewardTileApplyResult = "CmdOpenRewardTileApplyResult";
    public const string CmdClientEventTilesStart = "CmdClientEventTilesStart";
    public const string CmdClientEventTilesOpen = "CmdClientEventTilesOpen";
    public const string CmdClientEventTilesEnd = "CmdClientEventTilesEnd";
    public const string CmdClientShopExchange = "CmdClientShopExchange";
    public const string CmdClientShopItemAdsReward = "CmdClientShopItemAdsReward";
    public const string CmdClientShopItemsActualize = "CmdClientShopItemsActualize";
    /// <summary>
    /// The text differs from the constant in two places, Playeer and Donater, and both belong to
    /// the name.
    /// </summary>
    public const string CmdPlayerStatSetDonator = "CmdPlayeerStatSetDonater";

    public const string SharedCommandPeerChangeState = "SharedCommandPeerChangeState";
    public const string SharedCommandPeerToPlayerExecutor = "SharedCommandPeerToPlayerExecutor";

    public const string CmdModeratorAddItem = "CmdModeratorAddItem";
    public const string CmdModeratorAddRating = "CmdModeratorAddRating";
    public const string CmdModeratorResetMyState = "CmdModeratorResetMyState";
    public const string CmdModeratorSetMatchCount = "CmdModeratorSetMatchCount";
    public const string CmdModeratorShutdownMaster = "CmdModeratorShootdownMaster";
    /// <summary>
    /// Only the capital B differs from the constant, enough that nameof could not replace the
    /// literal.
    /// </summary>
    public const string CmdModeratorMigrateDatabaseStates = "CmdModeratorMigrateDataBaseStates";

    /// <summary>
    /// Lookup is by exact type, so OfClass throws for a subclass of a listed class until it has its
    /// own row. The texts look like qualified class names, but nothing resolves them by reflection:
    /// after a rename or move only the key changes, as with SharedArgsPresetChangeSlot, whose text
    /// has Presset. Create passes no constructor arguments, so a class it is to build needs a
    /// public parameterless constructor.
    /// </summary>
    static readonly FrozenDictionary<Type, string> _names = new Dictionary<Type, string>
    {
        [typeof(SharedArgsMessage)] = "Game.Core.Shared.SharedArgsMessage",
        [typeof(SharedArgsSimpleString)] = "Game.Core.Shared.SharedArgsSimpleString",
        [typeof(SharedArgsSimpleUint)] = "Game.Core.Shared.SharedArgsSimpleUint",
        [typeof(SharedArgsSimpleInt)] = "Game.Core.Shared.SharedArgsSimpleInt",
        [typeof(SharedArgsBool)] = "Game.Core.Shared.SharedArgsBool",
        [typeof(SharedArgsSimpleKeyValue)] = "Game.Core.Shared.SharedArgsSimpleKeyValue",
        [typeof(SharedArgsAccount)] = "Game.Core.Shared.SharedArgsAccount",
        [typeof(SharedArgsPlayerCommand)] = "Game.Core.Shared.SharedArgsPlayerCommand",
        [typeof(SharedArgsPresetChangeSlot)] = "ApplicationSystems.DataModels.SharedArgsPressetChangeSlot",
        [typeof(SharedArgsNotification)] = "ApplicationSystems.DataModels.SharedArgsNotification",
        [typeof(SharedArgsPlayerBoxItems)] = "ApplicationSystems.DataModels.SharedArgsPlayerBoxItems",
        [typeof(SharedArgsEventTile)] = "ApplicationSystems.DataModels.SharedArgsEventTile",
        [typeof(SharedArgsItemList)] = "ApplicationSystems.DataModels.SharedArgsItemList",
        [typeof(SharedArgsShopItems)] = "ApplicationSystems.DataModels.SharedArgsShopItems",
        [typeof(ModelShopItem)] = "ApplicationSystems.DataModels.ModelShopItem",
        [typeof(ModelRateUs)] = "ApplicationSystems.DataModels.ModelRateUs",
        [typeof(SharedArgsAddItem)] = "ApplicationSystems.SharedArgsAddItem",
        [typeof(SharedArgsMigrate)] = "ApplicationSystems.SharedArgsMigrate",
        [typeof(MessageSession)] = "ApplicationSystems.MessageSession",
        [typeof(MessageSessionString)] = "ApplicationSystems.MessageSessionString",
        [typeof(SharedPlayerRewardArgs)] = "Game.Match.SharedPlayerRewardArgs",
        [typeof(RatingChangeArgs)] = "Game.Match.RatingChangeArgs",
        [typeof(GameInfo)] = "Game.Match.GameInfo",
        [typeof(ModelPlayerStateHolder)] = "ApplicationSystems.ModelPlayerStateHolder",
        [typeof(ModelPlayerStatistic)] = "ApplicationSystems.DataModels.ModelPlayerStatistic",
        [typeof(ContextSharedPeer)] = "ApplicationSystems.ContextSharedPeer",
    }.ToFrozenDictionary();

    /// <summary>
    /// Must stay below _names, because static fields are initialized in textual order. Two classes
    /// with the same text make the reversal throw, so OfClass and Create both fail instead of one
    /// class hiding the other. Keys are case-sensitive.
    /// </summary>
    static readonly FrozenDictionary<string, Type> _types = _names.ToFrozenDictionary(entry => entry.Value, entry => entry.Key);

    /// <summary>
    /// T must be the concrete command class, since the name is read from its attribute: a class
    /// marked with CmdClientPresetAdd yields "CmdClientPressetAdd".
    /// </summary>
    public static string OfCommand<T>()
        where T : ISharedCommand =>
        typeof(T).GetCustomAttribute<CommandNameAttribute>()?.Name
        ?? throw new InvalidOperationException($"{typeof(T).Name} has no {nameof(CommandNameAttribute)}.");

    /// <summary>The name of a class of arguments or of a context.</summary>
    public static string OfClass(Type type) =>
        _names.GetValueOrDefault(type) ?? throw new InvalidOperationException($"{type.Name} is not listed in {nameof(WireNames)}.");

    /// <summary>Creates an empty object of the named class, which must be listed and be a <typeparamref name="T"/>.</summary>
    public static T Create<T>(string name) =>
        _types.TryGetValue(name, out var type) && type.IsAssignableTo(typeof(T))
            ? (T)Activator.CreateInstance(type)!
            : throw new InvalidDataException($"'{LogQuota.Shorten(name)}' does not name a {typeof(T).Name}.");
}

/// <summary>Gives a command one of the names in <see cref="WireNames"/>.</summary>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public sealed class CommandNameAttribute(string name) : Attribute
{
    /// <summary>
    /// The attribute is not inherited, so a command derived from a named one needs its own and
    /// cannot silently share its base's name.
    /// </summary>
    public string Name => name;
}
