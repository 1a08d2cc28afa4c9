using System.Numerics;
using Engine;
using EngineCore.GuiSystem;
using Game.Core;

namespace Game.DevTools;

/// <summary>Screens as the client has them: an armory with tabs, a list, counting bars and a timer, and dialogs over it.</summary>
sealed class ArmoryScene : DeveloperScene
{
    GuiStage _gui = null!;

    protected override void Build()
    {
        AddDaylight();
        Shapes.Add(Object, Shapes.Box, "#A59A88", new Vector3(0, -0.5f, 0), new Vector3(60, 1, 60));
        Object.AddChild("Camera").Add<Camera>(camera => camera.FieldOfView = 34).Transform.Set(new Vector3(0.35f, 1.35f, 4.6f), Rotations.FromEuler(4, 180));
        var graph = new AnimatorGraph();
        graph.AddLayer("Base").AddState("only", "Idle", loops: true);
        Figures.Arm(Figures.Add(Object, "models/soldier", "SoldierView", graph), "PivotWeapon", "models/rifle", "ViewCharacter");

        _gui = new GuiStage(World);
        var pictures = new ArmsPictures(Object);
        var armory = _gui.GuiManager.CreateDialog<GuiControllerArmory, GuiViewArmory, GuiModelArmory>(ArmoryScreen.View, ShowDialogOptions.DefaultScreenOption);
        armory.Content.Pictures = pictures;
        armory.Content.IntentRanking.AddSubscription((_, _) => Open<GuiControllerRanking>(RankingDialog.View));
        armory.Content.IntentProfile.AddSubscription((_, _) =>
            _gui.GuiManager.CreateDialog<GuiControllerProfile, GuiViewProfile, GuiModelProfile>(ProfileDialog.View, ShowDialogOptions.DefaultDialogOption));
        armory.Content.IntentBuy.AddSubscription((_, args) =>
        {
            var arms = args.value;
            Open<GuiControllerQuestion>(QuestionDialog.View).Ask($"Buy the {arms.Name} for {arms.Price:N0} coins?", () =>
            {
                armory.Content.Buy(arms);
                Open<GuiControllerReward>(RewardDialog.View).Show(arms, pictures.Get(arms.Model));
            });
        });
        armory.Show("Rifles");
    }

    protected override void Destroyed() => _gui.Dispose();

    T Open<T>(ViewDescription view) where T : GuiControllerElem<ModelsComponentContainer>, new() =>
        _gui.GuiManager.CreateDialog<T, GuiViewElem, ModelsComponentContainer>(view, ShowDialogOptions.DefaultDialogOption);
}
