using Client.Views;

namespace Tests.ClientMatch;

/// <summary>Short cuts of the tests that play on a <see cref="ClientStage"/>.</summary>
static class PlayedStage
{
    /// <summary>Open ground in the first team's base, with room along X.</summary>
    public static readonly Vector3 Yard = new(-4, 0, -27);

    public const float DegreesPerCount = 0.05f * ModelControlSettings.DefaultSensitivity;

    extension(ClientStage stage)
    {
        /// <summary>The open screens, except the holder of the toasts, which never closes.</summary>
        public IEnumerable<ViewDescription> Screens =>
            stage.Gui.History.Select(screen => screen.ViewDescription).Except([GUIMap.ViewToastHandler]);

        public Camera Camera => stage.Get<CameraController>().Camera;
        public ClientMyCharacter? Rig => stage.World.Find<ClientMyCharacter>();
        public ModelControlSettings Settings => stage.Get<ManagerSettings>().ControlSettings;

        /// <summary>The weapon in the player's hand, as the server has it.</summary>
        public ModelWeapon ServerWeapon =>
            stage.GetOfServer<ManagerNetworkModelsWeapons>().Models[stage.ServerCharacter.Model.CurrentWeaponID.Value];

        /// <summary>Stands in the yard with a ready rifle and looks along X.</summary>
        public ClientStage StandInYard()
        {
            stage.Play();
            stage.RunUntil(() => stage.World.Input.CursorCaptured);
            stage.ServerCharacter.Move(Yard);
            stage.Turn(90, 0);
            stage.Run(1.5);
            return stage;
        }

        public ControllerCharacter AddTarget(TeamNumber team = TeamNumber.Second) =>
            stage.Server.CreateCharacter(team, Yard + new Vector3(5, 0, 0));

        public void Turn(float right, float up)
        {
            stage.Feed.TurnMouse(new Vector2(right, up) / DegreesPerCount);
            stage.Step();
        }

        public void Hold(Key key, double seconds)
        {
            stage.Feed.Set(key, true);
            stage.Run(seconds);
            stage.Feed.Set(key, false);
        }

        public void TakeWeapon(Key slot)
        {
            var before = stage.ServerWeapon;
            stage.Press(slot);
            stage.RunUntil(() => stage.ServerWeapon != before && stage.ServerWeapon.State.Value == WeaponState.Ready);
            stage.Run(0.3);
        }

        public void WaitForSetup() =>
            stage.RunUntil(() => stage.IsOpen(GUIMap.DevelopMatchConfig) && !stage.IsOpen(GUIMap.ViewLoadingScreen), 90);
    }
}
