/*
 * Shows one arrow per attacker on a circle around the centre. ShowAttack creates the arrow or
 * renews its time, and FollowAttackers ages, places and removes the arrows every frame; both work
 * on _attacks, keyed by the dealer's id.
 */
using Client.Views;

namespace EngineCore.GuiSystem;

public class GuiViewAttackVisualizer : GuiViewShooterBase<GuiModelAttackVisualizer>
{
    const float Seconds = 1;
    const float Radius = 128;
    const float PunchSeconds = 0.3f;
    static readonly Vector3 _punch = new(0.5f);
    static readonly Curve _alphaByAge = Curve.Straight((0.5f, 1), (1, 0));

    readonly Dictionary<ID, GuiViewAttackWidget> _attacks = [];

    protected override void CustomInit()
    {
        SubscribeAggregator.ListenEvent(ViewModel.OnReceiveDamage, (_, args) => ShowAttack(args.value));
        ProcessAggregator.RegisterIEnumerateProcessor(Routines.EveryFrame(FollowAttackers));
    }

    protected override void CustomUninit() => _attacks.Clear();

    void ShowAttack(ID dealerID)
    {
        if (!_attacks.TryGetValue(dealerID, out var arrow))
        {
            // A dealer without a view has no head to point at, so the hit gets no arrow.
            if (!ViewModel.ManagerViewCharacters.TryGetViewController(dealerID, out var dealer))
                return;
            arrow = _attacks[dealerID] = CreateInnerUnmanagedView<GuiViewAttackWidget>(GUIMap.Widgets.WidgetAttack, this);
            arrow.Attacker = dealer.CharSettings.Head.Transform;
        }
        arrow.TimeLeft = Seconds;
        // In a burst of hits the running punch finishes instead of a second one starting on top of
        // it.
        if (arrow.Punch is not { IsPlaying: true })
            arrow.Punch = arrow.Transform.PunchScale(_punch, PunchSeconds);
    }

    void FollowAttackers()
    {
        foreach (var (id, arrow) in _attacks)
        {
            arrow.TimeLeft -= ProcessAggregator.DeltaTime;
            if (arrow.TimeLeft >= 0 && arrow.Attacker.Exists())
            {
                Point(arrow, arrow.Attacker);
                continue;
            }
            // Removing an entry doesn't invalidate a Dictionary's enumerator, whereas adding one
            // here would.
            _attacks.Remove(id);
            RemoveInnerUnmanagedView(arrow);
        }
    }

    void Point(GuiViewAttackWidget arrow, Transform attacker)
    {
        var angle = Bearing.Of(attacker.Position, ViewModel.Camera.Camera);
        // The curve takes the age, not the time left: 0.25 seconds left is an age of 0.75 and an
        // opacity of 0.5.
        arrow.Group.Alpha = _alphaByAge.At(1 - arrow.TimeLeft / Seconds);
        arrow.Transform.LocalPosition = new Vector3(Bearing.ToDirection(angle) * Radius, 0);
        arrow.Transform.LocalEuler = new Vector3(0, 0, -angle);
    }
}
