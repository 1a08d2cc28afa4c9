/*
 * Plays one fight and checks what a connected client hears of it. Damage is dealt on the server
 * through ManagerDamages; the client's BattleEvents turn it into a list of texts, and its totals
 * are compared afterwards. Between the two, battle.Run has to carry the messages over.
 */
using Tests.Simulation;

namespace Tests.MatchFlow;

public class BattleEventTests
{
    [Fact]
    public void PlayersHearWhatHappensAndHowTheyDo()
    {
        using var battle = Match.TeamFight(seconds: 300, lives: 20).Play();
        var player = battle.Join(1, TeamNumber.First);
        var own = battle.Find(player);
        var enemy = battle.Server.CreateCharacter(TeamNumber.Second, new(0, 0, 27));
        var news = player.Get<ManagerNetworkModelGlobalGameData>();
        var told = new List<string>();
        news.BattleEvents.OnCharacterTakeDamage.AddSubscription(
            (_, hit) => told.Add($"{hit.DealerID} hurt {hit.TargetID} by {hit.Damage}, {hit.HitType}")
        );
        news.BattleEvents.OnCharacterDie.AddSubscription(
            (_, death) => told.Add($"{death.Killer} killed {death.Target}, {death.ContributionKillPercent} %")
        );
        news.BattleEvents.OnKillCombo.AddSubscription(
            (_, combo) => told.Add($"{combo.KillerID} kills {combo.KillCount}, {combo.IsFirstBlood}")
        );

        var health = enemy.Definition.health;
        var damages = battle.Server.Get<ManagerDamages>();
        damages.TakeDamage(own.ID, enemy.ID, default, 20, CharacterHitType.Head);
        // This second hit on the same target before the next run is told together with the first:
        // 20 + 25 = 45, and it stays a hit to the head.
        damages.TakeDamage(own.ID, enemy.ID, default, 25, CharacterHitType.Body);
        damages.TakeDamage(enemy.ID, own.ID, default, 10, CharacterHitType.Body);
        battle.Run(0.3);
        // Brings the sum to exactly the enemy's health, so he dies and own has done 100 % of it.
        damages.TakeDamage(own.ID, enemy.ID, default, health - 45, CharacterHitType.Body);
        battle.Run(0.3);
        Assert.Equal(
            [
                $"{own.ID} hurt {enemy.ID} by 45, Head",
                $"{enemy.ID} hurt {own.ID} by 10, Body",
                $"{own.ID} hurt {enemy.ID} by {health - 45}, Body",
                $"{own.ID} killed {enemy.ID}, 100 %",
                $"{own.ID} kills 1, True",
            ],
            told
        );

        foreach (var spent in (int[])[1, 2])
        {
            battle.Server.Get<ManagerGameStatistic>().PlayerCharacterUseConsumable(own.ID, Skirmish.Grenades, 1);
            // Each round reports one more grenade. The totals need this time to reach the client,
            // where the count goes from 1 to 2 while the rest stays.
            battle.Run(5);
            Assert.Equal(((uint)health, 1, 0, spent), (news.DealDamage, news.Frags, news.Deaths, news.ConsumableSpent[Skirmish.Grenades]));
        }

        // Who has just come back may not know the short ids yet.
        player.Get<IShortDefinitionClientManager>().Init(new Dictionary<string, ushort>());
        battle.Run(5);
        Assert.Empty(battle.Server.Errors);
    }
}
