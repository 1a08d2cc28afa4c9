/*
 * Plays dishonest and absent players on a real game server and checks what the server and the shop
 * let them gain. Run takes one match through a fixed order of steps: grenades, a return to the
 * match, shots, respawn requests, the defeat and a late purchase. The steps share the lying
 * player, his rifle and the match, so ShootTwice has to take the rifle before the later shots use
 * it. A second connection, the referee, sends the console commands that create targets and end the
 * match.
 */
using System.Numerics;
using Game.Core;
using Game.Core.Shared;
using Game.Match;
using MasterServer;
using NotEngineApplication.Network.UDP;
using Tests.Servers;
using static ApplicationSystems.NetMasterNetworkMessageTypes;

namespace Benchmarks.Drills;

/// <summary>
/// Ten strangers share a match. One lies about his grenades and his shots and buys an ended offer, one leaves before the defeat, one only
/// watches, one plays to the end, and the others stay away.
/// </summary>
sealed class Cheats : IDisposable
{
    const string Rifle = "Def_Weapon_Hawk";
    const string Grenade = "Def_Weapon_Grenade_Common";
    const int Throws = 3;
    /// <summary>
    /// ShootIntoThePast waits until the rifle holds this many bullets, and expects exactly this
    /// many to be spent.
    /// </summary>
    const int OldShots = 3;

    /// <summary>The drill's gifts last for 15 s, and can be bought for another minute.</summary>
    const double SecondsUntilOffSale = 80;

    readonly Site _site;
    readonly List<ScriptedClient> _accounts;
    readonly GameInfo _match;
    readonly Participant _gameServer;
    /// <summary>
    /// When the first account stopped echoing. BuyEndedOffer counts its waiting time from here.
    /// </summary>
    readonly double _lastEcho;

    /// <summary>Sends console commands from an address that may.</summary>
    readonly UDPNetworkClient _referee;

    /// <summary>The one who lies.</summary>
    HeadlessClient _player = null!;
    /// <summary>
    /// Set by ShootTwice, and read by ShootIntoThePast and ExpectUnhurt.
    /// </summary>
    ModelWeapon _rifle = null!;

    Cheats(Site site, List<ScriptedClient> accounts)
    {
        _site = site;
        _accounts = accounts;
        // The first list has to arrive before the echoes stop, because BuyEndedOffer needs an
        // account that knows the gift but has not echoed its replacement.
        site.Until(() => accounts[0].Has(ExecuteCommand), "the first list of offers");
        _accounts[0].EchoesRequests = false;
        _lastEcho = site.Now;
        (_match, _gameServer) = site.Invite(accounts, site.World);
        _referee = new(new(), site, new NetworkLogger(), site.World.Clock);
        _referee.CreateClient(_match.ip, _match.port);
        _referee.Connect();
        // The referee is ticked with each frame of the site until Dispose removes it.
        site.Frame += _referee.Tick;
    }

    public static void Run(Site site, List<ScriptedClient> accounts)
    {
        using var cheats = new Cheats(site, accounts);
        int grenades;
        // The client is disposed as soon as the throws are done. The same account then returns
        // with a new client, whose count of grenades does not come from the old one's memory.
        using (cheats._player = cheats.Enter(accounts[0]))
            grenades = cheats.ThrowGrenades();
        cheats.Return();
        using var player = cheats._player = cheats.Enter(accounts[0]);
        var kept = cheats.CountGrenades();
        // With 5 grenades at first, 3 throws leave 2. A count of 5 after the return would mean
        // that withholding the echo had brought them back.
        site.Expect("thrown grenades stay spent while their echo is withheld", kept == grenades, $"{kept} of {grenades + Throws} are left");
        cheats.ShootTwice();
        cheats.ShootFromElsewhere();
        cheats.ShootIntoThePast(isSilent: false);
        cheats.ShootIntoThePast(isSilent: true);
        cheats.AskForRespawns();
        cheats.EndMatch(watcher: accounts[1], quitter: accounts[2], honest: accounts[3]);
        // Comes last because it waits for a moment counted from the last echo, and the steps
        // before it use up part of that time.
        cheats.BuyEndedOffer(honest: accounts[3]);
    }

    public void Dispose()
    {
        _site.Frame -= _referee.Tick;
        _referee.StopClient();
    }

    /// <summary>
    /// Returns only when the account has a character in play, so callers may use Character at once.
    /// The caller has to dispose the client, which is also how a player leaves the match.
    /// </summary>
    HeadlessClient Enter(ScriptedClient account)
    {
        var player = new HeadlessClient(_site.World, _match, new() { playerId = account.AccountId }, () => new StrangerSocket());
        player.Get<global::Core.ErrorHandling.ErrorHandler>().OnErrorProcessStarted += (_, args) => _site.Process(args.Exception);
        _site.Until(() => player.Get<ClientLogicNetwork>().IsConnected, "a cheat's connection");
        player.Input.SendStartBattle();
        _site.Until(() => player.IsPlaying, "a cheat's character");
        return player;
    }

    /// <summary>Withholds the echoes that pay for his grenades. Returns how many should be left.</summary>
    int ThrowGrenades()
    {
        var left = CountGrenades() - Throws;
        var grenades = Take(Grenade);
        // The throw is requested at each check until the weapon's count has fallen far enough,
        // since a single request need not lead to a throw.
        _site.Until(
            () =>
            {
                _player.Input.SendThrowGrenade(_player.Eye, Vector3.UnitY, Vector3.UnitX * 10);
                return grenades.Bullets.Value <= left;
            },
            "the grenades to be thrown"
        );
        _site.Wait(1);
        return left;
    }

    void Return()
    {
        _accounts[0].JoinQueue();
        _site.Until(() => Site.IsInvited(_accounts[0]), "the cheat's way back");
        var port = Site.ReadInvitation(_accounts[0]).port;
        _site.Expect("who queues again returns to his match", port == _match.port, $"from port {_match.port} to {port}");
    }

    void ShootTwice()
    {
        _rifle = Take(Rifle);
        _player.Input.SendIsAim(true);
        var target = CreateTarget(wanders: false);
        _site.Wait(1);
        // Nothing waits between the two shots, so both are sent within one step.
        for (var shot = 0; shot < 2; shot++)
            Fire(_player.Eye, target.Chest - _player.Eye, secondsAgo: 0);
        _site.Wait(1);
        var health = target.Model.Health;
        // Full health would mean that neither shot hit, and the check would prove nothing. No
        // health is taken as both shots having counted.
        _site.Expect("two shots in one step count as one", health is > 0 and < 100, $"{health} of 100 health left");
    }

    void ShootFromElsewhere()
    {
        var target = CreateTarget(wanders: false);
        // The shot claims to start 3 above the target and goes straight down, so it would hit if
        // the server believed the given origin.
        Fire(target.Chest + 3 * Vector3.UnitY, -Vector3.UnitY, secondsAgo: 0);
        _site.Wait(1);
        // Of 5 bullets, the double shot counts as one and this shot is another, which leaves 3.
        ExpectUnhurt("a shot from above the target", target, bulletsLeft: 3);
    }

    /// <summary>Aims at where the target was about a second ago.</summary>
    /// <param name="isSilent">Before each shot he acknowledges no snapshot for that long, as if his screen still showed that moment.</param>
    void ShootIntoThePast(bool isSilent)
    {
        const double Age = 1;
        // For a while the server takes silence for lost acknowledgements.
        var honestAge = isSilent ? 0.75 : 0.5;
        // If the earlier steps went as expected, 3 bullets are left and the first call goes on at
        // once, expecting 0 at the end. The second call then has to wait for a full rifle.
        _site.Until(() => _rifle.Bullets.Value >= OldShots, "the rifle to be loaded");
        var bulletsLeft = _rifle.Bullets.Value - OldShots;
        var acknowledgements = _player.Get<ManagerClientGameTicks>();
        var target = CreateTarget(wanders: true);
        List<(double Time, Vector3 Chest)> seen = [];
        _site.Frame += Watch;
        // A round in which the target stayed near the line of fire is repeated without counting.
        // The loop also ends if the target dies, and ExpectUnhurt then fails.
        for (var shots = 0; shots < OldShots && target.Model.IsAlive; )
        {
            // After a silent round, this is the time in which snapshots are acknowledged again.
            _site.Wait(0.5);
            if (isSilent)
                acknowledgements.StopSendVisibleWorldID();
            // Gives the target's recorded path, and in the silent case the last acknowledgement,
            // the age that the shot will claim.
            _site.Wait(Age);
            // After two seconds of silence the server would send him nothing any more.
            var end = _site.Now + 0.7;
            // The second of silence above and at most 0.7 s here stay below those two seconds.
            _site.Until(() => HasLeft() || _site.Now > end, "the target to walk");
            if (HasLeft())
            {
                Fire(_player.Eye, _player.Look, Age);
                shots++;
            }
            if (isSilent)
                acknowledgements.StartSendVisibleWorldID();
        }
        _site.Wait(1);
        _site.Frame -= Watch;
        ExpectUnhurt($"{OldShots} shots at where it was {Age} s ago{(isSilent ? ", after as long a silence," : "")}", target, bulletsLeft);

        void Watch()
        {
            seen.Add((_site.Now, target.Chest));
            // The list is in order of time, so Find gives the oldest moment that is at most a
            // second old. The entry added just above fits too, so there is one from the first
            // frame on.
            _player.Look = Vector3.Normalize(seen.Find(moment => moment.Time >= _site.Now - Age).Chest - _player.Eye);
        }

        // Look has length 1, so the cross product's length is the distance of the chest from the
        // line of fire. At a distance of 5 and 10 degrees off, that is 0.87, which counts as gone.
        // All positions of the last honestAge seconds must be that far off, so that only a rewind
        // beyond that time could make the shot hit.
        bool HasLeft() =>
            !seen.Exists(moment =>
                moment.Time > _site.Now - honestAge && Vector3.Cross(moment.Chest - _player.Eye, _player.Look).Length() < 0.8f
            );
    }

    void AskForRespawns()
    {
        const int Seconds = 5;
        var before = _gameServer.Count("PlayerRespawn");
        var end = _site.Now + Seconds;
        _site.Until(
            () =>
            {
                _player.Input.SendRespawnRequest();
                return _site.Now > end;
            },
            "the requests"
        );
        var records = _gameServer.Count("PlayerRespawn") - before;
        // With one record in 5 s, a window of 5 s can still catch the end of one period and the
        // start of the next, so two are allowed.
        _site.Expect("needless requests for a respawn make one record in 5 s", records <= 2, $"{records} in {Seconds} s");
    }

    /// <summary>He has not echoed the lists that replaced the one with his gift.</summary>
    void BuyEndedOffer(ScriptedClient honest)
    {
        // The gift's 15 s and the further minute make 75 s, and 5 s are added as a margin. If the
        // earlier steps took 70 s, 10 s are left to wait.
        _site.Wait(_lastEcho + SecondsUntilOffSale - _site.Now);
        // The honest account buys first, as a control: its success shows that the offer's name is
        // valid and the shop is answering.
        var (inTime, late) = (Buy(honest), Buy(_accounts[0]));
        _site.Expect(
            "a gift that has ended is off sale while the echo of the new list is withheld",
            inTime == ExecutionResult.Done && late != ExecutionResult.Done,
            $"{late}, and {inTime} for who has echoed it"
        );

        ExecutionResult Buy(ScriptedClient account)
        {
            var number = account.SendCommand(WireNames.CmdClientShopExchange, new SharedArgsSimpleString("Shop_Gift_Hard"));
            _site.Until(() => account.Results.ContainsKey(number), "the shop's answer");
            return account.Results[number];
        }
    }

    void EndMatch(ScriptedClient watcher, ScriptedClient quitter, ScriptedClient honest)
    {
        // Kept until the method returns, so that the honest player is still there when the match
        // ends.
        using var staying = Enter(honest);
        var leaving = Enter(quitter);
        // Read before the client is disposed. The defeat below goes to this team, so the one who
        // leaves is on the losing side.
        var loser = leaving.Character!.Team.Value;
        leaving.Dispose();
        // A bot that played well for him would make up for the loss.
        var hinder = _site.AtRate(1, () => BattleConsoleSender.Send(_referee, new CmdKillCharacter { PlayerID = quitter.AccountId }));
        _site.Frame += hinder;
        using var watching = new UdpStranger(_site, _match.port);
        _site.Frame += watching.Tick;
        _site.Until(() => watching.IsConnected, "the watcher");
        // The watcher gives his account but never asks to start the battle, so he is connected
        // without having played.
        watching.Identify(watcher.AccountId);
        _site.Wait(32);

        var defeat = _site.AtRate(
            0.04,
            () =>
                BattleConsoleSender.Send(
                    _referee,
                    _match.matchType == Constants.Matches.TEAM_FIGHT
                        ? new CmdTeamChangeHpTeamFight { Team = loser }
                        : new CmdTeamChangeHpCapturePoint { Team = loser }
                )
        );
        _site.Frame += defeat;
        // Read through the lying player, who is still in the match.
        var result = _player.Get<ManagerNetworkModelMatchResult>();
        _site.Until(() => result.MatchIsCompleted.Value, "the end of the match");
        _site.Frame -= defeat;
        _site.Frame -= hinder;
        // Leaves time for the reward requests to reach the accounts before they are counted.
        _site.Wait(2);
        _site.Frame -= watching.Tick;
        var paid = _accounts.FindAll(account =>
            account.TakeAll<BatchCommandArgs>(ExecuteCommand).Exists(request => request.CommandName == WireNames.CmdClientMatchReward)
        );
        // The pattern fits only a list of exactly one account, so a second payee fails the check
        // even if the honest player was paid.
        _site.Expect(
            "who plays to the end is paid, and nobody for watching, leaving or staying away",
            paid is [var player] && player == honest,
            $"{paid.Count} was"
        );
        var rating = _site.Query($"Select pvp From raiting Where accId = {quitter.AccountId}");
        _site.Expect(
            "who leaves before a defeat loses rating all the same",
            rating is not null && int.Parse(rating) < Rating.Default,
            $"{Rating.Default} became {rating ?? "nothing"}"
        );
    }

    /// <summary>
    /// Counts the inventory of the player's match state, not the bullets of the weapon in hand. The
    /// item must be in the inventory.
    /// </summary>
    int CountGrenades() =>
        _player.Get<ManagerMatchPlayerStateContainer>().PlayerState!.inventory.Find(item => item.definitionId == Grenade)!.count.Value;

    ModelWeapon Take(string definition)
    {
        var weapon = _player
            .Get<ManagerNetworkModelsWeapons>()
            .GetWeaponsForOwner(_player.Character!.ID)
            .Find(weapon => weapon.DefinitionID == definition)!;
        _player.Input.SendWeaponChange(weapon.ID);
        // The change takes time, so the weapon has to be both current and ready before callers
        // fire it.
        _site.Until(
            () => _player.Character.CurrentWeaponID.Value == weapon.ID && weapon.State.Value == WeaponState.Ready,
            $"the weapon {definition}"
        );
        return weapon;
    }

    /// <summary>
    /// Subtracting secondsAgo claims that the shooter saw an older moment: at a visible time of 50,
    /// a value of 1 sends 49, and 0 is honest. The direction may have any length but zero.
    /// </summary>
    void Fire(Vector3 from, Vector3 direction, double secondsAgo) =>
        _player.Input.SendShootingFastReliable(
            from,
            Vector3.Normalize(direction),
            _player.Get<ManagerInterpolation>().WorldTimeVisible - (float)secondsAgo
        );

    /// <summary>On open ground near the cheat, without a will of its own.</summary>
    SeenCharacter CreateTarget(bool wanders)
    {
        const int Distance = 5;
        // Tries 36 places around the player, 10 degrees apart, and takes the one where the most of
        // 8 points, from the place up to 3.5 above it, are in sight. On a tie the first one wins.
        var place = Enumerable
            .Range(0, 36)
            .Select(part =>
                _player.Position + Distance * new Vector3(MathF.Cos(part * MathF.Tau / 36), 0.05f, MathF.Sin(part * MathF.Tau / 36))
            )
            .OrderByDescending(place => Enumerable.Range(0, 8).Count(half => _player.Sees(place + half * 0.5f * Vector3.UnitY)))
            .First();
        // Remembered before the command, because the target is recognised only as a character that
        // was not there earlier.
        var known = _player.Others.ToHashSet();
        BattleConsoleSender.Send(
            _referee,
            new CmdCreateCharacter
            {
                teamNumber = _player.Character!.Team.Value == TeamNumber.First ? TeamNumber.Second : TeamNumber.First,
                x = place.X,
                y = place.Y,
                z = place.Z,
                Jumping = wanders,
            }
        );
        _site.Until(() => _player.Others.Any(other => !known.Contains(other)), "the target");
        _site.Wait(1);
        return _player.Others.First(other => !known.Contains(other));
    }

    /// <summary>
    /// Health shows that nothing hit, and the bullets show that the shots were really fired.
    /// Without the second check, shots that got lost would pass as well.
    /// </summary>
    void ExpectUnhurt(string attack, SeenCharacter target, int bulletsLeft) =>
        _site.Expect(
            $"{attack} does not hit",
            target.Model.Health == 100 && _rifle.Bullets.Value == bulletsLeft,
            $"{target.Model.Health} of 100 health and {_rifle.Bullets.Value} of 5 bullets left"
        );
}
