using static Lanternhold.EnumBase.Rarity;

namespace Lanternhold;

/// <summary>Sprouts that keep beside him by night. From Divine on more of them join while the skill is at work, and then they go for anybody.</summary>
[Perk(1022, Rare)]
sealed class Sprouts(int sprouts, float attack, int unit, float radius, float reach) : PerkBase
{
    const float look = .5f, everywhere = 100, beside = .8f;

    readonly List<UnitBattleInterface> seen = [];
    bool isSkill;

    protected override void OnInit()
    {
        Tell(UnitEventName.Perk1022Rare, radius);
        Nightly(() => { for (var i = 0; i < sprouts; i++) Call(); }, () =>
        {
            seen.Clear();
            SendHome();
        });
        Every(look, Look);
        DuringSkill(() =>
        {
            isSkill = true;
            var (every, seconds, gone) = Told(UnitEventName.Perk1022Divine) is var more ? (more.b, more.c, more.d) : default;
            if (every > 0) for (var at = every; at <= seconds; at += every) Join(at, gone - at);
        }, () => isSkill = false);
    }

    void Join(float at, float stays) => After(at, () =>
    {
        if (Call() is { } one) After(stays, () => { if (!BattleManager.IsDie(one)) one.HealthChangeWithOptionalEvent(-float.MaxValue); });
    });

    TroopsDataContainer? Call() => Summon(unit, Owner.UnitTransform.Position + new Vector2(Friends.Count % 2 == 0 ? -beside : beside, 0), (RPGStatType.MeleeDamage, (attack + Told(UnitEventName.Perk3022Unique).a) * lastAttack),
        (RPGStatType.MoveSpeed, Owner.GetStat(RPGStatType.MoveSpeed)), (RPGStatType.AttackSpeed, Owner.GetStat(RPGStatType.AttackSpeed)));

    /// <summary>They know only those whom he tells them of.</summary>
    void Look()
    {
        seen.Clear();
        seen.AddRange(BattleManager.GetAllEnemyInDistance(Owner.UnitTransform.Position, isSkill && Told(UnitEventName.Perk1022Divine).IsTold ? everywhere : reach));
        foreach (var one in Friends) one.Observer.Emit(UnitEventName.Perk1022Rare, seen);
    }
}
