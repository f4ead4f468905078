namespace Lanternhold;

/// <summary>What the blow and the skill of a weapon share: its numbers, its skill object, and a line in the lists of sources.</summary>
public abstract class WeaponSkill : DataWithOption<WeaponType>, ISource, IUnitBattleInterfaceSource
{
    protected WeaponBase weapon { get; private set; } = null!;
    protected UnitBattleInterface unit => weapon.unit;
    protected DamageType damageType { get; init; }

    /// <summary>Its pooled skill object.</summary>
    protected string objectPath { get; private set; } = "";

    /// <summary>Damages are parts of this.</summary>
    protected float lastAttack => unit.GetStat(RPGStatType.Attack);

    public abstract string GetLocalizeDes();
    public string GetIconPath() => ItemService.GetIconResourcePath((int)type);
    public string GetLocalizeName() => ItemService.GetNameLocalize((int)type);
    public SourceType SourceType => SourceType.Item;
    public int Rarity => (int)weapon.rarity;
    public UnitBattleInterface GetUnitSource() => unit;

    protected void Init(WeaponBase weapon, string part)
    {
        this.weapon = weapon;
        objectPath = $"GamePlay/Item/Item4{weapon.id}/4{weapon.id}_{part}";
        if (weapon.isReal) SourceService.AddSource(this);
    }

    protected void End() { if (weapon.isReal) SourceService.RemoveSource(this); }

    protected static void PlayOne(string[]? sounds) { if (sounds is { Length: > 0 }) SoundManager.PlaySoundWeapon(Rng.Game.Pick(sounds)); }
    protected SoundItemConfig? Sounds => SoundManager.soundItemCollection?.GetSoundItemConfig(weapon.id);

    /// <summary>What a perk has told: all 0 as long as none has.</summary>
    protected PerkDataDelivery Told(Event<PerkDataDelivery> perk) => unit.Observer.GetPerkDataDeliveryData(perk);

    // ---- hits

    protected virtual void Hit(UnitBattleInterface target, float damage, AttackType kind, bool isBlow = true) =>
        BattleManager.TakeDamageByWeapon(unit, target, weapon.id, damage, damageType, 1, kind, isBlow);

    /// <summary>A shot in an arc that hits when it lands, if its target is still there.</summary>
    protected void Shoot(BezierAttack attack, UnitBattleInterface target, SceneObject from, float damage, AttackType kind)
    {
        if (PoolService.Spawn<AutoDisable>(objectPath, from.Position) is { } shot)
            attack.Run(target, shot.Object, 13, () => { Hit(target, damage, kind); Land(shot, target); }, () => Land(shot));
    }

    /// <summary>Something that flies straight at somebody, of either side, and does something to him when it is there.</summary>
    protected void Throw(MoveToUnit flight, UnitBattleInterface target, SceneObject from, float speed, Action reach, string? path = null)
    {
        if (PoolService.Spawn<AutoDisable>(path ?? objectPath, from.Position) is { } shot)
            flight.Execute(shot.Object, target.UnitTransform, target, speed, () => { reach(); Land(shot, target); }, () => Land(shot));
    }

    /// <summary>A hit is heard, and makes its victim flinch.</summary>
    void Land(AutoDisable shot, UnitBattleInterface? victim = null)
    {
        shot.ShowImpact(shot.Object.Position, victim == null ? 0 : weapon.id, victim);
        PoolService.Despawn(shot);
    }
}
