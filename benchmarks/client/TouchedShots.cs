/*
 * Joins a match with the sniper rifle equipped, places a target five metres away and touches the
 * aim button until the server's match is over. The finger acts on the client while shots and
 * damage are read on the server, so a shot counts only if it has crossed the delayed line. Each
 * touch is judged by itself as a lost shot, a lost charge or an unwanted shot, and all three
 * totals must be zero.
 */
using System.Numerics;
using Engine;
using EngineCore.GuiSystem;
using Game.Match;
using Tests.ClientMatch;

namespace Benchmarks.Client;

/// <summary>
/// Plays a whole match with the charged sniper rifle by touch, on a bad line: press, hold until it is charged, and let go. Each shot
/// must do its full damage, and every fifth press is canceled and must not fire.
/// </summary>
static class TouchedShots
{
    const string Splitter = "Def_Weapon_Splitter";

    public static void Run()
    {
        using var stage = ClientStage.Join();
        // Slot and inventory are set before Play, so that the match starts with this rifle.
        stage.Matches.PlayerState.presets[0].slots[0].content.Value = Splitter;
        stage.Matches.PlayerState.inventory.Add(new(Splitter, 1, 1));
        stage.Play();
        stage.Run(2);
        var place = new Vector3(-4, 0, -27);
        stage.ServerCharacter.Move(place);
        var target = stage.Server.CreateCharacter(TeamNumber.Second, place + new Vector3(5, 0, 0)).Model;
        stage.Run(1);
        stage.Server.Network.Delay = 0.05;
        stage.Server.Network.Jitter = 0.03;

        var rifle = stage.GetOfServer<ManagerNetworkModelsWeapons>().Models[stage.ServerCharacter.Model.CurrentWeaponID.Value];
        var shots = 0;
        rifle.OnShoot.AddSubscription((_, _) => shots++);
        var buttons = stage.World.Find<GuiViewInputVariantSingleshotSniperCommon>()!;
        var random = new RandomNumbers(1);
        var touches = 0;
        var lostShots = 0;
        var lostCharges = 0;
        var unwantedShots = 0;
        var result = stage.Get<ManagerNetworkModelMatchResult>();
        for (; ; touches++)
        {
            // Full health and bullets before each touch keep earlier shots from affecting the
            // verdict.
            target.Health = 100;
            rifle.Bullets.Value = 6;
            shots = 0;
            stage.Get<CameraController>().SetLookDirection(new(5, -0.5f, 0));
            // Touches 4, 9, 14 and so on, counted from zero.
            var isCanceled = touches % 5 == 4;
            var finger = buttons.AimButton.Transform.Position.AsVector2();
            stage.Feed.Touch(0, TouchPhase.Began, finger);
            stage.Run(random.Float(1.7f, 2.2f));
            if (isCanceled)
            {
                var cancel = buttons.CancelButton.Transform.Position.AsVector2();
                stage.Feed.Touch(1, TouchPhase.Began, cancel);
                stage.Run(0.1);
                stage.Feed.Touch(1, TouchPhase.Ended, cancel);
                finger.X -= 20;
                stage.Feed.Touch(0, TouchPhase.Moved, finger);
                stage.Run(0.1);
            }
            stage.Feed.Touch(0, TouchPhase.Ended, finger);
            stage.Run(random.Float(0.5f, 1));
            // Checked before the verdict, because the end of the match may have cut this touch
            // short. It is not included in the printed number either.
            if (result.MatchIsCompleted.Value)
                break;
            if (isCanceled)
                unwantedShots += shots;
            else if (shots != 1)
                lostShots++;
            else if (target.Health > 5)
                lostCharges++;
        }
        Console.WriteLine($"{touches} touches");
        Limits.AtMost("lost shots", lostShots, 0, "");
        Limits.AtMost("lost charges", lostCharges, 0, "");
        Limits.AtMost("unwanted shots", unwantedShots, 0, "");
    }
}
