using System.Numerics;
using Engine;
using EngineCore.GuiSystem;
using Game.Core;

namespace Game.DevTools;

/// <summary>Screens as the client has them: an armory with tabs, a list, counting bars and a timer, and dialogs over it.</summary>
sealed class ArmoryScene : DeveloperScene
{
    GuiStage _gui = null!;

    public override bool NeedsWholeWindow => true;

    protected override void Build()
    {
        AddSoldier();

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

        Tap("Harrier Long");
        Check("It can be bought", () => _gui.IsSeen("Offer ends in"));
        Tap("6,100");
        Check("A question comes first", () => _gui.IsSeen("Are you sure?"));
        Tap("Snipers");
        Check("What lies behind can't be touched", () => _gui.IsSeen("Harrier Long") && _gui.IsSeen("Are you sure?"));
        Tap("Yes");
        Check("It is presented", () => _gui.IsSeen("Great"), 3);
        Tap("Great");
        Check("It is paid", () => _gui.IsSeen("6,350") && !_gui.IsSeen("Great"));
        Tap("Snipers");
        Check("The list has changed", () => _gui.IsSeen("Longshore") && !_gui.IsSeen("Harrier Long"));
        Tap("▲");
        Check("The cheapest is the first", () => World.Find("ArmoryCard")!.GetBelow<Label>()!.Text == "Longshore Scout");

        Tap("Profile");
        Tap("Your name");
        Step("Write “Anka”", () =>
        {
            foreach (var letter in "Anka")
                World.Input.Feed.Type(letter);
        });
        Tap("Europe");
        Tap("Asia");
        Check("All of it has arrived", () => _gui.IsSeen("Anka from Asia, music 60 %, vibration on"));
        Tap("✕");

        Tap("★");
        Check("The list is long", () => _gui.IsSeen($"{RankingDialog.Players}"));
        Step("Scroll it", () => _gui.Drag("4", 200), 1.5f);
        Tap("By name");
        Check("It is in another order", () => World.Find("RankingRow")!.GetBelow<Label>()!.Text == "90");
        Tap("✕");
        Check("Only the armory is left", () => !_gui.IsSeen("Ranking") && !_gui.IsSeen("Your name"));
    }

    void Tap(string text) => Step($"Touch “{text}”", () => _gui.Tap(text), 0.4f);

    void AddSoldier()
    {
        var sun = AddDaylight();
        AddArena();
        sun.Transform.Rotation = Figures.Find(Transform, "Sun").Rotation;
        var graph = new AnimatorGraph();
        graph.AddLayer("Base").AddState("only", "Idle", loops: true);
        var soldier = Figures.Add(Object, "models/soldier", "SoldierView", graph);
        Figures.Arm(soldier, "PivotWeapon", "models/rifle", "ViewCharacter");
        var place = Figures.Find(Transform, "Capture_B");
        soldier.Transform.Set(place.Position, place.Rotation);
        var camera = soldier.Object.AddChild("Camera").Add<Camera>(camera => camera.FieldOfView = 34);
        (camera.Transform.LocalPosition, camera.Transform.LocalRotation) = (new Vector3(0, 1.35f, 4.6f), Rotations.FromEuler(4, 180));
    }

    protected override void Destroyed() => _gui.Dispose();

    T Open<T>(ViewDescription view) where T : GuiControllerElem<ModelsComponentContainer>, new() =>
        _gui.GuiManager.CreateDialog<T, GuiViewElem, ModelsComponentContainer>(view, ShowDialogOptions.DefaultDialogOption);
}
