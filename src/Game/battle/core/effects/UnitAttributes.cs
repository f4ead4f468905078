namespace Lanternhold;

public sealed class AttributeUnitFactory : FactoryGeneric<UnitAttributeType, UnitAttributeBase>;

/// <summary>A trait of a kind of unit, which changes the hits that it gives or takes. Raw damage passes all of them by.</summary>
public abstract class UnitAttributeBase : DataWithOption<UnitAttributeType>, ISource
{
    protected Unit unit = null!;
    Listeners? heard;

    protected UnitAttributeBase(UnitAttributeType type) => this.type = type;

    /// <summary>To be called when the unit is made.</summary>
    public void Init(Unit unit)
    {
        this.unit = unit;
        if (heard == null) Hear(heard = []);
        heard.Begin(unit.Observer);
    }

    /// <summary>To be called when the unit ends.</summary>
    public void Remove() => heard?.End();

    /// <summary>What it hears of its unit.</summary>
    protected virtual void Hear(Listeners own)
    {
        own.Add(UnitEventName.PreAttack, ExecutePreAttack);
        own.Add(UnitEventName.PreTakeDamage, ExecutePreTakeDamage);
    }

    void ExecutePreAttack(TakeDamageBaseDelivery hit) { if (hit is not TakeDamageRawDelivery) PreAttack(hit); }
    void ExecutePreTakeDamage(TakeDamageBaseDelivery hit) { if (hit is not TakeDamageRawDelivery) PreTakeDamage(hit); }

    /// <summary>The unit is about to hit, to be hit. What is changed on the hit adds up with what others change.</summary>
    protected virtual void PreAttack(TakeDamageBaseDelivery hit) { }
    protected virtual void PreTakeDamage(TakeDamageBaseDelivery hit) { }

    /// <summary>What kind of blow it is: a weapon's says so, else it is the attacker's own.</summary>
    protected static DamageType KindOf(TakeDamageBaseDelivery hit) => hit is TakeDamageByWeaponDelivery weapon ? weapon.damageType : hit.GetAttacker()?.DamageType ?? DamageType.MeleeDamage;

    public string GetIconPath() => $"attribute_{(int)type}";
    public string GetLocalizeName() => Texts.Get("attribute", $"attribute_{(int)type}");
    public string GetLocalizeDes() => Texts.Get("attribute", $"attribute_{(int)type}_des");
    public SourceType SourceType => SourceType.Attribute;
    public int Rarity => 0;
}

/// <summary>The attributes of one unit.</summary>
public sealed class AttributeList
{
    public readonly List<UnitAttributeBase> attributeList = [];

    public void Init(Unit unit, IReadOnlyList<UnitAttributeType> types)
    {
        Remove();
        foreach (var type in types)
        {
            if (type == UnitAttributeType.Normal || AttributeUnitFactory.Get(type) is not { } attribute) continue;
            attributeList.Add(attribute);
            attribute.Init(unit);
        }
    }

    public void Remove()
    {
        foreach (var attribute in attributeList) attribute.Remove();
        attributeList.Clear();
    }
}

/// <summary>Marks that others ask for; they change nothing by themselves.</summary>
public abstract class MarkAttribute(UnitAttributeType type) : UnitAttributeBase(type)
{
    protected override void Hear(Listeners own) { }
}

public sealed class Normal() : MarkAttribute(UnitAttributeType.Normal);
public sealed class FlyAttribute() : MarkAttribute(UnitAttributeType.Fly);
public sealed class RushAttribute() : MarkAttribute(UnitAttributeType.Rush);

/// <summary>Arrows and spells hurt it less.</summary>
public sealed class VanguardAttribute() : UnitAttributeBase(UnitAttributeType.Vanguard)
{
    protected override void PreTakeDamage(TakeDamageBaseDelivery hit)
    {
        if (KindOf(hit) != DamageType.MeleeDamage) hit.totalPercentDamageStatMod -= .4f;
    }
}

/// <summary>Comes for the hero: faster once it sees him, and twice as hard.</summary>
public sealed class SlayerAttribute : UnitAttributeBase
{
    readonly RPGStatModifier modifier;

    public SlayerAttribute() : base(UnitAttributeType.Slayer) => modifier = new(RPGStatModType.BasePercent, .5f, this);

    protected override void Hear(Listeners own)
    {
        base.Hear(own);
        own.Add(UnitEventName.DetectHero, Hurry);
        own.Add(UnitEventName.Die, Calm);
        own.Add(UnitEventName.DetectOtherNotHero, Calm);
    }

    // both come with every look around
    bool hurries;

    void Hurry()
    {
        if (!hurries) BattleManager.BonusStats(unit.uniqueId, RPGStatType.MoveSpeed, modifier);
        hurries = true;
    }

    void Calm()
    {
        if (hurries) BattleManager.RemoveStat(unit.uniqueId, RPGStatType.MoveSpeed, modifier);
        hurries = false;
    }

    protected override void PreAttack(TakeDamageBaseDelivery hit)
    {
        if (hit.defender == BattleManager.mainHero) hit.totalPercentDamageStatMod += 1;
    }
}

/// <summary>Catches those who rush: they are slower for 2 seconds, and it hits them harder.</summary>
public sealed class FastAttribute : UnitAttributeBase
{
    readonly RPGStatModifier slowRpgMod;

    public FastAttribute() : base(UnitAttributeType.Fast) => slowRpgMod = new(RPGStatModType.BasePercent, -.4f, this);

    protected override void PreAttack(TakeDamageBaseDelivery hit)
    {
        if (Array.IndexOf(hit.defender.UnitAttributeType, UnitAttributeType.Rush) < 0) return;
        BattleManager.BonusStats(hit.defender.UniqueId, RPGStatType.MoveSpeed, slowRpgMod, 2);
        hit.totalPercentDamageStatMod += .4f;
    }
}

/// <summary>Made against walls, and against what the castle and archers throw at it.</summary>
public sealed class VehicleAttribute() : UnitAttributeBase(UnitAttributeType.Vehicle)
{
    protected override void PreAttack(TakeDamageBaseDelivery hit)
    {
        if (U.IsUnitType(hit.defender.UnitId, EnumBase.UnitType.Build)) hit.totalPercentDamageStatMod += .5f;
    }

    protected override void PreTakeDamage(TakeDamageBaseDelivery hit)
    {
        if (hit.GetAttacker() is { } attacker && (attacker == BattleManager.mainBuilding || attacker.DamageType == DamageType.RangedDamage)) hit.totalPercentDamageStatMod -= .2f;
    }
}
