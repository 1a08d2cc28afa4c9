using Core.EventSystem;
using Engine;
using EngineCore.GuiSystem;
using Game.Core;

namespace Game.DevTools;

/// <summary>Tabs with a kind of weapon each, the list of the chosen kind, and one weapon that is looked at more closely.</summary>
static class ArmoryScreen
{
    public static readonly ViewDescription View = new("GUI/Developer/Armory");
    const string Tab = "GUI/Developer/ArmoryTab";

    public static void Register(Library library)
    {
        library.AddScreen<GuiViewArmory>(View, (root, view) =>
        {
            view.Content = root.AddPart("Content");
            var screen = view.Content.Object;
            screen.AddBackdrop();
            var head = screen.AddRow().Sized(600, HouseStyle.Control).At(Alignment.UpperLeft, HouseStyle.Edge, HouseStyle.Wide);
            head.AddIconButton('←').Raises("back");
            head.AddText("Armory", TextStyle.Title);
            var tools = screen.AddRow(alignment: Alignment.MiddleRight).Sized(600, HouseStyle.Control).At(Alignment.UpperRight, HouseStyle.Edge, HouseStyle.Wide);
            tools.AddPrice("purse");
            tools.AddIconButton('★').Raises("ranking");
            tools.AddButton("Profile", ButtonKind.Plain, 150).Raises("profile");

            view.Tabs = screen.AddRow(spacing: HouseStyle.Tight).Sized(470, HouseStyle.Control).At(Alignment.UpperLeft, HouseStyle.Edge, 116).AddTabs(Tab);
            screen.AddIconButton('▲').At(Alignment.UpperLeft, 510, 116).Raises("sort");
            screen.AddList("weapons", 400, 480, ("card", ArmoryCard.Template)).At(Alignment.UpperLeft, HouseStyle.Edge, 208);

            var details = screen.AddPanel().Sized(400, 0).At(Alignment.LowerRight, HouseStyle.Edge, HouseStyle.Edge);
            details.AddText(TextStyle.Title).Shows("name");
            AddStrength(details, "Damage", "damage");
            AddStrength(details, "Rate of fire", "rate");
            AddStrength(details, "Range", "range");
            var offer = details.AddRow(32).SeenUnless("isOwned");
            offer.AddText("Offer ends in", TextStyle.Small).Growing();
            offer.AddText().ShowsTimeUntil("offerEnd");
            details.AddPriceButton("price").Raises("buy").SeenUnless("isOwned").UsableIf("canPay");
            details.AddButton("Equip").Raises("equip").SeenIf("isOwned");
        });

        library.AddElement<GUIViewTab>(Tab, 150, HouseStyle.Control, tab =>
        {
            tab.AddText(TextStyle.Heading).At(Alignment.MiddleCenter).Shows("title");
            tab.BecomeTab();
        });
    }

    static void AddStrength(SceneObject details, string title, string key)
    {
        var line = details.AddRow(28);
        line.AddText(title, TextStyle.Small).Growing();
        line.AddText().Counts(key + "Points");
        details.AddBar().FillsAlong(key);
    }
}

sealed class GuiModelArmory : GuiModelShooterBase
{
    public GUIModelTabsContainer Tabs { get; } = new();

    public ModelsComponentContainer Content { get; } = new();
}

sealed class GuiViewArmory : GuiViewShooterBase<GuiModelArmory>
{
    public GUIViewTabsContainer Tabs { get; set; } = null!;

    public GuiViewElem Content { get; set; } = null!;

    protected override void CustomInit()
    {
        base.CustomInit();
        AddInnerView(Content, ViewModel.Content);
        AddInnerView(Tabs, ViewModel.Tabs);
    }
}

sealed class GuiControllerArmory : GuiControllerShooterBase<GuiModelArmory>
{
    GUIControllerTabsContainer _tabs = null!;

    public GuiControllerArmoryContent Content { get; private set; } = null!;

    public void Show(string kind)
    {
        _tabs.SelectTab(kind);
        Content.Show([.. Arms.All.Where(arms => arms.Kind == kind)]);
    }

    protected override void CustomInit()
    {
        base.CustomInit();
        Content = CreateInnerController<GuiControllerArmoryContent, ModelsComponentContainer>(ViewModel.Content);
        _tabs = CreateInnerController<GUIControllerTabsContainer, GUIModelTabsContainer>(ViewModel.Tabs);
        foreach (var kind in Arms.All.Select(arms => arms.Kind).Distinct())
            _tabs.AddTab<GuiControllerDefaultTab, GUIModelTab>(kind).ComponentContainer.AddText("title", kind);
        SubscribeAggregator.ListenEvent(_tabs.OnTabClick, (_, args) => Show(args.Model.ID.Value));
    }
}

sealed class GuiControllerArmoryContent : GuiControllerElem<ModelsComponentContainer>
{
    readonly HashSet<string> _owned = ["rifle", "carbine", "sniper"];
    readonly GameEventSimpleArg<Arms> _args = new(Arms.All[0]);
    GuiControllerComponentDictionaryElems _weapons = null!;
    Arms[] _shown = [];
    Arms _chosen = Arms.All[0];
    int _purse = 12450;
    bool _isCheapestFirst;

    public GameEvent<GameEventArgs> IntentBack { get; } = new();

    public GameEvent<GameEventArgs> IntentRanking { get; } = new();

    public GameEvent<GameEventArgs> IntentProfile { get; } = new();

    public GameEvent<GameEventSimpleArg<Arms>> IntentBuy { get; } = new();

    public ArmsPictures Pictures { get; set; } = null!;

    public void Show(Arms[] offered)
    {
        _shown = offered;
        _weapons.Actualize(offered.Select(arms => arms.Id));
        foreach (var arms in offered)
        {
            if (_weapons.TryGet<GuiControllerArmoryCard>(arms.Id, out _))
                continue;
            var card = _weapons.AddOrUpdate<GuiControllerArmoryCard>(arms.Id, "card")!;
            card.Show(arms, Pictures.Get(arms.Model), _owned.Contains(arms.Id));
            card.IntentChoose += () => Choose(arms);
        }
        Choose(offered[0]);
    }

    public void Buy(Arms arms)
    {
        _purse -= arms.Price;
        _owned.Add(arms.Id);
        SetTextComponent("purse", $"{_purse:N0}");
        Choose(arms);
    }

    protected override void CustomInit()
    {
        base.CustomInit();
        ComponentContainer.AddClick("back", () => IntentBack.Dispatch(this, GameEventArgs.Empty));
        ComponentContainer.AddClick("ranking", () => IntentRanking.Dispatch(this, GameEventArgs.Empty));
        ComponentContainer.AddClick("profile", () => IntentProfile.Dispatch(this, GameEventArgs.Empty));
        ComponentContainer.AddClick("sort", Sort);
        ComponentContainer.AddClick("equip", () => { });
        ComponentContainer.AddClick("buy", () =>
        {
            _args.value = _chosen;
            IntentBuy.Dispatch(this, _args);
        });
        ComponentContainer.AddPrice("purse", Coin.Sprite, _purse);
        ComponentContainer.AddPrice("price", Coin.Sprite);
        ComponentContainer.AddText("name");
        ComponentContainer.AddFlag("isOwned");
        ComponentContainer.AddFlag("canPay");
        foreach (var strength in new[] { "damage", "rate", "range" })
        {
            ComponentContainer.RegisterComponent(strength, new GuiControllerVector2Component());
            ComponentContainer.RegisterComponent(strength + "Points", new GuiControllerVector2Component());
        }
        ComponentContainer.RegisterComponent("offerEnd", new GuiControllerDateComponent()).Value = DateTime.UtcNow.AddHours(2).AddMinutes(5.5);
        _weapons = ComponentContainer.RegisterComponent("weapons", new GuiControllerComponentDictionaryElems(this));
    }

    void Sort()
    {
        var byPrice = _shown.OrderBy(arms => arms.Price).Select(arms => arms.Id);
        _weapons.SetInfoElemsOrder(_isCheapestFirst ? byPrice.Reverse() : byPrice);
        _isCheapestFirst = !_isCheapestFirst;
    }

    void Choose(Arms arms)
    {
        _chosen = arms;
        var isOwned = _owned.Contains(arms.Id);
        foreach (var shown in _shown)
            if (_weapons.TryGet<GuiControllerArmoryCard>(shown.Id, out var card))
                card!.Mark(shown == arms, _owned.Contains(shown.Id));
        SetTextComponent("name", arms.Name);
        SetTextComponent("price", $"{arms.Price:N0}");
        SetBoolComponent("isOwned", isOwned);
        SetBoolComponent("canPay", _purse >= arms.Price);
        CountTo("damage", arms.Damage);
        CountTo("rate", arms.Rate);
        CountTo("range", arms.Range);
    }

    void CountTo(string strength, float value)
    {
        var before = ComponentContainer.GetComponent<GuiControllerVector2Component>(strength)!.Value.Y;
        SetVector2Component(strength, before, value);
        SetVector2Component(strength + "Points", before * 100, value * 100);
    }
}
