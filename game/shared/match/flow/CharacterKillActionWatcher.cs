/*
 * Keeps a running account of damage for each pair of dealer and target, and reads it when a
 * character dies. Damage events add to an entry and restart its timer, a coroutine removes entries
 * whose time has run out, and a death turns the entry into a percentage. The result is stored in
 * the global game data and sent on as a battle event. The fatal hit counts only if its damage
 * event arrives before the death.
 */
using System.Runtime.InteropServices;

namespace Game.Match;

/// <summary>Tracks who damaged whom, and reports the killer's share of the damage with each death.</summary>
public class CharacterKillActionWatcher(
    GameActionsConfig config,
    ManagerDamages managerDamages,
    ManagerNetworkModelsCharacters characterModels,
    ManagerNetworkModelGlobalGameData globalGameData,
    IProcessAggregator processAggregator
) : ActionWatcher(globalGameData, processAggregator)
{
    /// <summary>The damage dealt, by dealer and then by target.</summary>
    readonly Dictionary<ID, Dictionary<ID, CharacterDamageInfo>> _damageInfo = [];

    public override void Init()
    {
        SubscribeAggregator.ListenEvent(managerDamages.OnCharacterDie, (_, args) => HandleCharacterDie(args));
        SubscribeAggregator.ListenEvent(BattleEvents.OnCharacterTakeDamage, (_, args) => HandleCharacterTakeDamage(args));
        ProcessAggregator.RegisterIEnumerateProcessor(Forget());
    }

    void HandleCharacterTakeDamage(GameEventTakeDamageCharacterArgs hit)
    {
        if (!_damageInfo.TryGetValue(hit.DealerID, out var targets))
            _damageInfo.Add(hit.DealerID, targets = []);
        // The entry is a struct, so it is changed in place through the reference; a new one starts
        // from zeros.
        ref var info = ref CollectionsMarshal.GetValueRefOrAddDefault(targets, hit.TargetID, out _);
        // Each hit renews the whole entry. With a timeout of 10 seconds, hits at 0 and 8 are both
        // remembered until about 18.
        info.Timer = config.TimeoutContributionDamage;
        info.Damage += hit.Damage;
        // For a new entry, a hit of 30 with a health reading of 70 gives max(30, 70) = 70. A
        // further hit of 40 with a reading of 30 gives max(110, 30) = 110.
        info.MaxHpCharacterForFight = Math.Max(
            (ushort)(info.MaxHpCharacterForFight + hit.Damage),
            characterModels.Models[hit.TargetID].Health
        );
    }

    void HandleCharacterDie(DieCharacterArgs death)
    {
        // A new object is needed, because it is stored in the replicated state.
        var told = new GameEventDieCharacterArgs
        {
            Killer = death.Killer,
            Target = death.Target,
            UseWeapon = death.UseWeapon,
            WeaponID = death.WeaponID,
            HitType = death.HitType,
            IsProjectileKiller = death.IsProjectile,
            ProjectileId = death.ProjectileId,
            ContributionKillPercent = GetContribution(death.Killer, death.Target),
        };
        // Stored before the dispatch, so listeners already find it there. A later death of the
        // same target replaces it.
        GlobalGameData.CharactersDieInfo[death.Target] = told;
        BattleEvents.OnCharacterDie.Dispatch(this, told);
    }

    byte GetContribution(ID killer, ID target)
    {
        CharacterDamageInfo info = default;
        var missing =
            !_damageInfo.TryGetValue(killer, out var targets) ? "killer"
            : !targets.TryGetValue(target, out info) ? "target"
            : null;
        if (missing is not null)
        {
            // The death is still reported, with a share of 0.
            LoggerMatch.LogError($"Not found {missing} in damage info. KillerID: {killer}. TargetID: {target}");
            return 0;
        }
        // Damage of 60 against a MaxHealth of 100 gives 60. Damage of 150 would give 1.5, which is
        // clamped to 1 and reported as 100, so the result fits a byte.
        var part = (float)Math.Min(info.MaxHpCharacterForFight, info.Damage) / characterModels.Models[target].MaxHealth;
        return (byte)MathF.Round(Math.Clamp(part, 0, 1) * 100);
    }

    IEnumerator Forget()
    {
        while (true)
        {
            foreach (var (_, targets) in _damageInfo)
            foreach (var (target, _) in targets)
            {
                ref var info = ref CollectionsMarshal.GetValueRefOrNullRef(targets, target);
                info.Timer -= ProcessAggregator.DeltaTime;
                // Removing an entry does not invalidate a Dictionary's enumerator in modern .NET,
                // but the reference must not be used afterwards.
                if (info.Timer < 0)
                    targets.Remove(target);
            }
            yield return null;
        }
    }

    struct CharacterDamageInfo
    {
        /// <summary>The target's total health since the first of these hits.</summary>
        public ushort MaxHpCharacterForFight;

        public int Damage;

        /// <summary>Seconds until it is forgotten.</summary>
        public float Timer;
    }
}
