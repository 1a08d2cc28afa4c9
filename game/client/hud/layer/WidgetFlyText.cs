/*
 * Animates one pooled number. Init picks a random direction and draws the first pose, Late redraws
 * it until its lifetime ends and then dispatches OnMoveComplete, and Uninit releases what it
 * holds. The widget follows the world point on the screen, while the label inside it drifts by a
 * local offset.
 */
using Client.Views;

namespace EngineCore.GuiSystem;

/// <summary>A damage number that drifts away from a point in the world and fades.</summary>
public class WidgetFlyText : GUIWidget
{
    /// <summary>
    /// Null means that no flight is running, and Late does nothing.
    /// </summary>
    SettingsFlyText? _settings;
    Camera? _camera;
    Vector3 _worldPosition;
    Vector3 _endPosition;
    float _age;

    public GameEvent<GameEventArgs> OnMoveComplete { get; } = new();

    public Label Label { get; set; } = null!;

    // After the cameras.
    protected override int Order => 20;

    public void Init(ViewFlyTextHitTypeConfig config, string text, Vector3 worldPosition, Camera camera)
    {
        var settings = _settings = config.MoveSettings;
        _camera = camera;
        _worldPosition = worldPosition;
        _age = 0;
        // Half the spread to either side: 30 gives an angle from -15 to 15.
        var angle = World.Host.Random.Float(-settings.Spread / 2, settings.Spread / 2);
        _endPosition = Vector3.Transform(settings.Direction, Rotations.FromEuler(0, 0, angle)) * settings.MoveDistance;
        Label.Color = config.LabelColor;
        Label.Text = text;
        // Otherwise a reused widget could show its last pose until the next Late.
        Show(settings);
    }

    public void Uninit()
    {
        StopMove();
        // The widget stays in its pool, where a reference to the camera would keep the whole battle in memory.
        _camera = null;
        OnMoveComplete.Clear();
    }

    public void StopMove() => _settings = null;

    protected override void Late()
    {
        if (_settings is not { } settings)
            return;
        Show(settings);
        _age += World.FrameTime;
        if (_age < settings.LifeTime)
            return;
        // The listener puts the widget back in its pool, so the flight must be over first.
        StopMove();
        OnMoveComplete.Dispatch(this, GameEventArgs.Empty);
    }

    void Show(SettingsFlyText settings)
    {
        var progress = _age / settings.LifeTime;
        var pixel = _camera!.ToScreen(_worldPosition);
        Transform.Position = pixel with { Z = 0 };
        Transform.LocalScale = settings.ScaleFactor * settings.CurveScale.At(progress);
        Label.Transform.LocalPosition = _endPosition * Math.Clamp(settings.CurveMove.At(progress), 0, 1);
        Label.Alpha = pixel.Z > 0 ? Math.Clamp(settings.CurveAlpha.At(progress), 0, 1) : 0;
    }
}
