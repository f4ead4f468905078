namespace Lanternhold;

public sealed class BossGuildAbilityFactory : FactoryGeneric<BossGuildAbilityType, BossGuildAbilityBase>;

/// <summary>A skill or a habit of a boss that a circle fights. Its numbers stand in "boss_guild_behaviour_config".</summary>
public abstract class BossGuildAbilityBase : DataWithOption<BossGuildAbilityType>, ISource
{
    protected BossGuildAbility boss = null!;
    protected BossGuildAbilityConfig config = new();

    protected BossGuildAbilityBase(BossGuildAbilityType type) => this.type = type;

    protected UnitBattleInterface unit => boss.unit;

    /// <summary>The boss has it from now on.</summary>
    public void SetData(BossGuildAbility boss, BossGuildAbilityConfig config)
    {
        (this.boss, this.config) = (boss, config);
        OnInit();
    }

    /// <summary>0 for one that its record does not say; the first of several.</summary>
    protected float GetParamValue(BossGuildAbilityParam param) => Array.Find(config.abilityStatConfigs, stat => stat.statParam == param)?.statValue ?? 0;

    protected virtual void OnInit() { }

    /// <summary>The boss has it no more.</summary>
    public virtual void Remove() { }

    // ---- as the source of its effects

    public SourceType SourceType => SourceType.AbilityBossGuild;
    public int Rarity => 0;
    public string GetIconPath() => type.ToString();
    public virtual string GetLocalizeName() => Texts.Get("boss_fight", $"{unit.UnitId}_{(int)type}");

    /// <summary>What helps against it.</summary>
    public virtual string GetLocalizeDes() => Texts.Get("boss_fight", $"{unit.UnitId}_{(int)type}_des");
}
