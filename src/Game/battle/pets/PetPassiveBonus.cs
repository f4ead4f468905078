using System.Globalization;

namespace Lanternhold;

/// <summary>A habit of one of the pets beside the hero. By night it makes him stronger, or some of his blows harder.</summary>
sealed class PetPassiveBonus(PetData pet, PetPassiveData passive, PassiveValueRarity config) : ISource
{
    readonly Listeners own = [];

    float Value => passive.value.FirstOrDefault();

    public void Begin(HeroDataContainer hero)
    {
        SourceService.AddSource(this);
        if (config.petPassiveBonusType == PetPassiveBonusType.BonusRpgStat)
            LastingBonuses.Add(this, unit => unit == hero && LastingBonuses.IsNight, (RPGStatType)config.GetParam(ParamType.RpgStatType), new((RPGStatModType)config.GetParam(ParamType.RpgStatModType), Value));
        own.Add(UnitEventName.PreAttack, hit => { if (LastingBonuses.IsNight && Helps(hit)) hit.totalPercentDamageStatMod += Value; });
        own.Begin(hero.Observer);
    }

    bool Helps(TakeDamageBaseDelivery hit) => config.petPassiveBonusType switch
    {
        PetPassiveBonusType.IncreaseEnemyDmg => true,
        PetPassiveBonusType.IncreaseBossDmg => U.IsBoss(hit.defender.UnitId),
        PetPassiveBonusType.BonusEffect => hit.GetDamageType() == (DamageType)config.GetParam(ParamType.EffectType),
        PetPassiveBonusType.BonusActiveSkill => hit.attackType == (AttackType)config.GetParam(ParamType.AttackType),
        _ => false,
    };

    public void Remove()
    {
        SourceService.RemoveSource(this);
        LastingBonuses.Remove(this);
        own.End();
    }

    // ---- in the list of sources

    public SourceType SourceType => SourceType.PetPassiveBonus;
    public int Rarity => (int)pet.rarity;
    public string GetIconPath() => $"Graphics/IconPet/{pet.petId}";
    public string GetLocalizeName() => PetService.GetLocalizeSetName(pet.petId);
    public string GetLocalizeDes() =>
        string.Format(CultureInfo.InvariantCulture, Texts.Get("pet", $"pet_passive_{passive.passiveId}"), [.. passive.value.Select(static value => U.GetValueLocalize(value, "%", ColorUtils.Green))]);
}
