using MiniFsm;
using Names = Client.Views.HandAnimatorSettingsNames;

namespace Client.Views;

public partial class ViewMyHand
{
    /// <summary>A state subscribes in the order of its priorities: the first condition that already holds wins.</summary>
    abstract class BaseViewMyHandState(ViewMyHand hand) : FsmBaseState
    {
        bool _isCurrent;

        protected ViewMyHand Hand { get; } = hand;

        protected ModelClientMyCharacter Model => Hand.ViewModel;

        protected Animator Animator => Hand.Animator;

        protected override IEnumerator? CustomExecute() => null;

        protected sealed override void CustomEnter()
        {
            _isCurrent = true;
            Begin();
        }

        protected sealed override void CustomExit()
        {
            _isCurrent = false;
            End();
        }

        protected abstract void Begin();

        protected abstract void End();

        /// <summary>Does nothing once an earlier subscription has left the state.</summary>
        protected void Listen<T>(NotifierProperty<T> property, Action<T> handler, bool atOnce = true)
        {
            if (_isCurrent)
                SubscribeAggregator.ListenEvent(property, (_, args) => handler(args.Value), atOnce);
        }

        protected void LeaveWhen(NotifierProperty<bool> flag, bool value, Func<string> state) =>
            Listen(
                flag,
                now =>
                {
                    if (now == value)
                        ChangeState(state());
                }
            );

        protected void LeaveOnWeaponChange() => Listen(Model.CurrentWeaponDef, _ => ChangeState(CHANGE_WEAPON_STATE), atOnce: false);

        protected void ChangeCrosshairTarget(bool custom)
        {
            var target = Hand.CurrentWeapon.GetCustomComponent<ComponentSetCrosshairTargetViewMyWeapon>();
            if (custom)
                target?.SetCustomCrosshairTarget();
            else
                target?.DropCrosshairTarget();
        }

        protected void UnaimAll()
        {
            Model.IsAim.Value = false;
            foreach (var component in Hand.CurrentWeapon.AimComponents)
                component.Unaim();
        }
    }

    sealed class WeaponChangeState(ViewMyHand hand) : BaseViewMyHandState(hand)
    {
        protected override void Begin()
        {
            var definition = Model.CurrentWeaponDef.Value;
            Model.InputAim.Value = false;
            Hand.DisposeWeapon();
            Hand.TakeHands(definition);
            Animator.SetBool(Names.Aim, false);
            Animator.SetBool(Names.Activate, true);
            Animator.FitSpeed(Hand.CurrentHandAnimationSettings.ActivateNormalTime, definition.PrepareTime);
            // The gun that follows a grenade is asked for after the animators have run. The hands would still show their last pose.
            Animator.Advance(0);
            Hand.TakeWeapon(definition);
            Listen(Model.CurrentWeaponDef, Restart, atOnce: false);
        }

        protected override IEnumerator CustomExecute()
        {
            if (Model.CurrentWeaponDef.Value.PrepareTime is var seconds and > 0)
                yield return new CoroutineSystemWaitForSeconds(seconds);
            ChangeState(IDLE_STATE);
        }

        protected override void End()
        {
            Animator.SetBool(Names.Activate, false);
            Animator.Speed = 1;
        }

        void Restart(DefinitionWeapon definition)
        {
            Animator.SetTrigger(Names.RestartActivate);
            ChangeState(CHANGE_WEAPON_STATE);
        }
    }

    sealed class IdleState(ViewMyHand hand) : BaseViewMyHandState(hand)
    {
        float _currentMoveForce;

        protected override void Begin()
        {
            LeaveWhen(Model.IsShooting, true, () => SHOOTING_STATE);
            LeaveWhen(Model.InputAim, true, () => AIM_STATE);
            LeaveOnWeaponChange();
            LeaveWhen(Model.IsReload, true, () => RELOAD_STATE);
            Listen(Hand.MovableComponent.IsJumped, isJumped => Animator.SetBool(Names.Jump, isJumped), atOnce: false);
        }

        protected override IEnumerator CustomExecute()
        {
            while (true)
            {
                _currentMoveForce = float.Lerp(
                    _currentMoveForce,
                    Model.MoveForce.Value,
                    Math.Min(Hand.TransitionSpeedRunToMove * Hand.World.FrameTime, 1)
                );
                Animator.SetFloat(Names.MoveAndIdle, _currentMoveForce);
                yield return null;
            }
        }

        protected override void End() => Animator.SetBool(Names.Jump, false);
    }

    sealed class ShootingState(ViewMyHand hand) : BaseViewMyHandState(hand)
    {
        public override IReadOnlyList<FsmTransitionSettings> GetTransitionActions() =>
            [FsmTransitionSettings.GetButThisState(AIM_STATE, () => ChangeAim(false))];

        protected override void Begin()
        {
            Hand.CurrentWeapon.IsShooting.Value = true;
            LeaveWhen(Model.IsShooting, false, () => Model.InputAim.Value ? AIM_STATE : IDLE_STATE);
            Listen(Model.InputAim, ChangeAim);
            LeaveOnWeaponChange();
            LeaveWhen(Model.IsReload, true, () => RELOAD_STATE);
        }

        protected override void End()
        {
            Hand.CurrentWeapon.IsShooting.Value = false;
            ChangeCrosshairTarget(false);
        }

        /// <summary>Only the first aim component zooms in while the weapon fires, but all may have been zoomed in before.</summary>
        void ChangeAim(bool isAim)
        {
            Animator.SetBool(Names.Aim, isAim);
            if (!isAim)
                UnaimAll();
            else if (Hand.CurrentWeapon.AimComponents is [var first, ..])
            {
                Model.IsAim.Value = true;
                first.Aim();
            }
            ChangeCrosshairTarget(isAim);
        }
    }

    sealed class ReloadState(ViewMyHand hand) : BaseViewMyHandState(hand)
    {
        protected override void Begin()
        {
            Model.InputAim.Value = false;
            Animator.SetBool(Names.Reload, true);
            Animator.FitSpeed(Hand.CurrentHandAnimationSettings.ReloadNormalTime, Model.CurrentWeaponDef.Value.ReloadTime);
            LeaveOnWeaponChange();
            LeaveWhen(Model.IsReload, false, () => IDLE_STATE);
        }

        protected override void End()
        {
            Animator.SetBool(Names.Reload, false);
            Animator.Speed = 1;
        }
    }

    sealed class AimState(ViewMyHand hand) : BaseViewMyHandState(hand)
    {
        public override IReadOnlyList<FsmTransitionSettings> GetTransitionActions() =>
            [FsmTransitionSettings.GetButThisState(SHOOTING_STATE, UnaimAll)];

        protected override void Begin()
        {
            Model.IsAim.Value = true;
            foreach (var component in Hand.CurrentWeapon.AimComponents)
                component.Aim();
            Animator.SetBool(Names.Aim, true);
            LeaveWhen(Model.IsReload, true, () => RELOAD_STATE);
            LeaveWhen(Model.IsShooting, true, () => SHOOTING_STATE);
            LeaveOnWeaponChange();
            Listen(Model.InputAim, ChangeCrosshairTarget);
            LeaveWhen(Model.InputAim, false, () => IDLE_STATE);
        }

        protected override void End()
        {
            Model.IsAim.Value = false;
            ChangeCrosshairTarget(false);
            Animator.SetBool(Names.Aim, false);
        }
    }
}
