using static Lanternhold.EnumBase.Rarity;

namespace Lanternhold;

/// <summary>A shield for him at nightfall, and for all troops too every few seconds. From Divine on one that breaks is back at once, once per round.</summary>
[Perk(2025, Rare)]
sealed class BigBlanket(float seconds, float health) : PerkBase
{
    /// <summary>All night; and the moment after which a new one comes, so that it does not meet the blow that broke the last.</summary>
    const float lasts = 999, moment = .05f;

    readonly HashSet<UnitBattleInterface> renewed = [];
    EffectBase shield = null!;

    protected override void OnInit()
    {
        shield = Shield(0, lasts);
        Nightly(() => Give(Owner), () => EffectInGameService.RemoveEffect(shield, Owner));
        Every(seconds, () =>
        {
            renewed.Clear();
            Give(Owner);
            foreach (var troop in BattleManager.allyList.ToArray()) Give(troop);
        });
    }

    void Give(UnitBattleInterface whom)
    {
        if (BattleManager.IsDie(whom)) return;
        shield.SetData(RPGStatType.None, RPGStatModType.BaseAdd, Owner.MaxHealth * (health + Told(UnitEventName.Perk2025UniqueActive).a), lasts, this);
        EffectInGameService.AddEffect(shield, whom, () => { if (Told(UnitEventName.Perk2025DivineActive).IsTold && renewed.Add(whom)) After(moment, () => Give(whom)); });
    }

    protected override void OnFinishNight()
    {
        renewed.Clear();
        foreach (var troop in BattleManager.allyList.ToArray()) EffectInGameService.RemoveEffect(shield, troop);
    }
}
