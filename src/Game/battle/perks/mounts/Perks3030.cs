using static Lanternhold.EnumBase.Rarity;

namespace Lanternhold;

/// <summary>Troops that set out by night are early: they start beside him.</summary>
[Perk(3030, Rare)]
sealed class Early(float attack, float speed, float seconds, float radius) : PerkBase
{
    /// <summary>Until they can move.</summary>
    const float ready = .05f;

    protected override void OnInit()
    {
        var (strength, haste) = (new RPGStatModifier(RPGStatModType.BasePercent, attack, this), new RPGStatModifier(RPGStatModType.BasePercent, speed, this));
        Hear(EventName.GamePlay.TroopsSpawn, troop =>
        {
            if (IsNight && !troop.Is(UnitTag.TroopSummon) && !BattleManager.listTroopNotAbleToLure.Contains(troop)) Soon(ready, () => Join(troop));
        });

        void Join(TroopsDataContainer troop)
        {
            if (BattleManager.IsDie(troop)) return;
            troop.Observer.Emit(UnitEventName.Teleport, U.GetRandomPositionAroundTarget(Owner.UnitTransform.Position, radius));
            Show(troop);
            BattleManager.BonusStats(troop, RPGStatType.Attack, strength, seconds);
            BattleManager.BonusStats(troop, RPGStatType.MoveSpeed, haste, seconds);
        }
    }
}

/// <summary>Now and then he is in his shell when a hit comes.</summary>
[Perk(3030, Unique)]
sealed class SnailShell(float chance, float seconds, float pause) : PerkBase
{
    protected override void OnInit()
    {
        var shell = EffectFactory.Get(EnumBase.EffectID.InvincibleShield)!.SetValue(seconds, 0, this);
        var isReady = true;
        HearOwner(UnitEventName.PreTakeDamage, _ =>
        {
            if (!isReady || !Roll(chance)) return;
            isReady = false;
            Put(shell, Owner);
            After(pause, Rest);
        });
        Nightly(Rest, Rest);

        void Rest()
        {
            isReady = true;
            EffectInGameService.RemoveEffect(shell, Owner);
        }
    }
}

/// <summary>Whoever hits him may find himself where he came from. Bosses are too heavy.</summary>
[Perk(3030, Divine)]
sealed class OneMinuteAgo(float chance, float attack) : PerkBase
{
    /// <summary>Until they stand where they begin.</summary>
    const float ready = .03f;

    readonly Dictionary<UnitBattleInterface, Vector2> cameFrom = [];

    protected override void OnInit()
    {
        Hear(EventName.GamePlay.EnemySpawn, enemy => Soon(ready, () => { if (!BattleManager.IsDie(enemy)) cameFrom[enemy] = enemy.UnitTransform.Position; }));
        Hear(EventName.GamePlay.EnemyDie, enemy => cameFrom.Remove(enemy));
        HearOwner(UnitEventName.PreTakeDamage, hit =>
        {
            if (hit.GetAttacker() is not { } one || U.IsBoss(one.UnitId) || !cameFrom.TryGetValue(one, out var place) || !Roll(chance)) return;
            Burst(one.UnitTransform.Position, 1);
            one.Observer.Emit(UnitEventName.Teleport, place);
            Hurt(attack * lastAttack, one);
        });
    }

    protected override void OnFinishNight() => cameFrom.Clear();
}
