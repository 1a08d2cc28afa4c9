/*
 * Opens the lobby's dialogs one after another over a single staged hub. BuildSteps starts the hub
 * and then lets each Add method append its steps, so the order of these calls is the order on the
 * screen, and a group has to close what would cover the next one. In the sign-in steps the scene
 * plays the master: commands are held in progress and answered through Stage.Commands.Confirm.
 */
using EngineCore.Aggregators;
using Game.Client;

namespace Game.DevTools;

/// <summary>The lobby's dialogs: name, settings, language, account binding with its conflict, rating, and two that only developers see.</summary>
[SceneGroup(SceneGroup.Lobby)]
sealed class LobbyDialogsScene : StagedLobbyScene
{
    protected override void BuildSteps()
    {
        StartHub();
        AddNickName();
        AddSettings();
        AddBinding();
        AddPopups();
        AddSpareDialogs();
    }

    void AddNickName()
    {
        Tap(ModelPlayerState.DefaultNickName);
        Step("Type a name", () => Stage.Gui.Type("Kestrel"), 0.4f);
        Tap("key_ok");
        Check("The hub shows it", () => Stage.PlayerState.nickName.Value == "Kestrel" && IsSeen("Kestrel"));
    }

    void AddSettings()
    {
        TapPicture("Open the settings", "lobby/settings");
        Tap("key_settings_lang");
        // The visible heading tells the current language: if “Settings” is seen, the Russian entry
        // is tapped, otherwise the English one. This is decided when the step runs, not when it is
        // listed.
        Step("Pick the other language", () => Stage.Gui.Tap(IsSeen("Settings") ? "Русский" : "English"), 0.4f);
        Check("A question comes first", () => IsSeen("key_lang_change_confirm"));
        Tap("key_no");
        Tap("✕");
    }

    void AddBinding()
    {
        var other = new CheckResult
        {
            status = TypeBindingStatus.LoginNotFree,
            accountName = "Anka",
            matchCount = "128",
            softCount = 14250,
            hardCount = 310,
        };
        Step(
            "Sign in",
            () =>
            {
                Stage.Get<ManagerSettings>().Settings.Account.LoggedInUserId.Value = "";
                // Set before the tap, because the staged sign-in succeeds without waiting and the
                // command that follows must already be held for Confirm. It stays true for the
                // rest of the scene.
                Stage.Commands.WaitsForMaster = true;
                Stage.Gui.TapPicture("lobby/link");
            },
            0.5f
        );
        // The held command gets the conflict as JSON in its result data, which leads to the dialog
        // with both accounts. Keeping one of them needs a second answer, given below as the plain
        // name of AuthResult.Success.
        Step("The master knows that sign-in", () => Stage.Commands.Confirm(SharedJson.Write(other)), 0.4f);
        Check("Both accounts are shown", () => IsSeen("14250") && IsSeen("key_conflict_keep"));
        Tap("key_conflict_keep");
        Step("The master binds it", () => Stage.Commands.Confirm(nameof(AuthResult.Success)), 0.4f);
        Tap("key_ok");
        Check("The settings show the account", () => IsSeen(StagedSignIn.UserName) && IsSeen("key_account_signedIn"));
        Tap("key_ok");
    }

    void AddPopups()
    {
        Step("Ask for a rating", () => Show(Stage.Start<LogicControllerRateUs>()), 0.4f);
        Tap("key_later");
        Step("Offer the binding", () => Show(Stage.Start<LogicControllerAccountBinding>()), 0.4f);
        Tap("key_later");
        Check("Both are gone", () => !IsSeen("key_later"));

        // Show only hands back the popup's routine; the process aggregator has to run it.
        void Show(IPopupShowIntent popup) => Stage.Get<IProcessAggregator>().RegisterIEnumerateProcessor(popup.Show());
    }

    void AddSpareDialogs()
    {
        var gui = Stage.Gui.GuiManager;
        Step(
            "Open the plain question",
            () =>
            {
                var question = gui.CreateDialog<GuiControllerConfirmDialog>(
                    GUIMap.ViewConfirmDialog,
                    ShowDialogOptions.DefaultDialogOption
                );
                question.SetHeadLine(Stage.Translate("key_are_you_sure"));
                question.SetMainText(Stage.Translate("key_item_diamonds_description"));
                question.SetItem(new(DefinitionConst.hard, 25));
                question.IntentSelectNo.AddSubscription((_, _) => question.Close());
            },
            0.4f
        );
        Tap("key_no");
        Step(
            "Open the choice of a server",
            () => gui.CreateDialog<GuiControllerOption>(GUIMap.ViewOption, ShowDialogOptions.DefaultDialogOption),
            0.4f
        );
        Check("It replaced the question", () => !IsSeen("key_are_you_sure"));
    }
}
