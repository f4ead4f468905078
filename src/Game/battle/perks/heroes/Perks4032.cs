using static Lanternhold.EnumBase.Rarity;

namespace Lanternhold;

/// <summary>Stronger and healthier by night, and merciless to whoever has cold feet.</summary>
[Perk(4032, Rare)]
sealed class WarmCoat(float attack, float health, float more) : PerkBase
{
    protected override void OnInit()
    {
        HoldByNight(RPGStatType.Attack, attack);
        HoldByNight(RPGStatType.Health, health);
        HearOwner(UnitEventName.PreAttack, hit => { if (EffectInGameService.IsSlow(hit.defender)) hit.totalPercentDamageStatMod += more; });
    }
}

/// <summary>Whoever he sends to bed may leave a gift behind. It bursts, and nobody knows what is inside.</summary>
[Perk(4032, Unique)]
sealed class WrappedSurprise(float chance, float attack, float frost, float rocketAttack, float visit, int rockets,
    float fireworks, float visitor, float ice, float volley, float radius) : PerkBase
{
    /// <summary>Seconds until a gift opens, as in its template, and between two rockets.</summary>
    const float unwrap = .4f, gap = .3f;

    /// <summary>What a snowman takes from the speed of enemies, and a tree gives back of the health of friends each second.</summary>
    const float slowness = -.3f, healing = .02f;
    const float reach = 50, speed = 10;

    protected override void OnInit()
    {
        // a gift brings no other
        HearOwner(UnitEventName.Kill, hit => { if (hit.attackType != AttackType.Perk && Roll(chance)) Wrap(hit.defender); });
        HearOwner(UnitEventName.Perk4032DivineActive, Wrap);
    }

    void Wrap(UnitBattleInterface one)
    {
        var place = one.UnitTransform.Position;
        Burst(place, 1);
        Soon(unwrap, () =>
        {
            // he laughs so loud that those around him feel it
            foreach (var near in BattleManager.GetAllEnemyInDistance(Owner.UnitTransform.Position, radius)) Hurt(attack * lastAttack, near);
            Open(place);
        });
    }

    void Open(Vector2 place)
    {
        switch (U.GetRandomIndexFromListRate([fireworks, visitor, ice, volley]))
        {
            case 0: Burst(place, radius, one => Hurt(attack * lastAttack, one), look: "_firework"); break;
            case 1 when Roll(.5f):
                var slow = Slow(slowness, visit);
                Burst(place, radius, one => Put(slow, one), one => EffectInGameService.RemoveEffect(slow, one), seconds: visit, look: "_snowman");
                break;
            case 1: Burst(place, radius, friend => friend.HealthChange(healing * friend.MaxHealth, isShowVfx: true), interval: 1, seconds: visit, look: "_christmas_tree"); break;
            case 2:
                var cold = Lasting(EnumBase.EffectID.Freeze, frost);
                Burst(place, radius, one => Put(cold, one), look: "_exploder_frozen");
                break;
            case 3:
                if (BattleManager.GetAllEnemyInDistance(place, reach) is { Count: > 0 } targets)
                    for (var i = 0; i < rockets; i++) Launch(place, targets[i % targets.Count], i * gap);
                break;
        }
    }

    void Launch(Vector2 place, UnitBattleInterface target, float later) =>
        Soon(later, () => Throw(target, speed, _ => Hurt(rocketAttack * lastAttack, target), from: place, look: "_rocket"));
}

/// <summary>While his skill is at work he throws gifts at those around.</summary>
[Perk(4032, Divine)]
sealed class Delivery(float seconds, float reach, float atOnce) : PerkBase
{
    const float speed = 10;

    protected override void OnInit()
    {
        ProgressThread? rhythm = null;
        DuringSkill(() => rhythm = ThreadService.IntervalInBattle(rhythm, seconds, $"{this}").Subscribe(Give).Start(), () => rhythm?.Dispose(), atOnce);
    }

    void Give()
    {
        if (BattleManager.GetAllEnemyInDistance(Owner.UnitTransform.Position, reach).FindAll(static one => !BattleManager.IsDie(one)) is not { Count: > 0 } near) return;
        var lucky = Rng.Game.Pick(near);
        Throw(lucky, speed, _ => { if (!BattleManager.IsDie(lucky)) Owner.Observer.Emit(UnitEventName.Perk4032DivineActive, lucky); });
    }
}
