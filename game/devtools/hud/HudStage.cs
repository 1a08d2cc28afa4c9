using Client.Views;
using Core.ErrorHandling;
using Game.Sound;

namespace Game.DevTools;

/// <summary>Opens the screens of a battle without a battle: binds the services that they need, and makes data to feed them.</summary>
public sealed class HudStage
{
    /// <summary>The widest nickname that is shown whole.</summary>
    public const string WideNick = "WWWWWWWWWWWWWWWWWWWW";

    static readonly string[] _nicks = [WideNick, "Kestrel", "Шустрый_Ёж", "<color=#7CF29B>Mint", "A very long nickname that goes on"];

    readonly GuiStage _gui;

    public HudStage(GuiStage gui)
    {
        _gui = gui;
        var container = gui.Container;
        var world = container.Resolve<World>();
        Settings = new ManagerSettings(world, SoundManager.Of(world)!, container.Resolve<IErrorHandler>());
        Settings.Initialize();
        container.Given(Settings);
        container.Given<IDefinitionHolder>(world.Resources.Require<DefinitionHolderProject>("DefinitionHolder"));
        container.Given(world.Resources.Require<ClientViewConfig>(ClientViewConfig.Path));
        var toast = container.Make<ManagerGuiToast>();
        toast.Initialize();
        container.Given(toast);
    }

    public ManagerSettings Settings { get; }

    /// <summary>A rifle, a sniper rifle and two kinds of grenades, with the ids 1 to 4.</summary>
    public List<ModelWeapon> Weapons { get; } =
    [
        Arm(new ModelWeapon(), 1, "Def_Weapon_Separator", 30, 120),
        Arm(new ModelWeapon(), 2, "Def_Weapon_Hawk", 5, 25),
        Arm(new ModelWeaponGrenadeHandThrower(), 3, "Def_Weapon_Grenade_Common", 3, 0),
        Arm(new ModelWeaponGrenadeHandThrower(), 4, "Def_Weapon_Grenade_Rare", 0, 0),
    ];

    /// <summary>Five rows for each team, with the character ids 1 to 10. The first team's are the odd ones.</summary>
    public static List<ModelPlayerEndBattle> CreateResults() =>
        [
            .. Enumerable
                .Range(1, 10)
                .Select(n => new ModelPlayerEndBattle
                {
                    CharacterID = new ID((ushort)n),
                    PlayerName = _nicks[n % _nicks.Length],
                    Team = n % 2 == 1 ? TeamNumber.First : TeamNumber.Second,
                    FragCount = (ushort)(n * 7 % 19),
                    DeadCount = (ushort)(n * 5 % 11),
                    DealDamages = (uint)(n * 731),
                    TaskTime = (ushort)(n * 23),
                }),
        ];

    /// <summary>Kill 0 is the player's own, and in kill 1 the player dies.</summary>
    public static GUIKillingInfo CreateKill(int number) =>
        new()
        {
            KillerPlayer = { Name = _nicks[number % _nicks.Length], Union = number % 2 == 0 ? UnionType.Union : UnionType.Enemy },
            DeadPlayer = { Name = _nicks[number * 2 % _nicks.Length], Union = number % 2 == 0 ? UnionType.Enemy : UnionType.Union },
            WeaponDefinitionID = number % 2 == 0 ? "Def_Weapon_Separator" : "Def_Weapon_Hawk",
            IsMeKiller = number == 0,
            IsMeTarget = number == 1,
            Contribution = 85,
        };

    /// <summary>Opens a screen with the view that its template has.</summary>
    public T Open<T>(ViewDescription view, ShowDialogOptions? options = null)
        where T : IGuiViewController, new() => _gui.GuiManager.CreateDialog<T>(view, options ?? ShowDialogOptions.DefaultScreenOption);

    /// <summary>With <see cref="Weapons"/>, the rifle in hand and the fire button shown.</summary>
    public GUIControllerPlayerInputScreen OpenControls()
    {
        var screen = Open<GUIControllerPlayerInputScreen>(GUIMap.ViewPlayerInputScreen);
        screen.SetWeaponsToInventory(Weapons);
        screen.SelectInventory(Weapons[0].ID);
        screen.SetInputVariant(GUIControllerPlayerInputScreen.VariantAssault);
        screen.CurrentInputVariant.ChangeActiveGunButton(true);
        return screen;
    }

    public GuiControllerCustomizeControlDialog OpenLayoutEditor() =>
        Open<GuiControllerCustomizeControlDialog>(GUIMap.ViewCustomizeControlDialog, ShowDialogOptions.DefaultDialogOption);

    /// <summary>The foremost visible control of a layout id.</summary>
    public GuiViewLayoutElement FindControl(string id)
    {
        List<GuiViewLayoutElement> controls = [];
        _gui.Root.Object.GetAllBelow(controls);
        return controls.FindLast(control => control.ID == id) ?? throw new ArgumentException($"No screen shows the control {id}.");
    }

    /// <summary>The pixel in the middle of a control.</summary>
    public Vector2 PlaceOf(string id) => FindControl(id).Transform.Position.AsVector2();

    static ModelWeapon Arm(ModelWeapon weapon, ushort id, string definition, ushort bullets, ushort reserve)
    {
        weapon.ID = new ID(id);
        weapon.DefinitionID = definition;
        weapon.Bullets.Value = bullets;
        weapon.BulletsInHolder.Value = reserve;
        return weapon;
    }
}
