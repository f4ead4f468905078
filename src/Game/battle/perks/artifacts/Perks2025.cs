using static Lanternhold.EnumBase.Rarity;

namespace Lanternhold;

/// <summary>A shield for him at nightfall, and for all troops too every few seconds. From Divine on one that breaks is back at once, once per round.</summary>
[Perk(2025, Rare)]
sealed class BigBlanket(float seconds, float health) : PerkBase
{
    /// <summary>All night; the moment after which a new one comes, so that it does not meet the blow that broke the last; and a night's first ones, which do not come again.</summary>
    const float lasts = 999, moment = .05f, first = 2;

    readonly HashSet<UnitBattleInterface> renewed = [];
    EffectBase shield = null!;
    UnitBattleInterface? bare;
    double renewsFrom;

    protected override void OnInit()
    {
        // it grows with the rounds
        shield = Shield(health * Owner.MaxHealth, lasts);
        Nightly(() =>
        {
            renewsFrom = Time.Now + first;
            Give(Owner);
        }, () => EffectInGameService.RemoveEffect(shield, Owner));
        Every(seconds, () =>
        {
            renewed.Clear();
            shield.SetValue(Owner.MaxHealth * (health + Told(UnitEventName.Perk2025UniqueActive).a), lasts, this);
            Give(Owner);
            foreach (var troop in BattleManager.allyList.ToArray()) Give(troop);
        });
        Hear(EventName.GamePlay.Effect.UnitRemoveShield, Renew);
    }

    void Give(UnitBattleInterface? whom) { if (!BattleManager.IsDie(whom)) Put(shield, whom); }

    /// <summary>Of several that break at one moment the last comes again.</summary>
    void Renew(UnitBattleInterface whom)
    {
        if (!LastingBonuses.IsNight || !Told(UnitEventName.Perk2025DivineActive).IsTold || whom is not (HeroDataContainer or TroopsDataContainer) || !renewed.Add(whom) || Time.Now < renewsFrom) return;
        bare = whom;
        After(moment, () => { if (LastingBonuses.IsNight) Give(bare); });
    }

    protected override void OnFinishNight()
    {
        renewed.Clear();
        foreach (var troop in BattleManager.allyList.ToArray()) EffectInGameService.RemoveEffect(shield, troop);
    }
}
