/*
 * Runs a weapon shop with a tab per kind, a list of cards and details of the chosen weapon.
 * CustomInit registers the components, and the public Show then supplies the pictures that new
 * cards need. Opening a kind, tapping a card and buying all end in Choose, which refreshes marks
 * and details from the shared chosen, equipped, owned and purse fields. The buy button only raises
 * an intent; the purse changes in Buy, which is called from outside.
 */
using Core.EventSystem;
using EngineCore.GuiSystem;

namespace Game.DevTools;

sealed class GuiControllerArmory : GuiControllerElem
{
    readonly HashSet<string> _owned = ["rifle", "carbine", "sniper"];
    /// <summary>
    /// Raise reuses this one argument for buying and equipping, so a listener that needs the weapon
    /// later must keep the value, not the argument.
    /// </summary>
    readonly GameEventSimpleArg<Arms> _args = new(Arms.All[0]);
    GUIControllerTabsContainer _kinds = null!;
    GuiControllerComponentDictionaryElems _weapons = null!;
    GuiControllerDateComponent _offerEnd = null!;
    ArmsPictures _pictures = null!;
    Arms[] _shown = [];
    Arms _chosen = Arms.All[0];
    Arms _equipped = Arms.All[0];
    int _purse = 12450;
    bool _isCheapestFirst;

    public GameEvent<GameEventArgs> IntentRanking { get; } = new();

    public GameEvent<GameEventArgs> IntentProfile { get; } = new();

    public GameEvent<GameEventSimpleArg<Arms>> IntentBuy { get; } = new();

    public GameEvent<GameEventSimpleArg<Arms>> IntentEquip { get; } = new();

    /// <summary>
    /// The pictures are stored first because showing a kind asks for them at once. The tab is that
    /// of the equipped weapon, but the first weapon of that tab becomes the chosen one.
    /// </summary>
    public void Show(ArmsPictures pictures, DateTime offerEnd)
    {
        _pictures = pictures;
        _offerEnd.Value = offerEnd;
        Show(_equipped.Kind);
    }

    /// <summary>
    /// Call it only for a weapon the purse can cover. The scout, for example, takes 12450 down to
    /// 6850. Choose comes last, so that its flags follow from the new purse and ownership.
    /// </summary>
    public void Buy(Arms arms)
    {
        _purse -= arms.Price;
        _owned.Add(arms.Id);
        SetTextComponent("purse", $"{_purse:N0}");
        Choose(arms);
    }

    protected override void CustomInit()
    {
        ComponentContainer.AddClick("ranking", () => IntentRanking.Dispatch(this, GameEventArgs.Empty));
        ComponentContainer.AddClick("profile", () => IntentProfile.Dispatch(this, GameEventArgs.Empty));
        ComponentContainer.AddClick("sort", Sort);
        ComponentContainer.AddClick("equip", Equip);
        ComponentContainer.AddClick("buy", () => Raise(IntentBuy));
        ComponentContainer.AddPrice("purse", Coin.Sprite, _purse);
        ComponentContainer.AddPrice("price", Coin.Sprite);
        ComponentContainer.AddText("name");
        ComponentContainer.AddFlag("isOwned");
        ComponentContainer.AddFlag("canPay");
        ComponentContainer.AddFlag("canEquip");
        foreach (var strength in new[] { "damage", "rate", "range" })
        {
            ComponentContainer.AddCount(strength);
            ComponentContainer.AddCount(strength + "Points");
        }
        _offerEnd = ComponentContainer.AddMoment("offerEnd");
        _weapons = ComponentContainer.AddList("weapons", this);
        _kinds = ComponentContainer.AddTabs("kinds", this, Show);
        foreach (var kind in Arms.All.Select(arms => arms.Kind).Distinct())
            _kinds.AddTab(kind, kind);
    }

    void Show(string kind)
    {
        _kinds.SelectTab(kind);
        _shown = [.. Arms.All.Where(arms => arms.Kind == kind)];
        _weapons.Actualize(_shown.Select(arms => arms.Id));
        foreach (var arms in _shown)
        {
            // A card that is already listed is kept, so its components and its choose handler
            // aren't added twice.
            if (_weapons.TryGet<GuiControllerArmoryCard>(arms.Id, out _))
                continue;
            var card = _weapons.AddOrUpdate<GuiControllerArmoryCard>(arms.Id, "card")!;
            card.Show(arms, _pictures.Get(arms.Model), _owned.Contains(arms.Id));
            card.IntentChoose += () => Choose(arms);
        }
        Choose(_shown[0]);
    }

    /// <summary>
    /// Alternates with each press: the first puts the cheapest in front, for rifles 2900, 4200,
    /// 5200, 6100, 8800, and the next turns that round.
    /// </summary>
    void Sort()
    {
        var byPrice = _shown.OrderBy(arms => arms.Price).Select(arms => arms.Id);
        _weapons.SetInfoElemsOrder(_isCheapestFirst ? byPrice.Reverse() : byPrice);
        _isCheapestFirst = !_isCheapestFirst;
    }

    void Choose(Arms arms)
    {
        _chosen = arms;
        // Goes through all shown cards, as the previous choice must lose its mark and a purchase
        // may have changed ownership.
        foreach (var shown in _shown)
            if (_weapons.TryGet<GuiControllerArmoryCard>(shown.Id, out var card))
                card!.Mark(shown == arms, _owned.Contains(shown.Id));
        SetTextComponent("name", arms.Name);
        SetTextComponent("price", $"{arms.Price:N0}");
        SetBoolComponent("isOwned", _owned.Contains(arms.Id));
        SetBoolComponent("canPay", _purse >= arms.Price);
        SetBoolComponent("canEquip", _equipped != arms);
        ShowStrength("damage", arms.Damage);
        ShowStrength("rate", arms.Rate);
        ShowStrength("range", arms.Range);
    }

    void Equip()
    {
        _equipped = _chosen;
        // Chosen and equipped are now the same, so the flag is known without another pass through
        // Choose.
        SetBoolComponent("canEquip", false);
        Raise(IntentEquip);
    }

    void Raise(GameEvent<GameEventSimpleArg<Arms>> intent)
    {
        _args.value = _chosen;
        intent.Dispatch(this, _args);
    }

    /// <summary>
    /// Feeds two counters from one value: 0.46 goes to "damage" as it is and to "damagePoints" as
    /// 46. Both names must have been registered in CustomInit.
    /// </summary>
    void ShowStrength(string strength, float value)
    {
        CountTo(strength, value);
        CountTo(strength + "Points", value * 100);
    }
}
