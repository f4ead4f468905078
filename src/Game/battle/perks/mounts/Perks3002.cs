/*
 * Every few seconds a patch is laid with Burst under the one, Owner included, who has the smallest
 * share of health left within reach. Graze heals on each pulse and signs a newcomer into grazing,
 * and Go signs out. The lasting healing bonus asks that same dictionary who qualifies, so it has
 * to change before GiveTo is called.
 */
using static Lanternhold.EnumBase.Rarity;

namespace Lanternhold;

/// <summary>Good grass grows under whoever near him needs it most. From Unique on arrows do less to those who stand in it, from Divine on all that heals them heals more.</summary>
[Perk(3002, Rare)]
sealed class GoodGrass(float seconds, float lasts, float reach, float healing, float radius) : PerkBase
{
    /// <summary>
    /// The value is null for somebody who came in while the Unique perk had not been told.
    /// </summary>
    readonly Dictionary<UnitBattleInterface, UnitAttributeBase?> grazing = [];

    protected override void OnInit()
    {
        LastingBonuses.Add(this, grazing.ContainsKey, RPGStatType.HpHealAllSource, RPGStatModType.BaseAdd, _ => Told(UnitEventName.Perk3002DivineActive).a);
        Every(seconds, () =>
        {
            Show(Owner);
            var here = Owner.UnitTransform.Position;
            var neediest = BattleManager.allyList.Append<UnitBattleInterface>(Owner).Where(one => !BattleManager.IsDie(one) && Vector2.Distance(one.UnitTransform.Position, here) <= reach).MinBy(Health);
            // By share, not by points: 50 of 200 comes before 30 of 100. Nobody alive in reach
            // gives null, and full health lays no patch.
            if (neediest != null && Health(neediest) < 1) Burst(neediest.UnitTransform.Position, radius, Graze, Go, interval: 1, seconds: lasts, look: "_effect");
        });
    }

    static float Health(UnitBattleInterface one) => one.CurrentHealth / one.MaxHealth;

    void Graze(UnitBattleInterface one)
    {
        if (!grazing.ContainsKey(one))
        {
            var cover = Told(UnitEventName.Perk3002UniqueActive).IsTold ? AttributeUnitFactory.Get(UnitAttributeType.Vanguard) : null;
            cover?.Init(one.Unit);
            grazing.Add(one, cover);
            LastingBonuses.GiveTo(one);
        }
        one.HealthChange(healing * one.MaxHealth, isShowVfx: true);
    }

    void Go(UnitBattleInterface one)
    {
        // Whoever is not signed in has nothing to give back.
        if (!grazing.Remove(one, out var cover)) return;
        cover?.Remove();
        LastingBonuses.GiveTo(one);
    }
}
