/*
 * Implements the conditions that decide on offers, each answering CheckTrigger from the context it
 * is given. AndList and OrList hold other conditions, so a tree of them is evaluated from the top
 * down, while the rest are leaves that compare authored fields with the player's state, the shop
 * items or the client's session. Conditions without an id of their own judge the context's
 * OfferId.
 */
namespace ApplicationSystems.DataModels;

public class AndList : IChecker
{
    public List<IChecker> and = [];

    /// <summary>
    /// Stops at the first condition that fails. An empty list gives true.
    /// </summary>
    public bool CheckTrigger(CheckerContext context) => and.TrueForAll(condition => condition.CheckTrigger(context));

    public override string ToString() => "&&";
}

public class OrList : IChecker
{
    public List<IChecker> or = [];

    /// <summary>
    /// Stops at the first condition that holds. An empty list gives false, the opposite of AndList.
    /// </summary>
    public bool CheckTrigger(CheckerContext context) => or.Exists(condition => condition.CheckTrigger(context));

    public override string ToString() => "||";
}

public class OfferIsActive : IChecker
{
    [DefinitionId]
    public string offerDefinitionId = "";

    /// <summary>
    /// A purchased item can stay in shopItems, so being listed is not enough: it must also be
    /// unpurchased.
    /// </summary>
    public bool CheckTrigger(CheckerContext context) =>
        context.PlayerState.shopItems.Exists(item => item.id == offerDefinitionId && !item.isPurchased.Value);

    public override string ToString() => nameof(OfferIsActive);
}

/// <summary>An entry with a count of 0 exists too.</summary>
public class InventoryItemExist : IChecker
{
    [DefinitionId]
    public string itemDefinitionId = "";
    public bool not;

    /// <summary>
    /// Comparing with != inverts the result when not is set: an owned item gives true != true,
    /// which is false.
    /// </summary>
    public bool CheckTrigger(CheckerContext context) => context.TryGetInventoryItem(itemDefinitionId, out _) != not;

    public override string ToString() => $"ItemExist:{itemDefinitionId} == {!not}";
}

/// <summary>False for a player without a last battle, whichever outcome is asked for.</summary>
public class CheckLastBattle : IChecker
{
    public bool checkWin;

    /// <summary>
    /// A reward with RewardExp 0 is treated like a missing one, so checkWin = false does not turn
    /// it into a lost battle.
    /// </summary>
    public bool CheckTrigger(CheckerContext context) =>
        context.PlayerState.lastBattleReward is { RewardExp: not 0 } reward && reward.CheckIsWin() == checkWin;

    public override string ToString() => nameof(CheckLastBattle);
}

public class CheckDaysInGame : IChecker
{
    public CompareOperand comparator;
    public int daysInGame;

    public bool CheckTrigger(CheckerContext context) => comparator.Compare(context.PlayerState.statistic.daysInGame, daysInGame);

    public override string ToString() => $"playesState.days{comparator.ToGetValue()}{daysInGame}";
}

public class CheckMatchCount : IChecker
{
    public CompareOperand comparator;
    public int matchCount;

    public bool CheckTrigger(CheckerContext context) => comparator.Compare(context.PlayerState.statistic.matchCount, matchCount);

    public override string ToString() => $"matchCount {comparator.ToGetValue()} {matchCount}";
}

public class CheckIsDonator : IChecker
{
    public bool not;

    public bool CheckTrigger(CheckerContext context) => context.PlayerState.statistic.isAnyDonate != not;

    public override string ToString() => $"Is donator=={!not}";
}

public class CheckIsNewbie : IChecker
{
    public bool not;

    /// <summary>
    /// The limit itself is excluded: with newbieLadderMatchCount 10, a player with 9 matches is a
    /// newbie and one with 10 is not. The cast throws if the definition is of another type.
    /// </summary>
    public bool CheckTrigger(CheckerContext context)
    {
        var newbie = (DefinitionNewbie)context.DefinitionHolder[DefinitionConst.definitionNewbie];
        var isNewbie = context.PlayerState.statistic.matchCount < newbie.newbieLadderMatchCount;
        return isNewbie != not;
    }

    public override string ToString() => $"IsNewbie=={!not}";
}

/// <summary>Can be true only where the evaluator adds the client's meta session to the context.</summary>
public class CheckArmorySelectedItem : IChecker
{
    [DefinitionId]
    public string definitionId = "";

    /// <summary>
    /// The session is looked up first, so without one the result is false and ArmorySession is not
    /// read.
    /// </summary>
    public bool CheckTrigger(CheckerContext context) =>
        context.TryGet<ModelMetaSession>(out var session, out _) && session.ArmorySession.SelectedInventoryItem.Value == definitionId;

    public override string ToString() => $"CheckArmoryItem {definitionId}";
}

/// <summary>The offer in question is neither on sale nor among the one-time offers already given.</summary>
public class CheckOfferIsNotShownBefore : IChecker
{
    public bool CheckTrigger(CheckerContext context) =>
        !context.PlayerState.shopProcessors.instantOffer.doneOffers.Contains(context.OfferId)
        && !context.TryGetShopItem(context.OfferId, out _);

    public override string ToString() => nameof(CheckOfferIsNotShownBefore);
}

public class CheckOfferIsNotPurchased : IChecker
{
    /// <summary>
    /// True also when the offer is not in shopItems at all; only a purchased entry makes it false.
    /// </summary>
    public bool CheckTrigger(CheckerContext context) =>
        !context.PlayerState.shopItems.Exists(item => item.id == context.OfferId && item.isPurchased.Value);

    public override string ToString() => nameof(CheckOfferIsNotPurchased);
}

/// <summary>The player has no shop item of this id that was created within the time.</summary>
public class IsOfferNoShownForTime : IChecker
{
    [DefinitionId]
    public string offerId = "";
    public int timeInSecond;

    /// <summary>
    /// With timeInSecond 3600, an item created 3599 seconds ago still blocks and one created 3600
    /// seconds ago does not. Purchased items block too.
    /// </summary>
    public bool CheckTrigger(CheckerContext context) =>
        !context.PlayerState.shopItems.Exists(item => item.id == offerId && context.UtcNow - item.createdTime < timeInSecond);

    public override string ToString() => nameof(IsOfferNoShownForTime);
}
