/*
 * Runs an armory screen in front of a soldier and checks it step by step. Build places the
 * soldier, opens the armory, connects its intents to dialogs and to Arm, and then lists touches
 * and checks. The steps tell one story: each needs the state the earlier ones left, so their order
 * matters. The intents and the checks meet in _weapon, which Arm replaces.
 */
using System.Numerics;
using Client.Views;
using Engine;
using EngineCore.GuiSystem;

namespace Game.DevTools;

/// <summary>Screens as the client has them: an armory with tabs, a list, counting bars and a timer, and dialogs over it.</summary>
[SceneGroup(SceneGroup.Screens)]
sealed class ArmoryScene : DeveloperScene
{
    GuiStage _gui = null!;
    Animator _soldier = null!;
    SceneObject _weapon = null!;

    public override bool NeedsWholeWindow => true;

    protected override void Build()
    {
        // Comes before the screen, because equipping calls Arm, which needs _soldier.
        AddSoldier();

        _gui = new GuiStage(World);
        var screens = _gui.Screens;
        var pictures = new ArmsPictures(Object);
        var armory = screens.CreateDialog<GuiControllerArmory>(ArmoryScreen.View, ShowDialogOptions.DefaultScreenOption);
        armory.IntentRanking.AddSubscription(
            (_, _) => screens.CreateDialog<GuiControllerRanking>(RankingDialog.View, ShowDialogOptions.DefaultDialogOption)
        );
        armory.IntentProfile.AddSubscription(
            (_, _) =>
                _gui.GuiManager.CreateDialog<GuiControllerProfile, GuiViewProfile, GuiModelProfile>(
                    ProfileDialog.View,
                    ShowDialogOptions.DefaultDialogOption
                )
        );
        armory.IntentEquip.AddSubscription((_, args) => Arm(args.value));
        armory.IntentBuy.AddSubscription(
            (_, args) =>
            {
                var arms = args.value;
                // The purchase waits in the callback given to Ask, so opening the question changes
                // nothing yet. The callback buys first and then presents the same weapon.
                screens
                    .CreateDialog<GuiControllerQuestion>(QuestionDialog.View, ShowDialogOptions.DefaultDialogOption)
                    .Ask(
                        $"Buy the {arms.Name} for {arms.Price:N0} coins?",
                        () =>
                        {
                            armory.Buy(arms);
                            screens
                                .CreateDialog<GuiControllerReward>(RewardDialog.View, ShowDialogOptions.DefaultDialogOption)
                                .Show(arms, pictures.Get(arms.Model));
                        }
                    );
            }
        );
        // Comes after the subscriptions, so that no intent of the filled screen goes unheard. The
        // offer ends 2 hours, 5 minutes and 30 seconds from the world's present time.
        armory.Show(pictures, World.Clock.Utc.AddHours(2).AddMinutes(5.5));

        // Touches and checks find elements by their visible text, so a changed name, price or
        // number format in the weapons' data breaks the steps below.
        Tap("Harrier Long");
        Check("It can be bought", () => _gui.IsSeen("Offer ends in"));
        Tap("6,100");
        Check("A question comes first", () => _gui.IsSeen("Are you sure?"));
        // This touch is meant to have no effect: the question lies over the tabs. Had the tab
        // changed, Harrier Long would be gone from the list, as it is after the second touch on
        // Snipers.
        Tap("Snipers");
        Check("What lies behind can't be touched", () => _gui.IsSeen("Harrier Long") && _gui.IsSeen("Are you sure?"));
        Tap("Yes");
        Check("It is presented", () => _gui.IsSeen("Great"), 3);
        Tap("Great");
        Check("It is paid", () => _gui.IsSeen("6,350") && !_gui.IsSeen("Great"));
        Tap("Snipers");
        Check("The list has changed", () => _gui.IsSeen("Longshore") && !_gui.IsSeen("Harrier Long"));
        Tap("▲");
        // Looks at the first card and the first label in it, which is the name because ArmoryCard
        // adds that text before the others.
        Check("The cheapest is the first", () => World.Find("ArmoryCard")!.GetBelow<Label>()!.Text == "Longshore Scout");
        Tap("Equip");
        Check("The soldier has it", () => _weapon.Name == "sniper");

        Tap("Profile");
        Tap("Your name");
        Step(
            "Write “Anka”",
            () =>
            {
                // Feeds the letters one by one as typed input, so the field selected by the touch
                // before receives them.
                foreach (var letter in "Anka")
                    World.Input.Feed.Type(letter);
            }
        );
        Tap("Europe");
        Tap("Asia");
        Check("All of it has arrived", () => _gui.IsSeen("Anka from Asia, music 60 %, vibration on"));
        Tap("✕");

        Tap("★");
        // The number of players is sought as a text of its own.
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
        // The arena must be there already, since its part "Sun" gives the direction for the
        // scene's light.
        sun.Transform.Rotation = Transform.GetPart("Sun").Rotation;
        var graph = new AnimatorGraph();
        // A single looping state is enough, as the soldier only stands.
        graph.AddLayer("Base").AddState("only", "Idle", loops: true);
        _soldier = Figures.Add(Object, "models/soldier", "SoldierView", graph);
        Arm(Arms.All[0]);
        var place = Transform.GetPart("Capture_B");
        _soldier.Transform.Set(place.Position, place.Rotation);
        // The camera is a child of the soldier, so it keeps its view wherever he is placed: 4.6 in
        // front of him, turned by 180 degrees to look back.
        var camera = _soldier.Object.AddChild("Camera").Add<Camera>(camera => camera.FieldOfView = 34);
        camera.Transform.LocalPosition = new Vector3(0.35f, 1.35f, 4.6f);
        camera.Transform.LocalRotation = Rotations.FromEuler(4, 180);
    }

    void Arm(Arms arms)
    {
        // Nothing is held on the first call. Later the old weapon has to go, or both would hang on
        // the pivot.
        _weapon?.Destroy();
        _weapon = Figures.Arm(_soldier, "PivotWeapon", $"models/{arms.Model}", "ViewCharacter");
        // The check after "Equip" reads this name, so it must stay the model's name.
        _weapon.Name = arms.Model;
    }

    /// <summary>
    /// The stage was made from the world and not as a child of this object, so it has to be closed
    /// here.
    /// </summary>
    protected override void Destroyed() => _gui.Dispose();
}
