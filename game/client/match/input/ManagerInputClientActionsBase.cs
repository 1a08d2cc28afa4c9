/*
 * Drives an input device once per frame and gives it the scale for turning the view. Initialize
 * loads the config that ConfigPath selects and registers Step, which runs Tick or
 * DisabledInputTick depending on the flag in the shared Model. Subclasses attach to a screen in
 * SetScreen and write what they read into that Model.
 */
using Client;
using Client.Views;

namespace Game.Match;

/// <summary>A device that fills the player's input actions while the input screen is open.</summary>
public abstract class ManagerInputClientActionsBase : IInitializable, IDisposable
{
    [Inject]
    readonly IProcessAggregator _processAggregator = null!;

    [Inject]
    readonly ManagerSettings _managerSettings = null!;

    ControlConfig _config = null!;

    [Inject]
    public ModelClientInputActions Model { get; set; } = null!;

    public bool EnabledInput
    {
        get => Model.EnabledInput.Value;
        set => Model.EnabledInput.Value = value;
    }

    [Inject]
    protected World World { get; set; } = null!;

    protected virtual string ConfigPath => ControlConfig.DefaultPath;

    public void Initialize()
    {
        _config = World.Resources.Require<ControlConfig>(ConfigPath);
        _processAggregator.RegisterIEnumerateProcessor(Routines.EveryFrame(Step));
    }

    public void Dispose()
    {
        // Stops the frame routine first, so that no step runs once the screen is dropped.
        _processAggregator.Uninit();
        DropInputScreen();
    }

    public abstract void SetScreen(GUIControllerPlayerInputScreen screen);

    public abstract void DropInputScreen();

    protected virtual void Tick() { }

    protected virtual void DisabledInputTick() { }

    /// <summary>
    /// Scales each axis by its sensitivity and both by the player's modifier; needs the config from
    /// Initialize. With the touch config, a horizontal swipe of 0.5 at modifier 1 gives 0.5 * 200 =
    /// 100 degrees.
    /// </summary>
    protected Vector2 ToDegrees(Vector2 movement) =>
        movement
        * new Vector2(_config.SensitivityHorizontal, _config.SensitivityVertical)
        * _managerSettings.ControlSettings.SensitivityModifier.Value;

    void Step()
    {
        if (EnabledInput)
            Tick();
        else
            DisabledInputTick();
    }
}
