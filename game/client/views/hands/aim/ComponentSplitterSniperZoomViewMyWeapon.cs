namespace Client.Views;

/// <summary>The scope of the splitter, with its charge. The charge grows while the player aims; a shot spends it.</summary>
public class ComponentSplitterSniperZoomViewMyWeapon : ComponentSimpleSniperZoomViewMyWeapon
{
    readonly SplitterWeaponAccumulatedDamageLogic _charge = new();
    GuiControllerSplitterAim? _splitterAimController;
    int _shownPercent;

    public IClientLogicSlowShooting ComponentSlowShooting { get; set; } = null!;

    protected override void CustomInit()
    {
        if (ViewMyWeapon.Definition is not DefinitionWeaponSplitter definition)
            throw new InvalidOperationException(
                $"{GetType()}. WeapondDefinition is not splitter. Def: {ViewMyWeapon.Definition.GetType()}"
            );
        base.CustomInit();
        _splitterAimController = GuiManager.CreateDialog<GuiControllerSplitterAim>(GUIMap.ViewSplitterAim, ShowOptions);
        _splitterAimController.SetVisible(false);
        _charge.SetDef(definition);
        _charge.DropPower();
        _shownPercent = -1;
        SubscribeAggregator.Follow(_charge.PowerStep, _splitterAimController.SetPower);
        SubscribeAggregator.Follow(_charge.Power, ShowPower);
        SubscribeAggregator.ListenEvent(ComponentSlowShooting.OnShoot, (_, _) => _charge.DropPower());
        EveryFrame(Charge);
    }

    protected override void CustomChangeZoom(bool zoom)
    {
        base.CustomChangeZoom(zoom);
        _splitterAimController!.SetVisible(zoom);
        if (!zoom)
            _charge.DropPower();
    }

    protected override void CustomUninit()
    {
        base.CustomUninit();
        _splitterAimController?.SetVisible(false);
        _splitterAimController?.Close();
        _splitterAimController = null;
    }

    void Charge()
    {
        if (IsAim.Value)
            _charge.Tick(World.FrameTime);
    }

    void ShowPower(float power)
    {
        var percent = (int)MathF.Round(power * 100);
        if (percent == _shownPercent)
            return;
        _shownPercent = percent;
        _splitterAimController!.SetPercentPower(percent);
    }
}
