namespace Lanternhold;

// Troops that a perk of the hero's items brings. The perk tells them again and again whom it sees around him, and they care for nobody else.

/// <summary>Goes for the first of those whom the perk sees, else after the hero.</summary>
public abstract class PerkDetectTarget(Event<List<UnitBattleInterface>> feed) : TroopDetectTarget
{
    readonly PerkFeed seen = new(feed);

    public override bool KeepsToHero => true;
    public override void OnInit() => seen.Begin(unit);
    public override void OnRemoveUnit() => seen.End();

    public override UnitBattleInterface? GetTarget()
    {
        foreach (var enemy in seen.Units) if (!BattleManager.IsDie(enemy)) return enemy;
        return BattleManager.IsDie(BattleManager.mainHero) ? null : BattleManager.mainHero;
    }
}

/// <summary>Strikes whoever is near, but only while the perk sees somebody.</summary>
public abstract class PerkToAttackTarget(Event<List<UnitBattleInterface>> feed) : TroopDetectToAttack
{
    readonly PerkFeed seen = new(feed);

    public override void OnInit()
    {
        seen.Begin(unit);
        base.OnInit();
    }

    public override void RemoveUnit()
    {
        seen.End();
        base.RemoveUnit();
    }

    public override UnitBattleInterface? GetTarget() => seen.Units.Count > 0 ? base.GetTarget() : null;
}

/// <summary>What a perk says of the enemies around the hero: the same list each time.</summary>
sealed class PerkFeed(Event<List<UnitBattleInterface>> feed)
{
    static readonly List<UnitBattleInterface> nobody = [];

    Listeners? heard;

    public List<UnitBattleInterface> Units { get; private set; } = nobody;

    public void Begin(UnitBattleInterface unit)
    {
        Units = nobody;
        heard = new() { { feed, all => Units = all } };
        heard.Begin(unit.Observer);
    }

    public void End()
    {
        heard?.End();
        Units = nobody;
    }
}

public sealed class TroopSpiderDetectTarget() : PerkDetectTarget(UnitEventName.Perk4006RareActive);
public sealed class TroopSpiderToAttackTarget() : PerkToAttackTarget(UnitEventName.Perk4006RareActive);
public sealed class Troop21024DetectTarget() : PerkDetectTarget(UnitEventName.Perk1022Rare);
public sealed class Troop21024ToAttackTarget() : PerkToAttackTarget(UnitEventName.Perk1022Rare);

/// <summary>Nobody can hurt it, and nobody minds its blows.</summary>
public class TroopSpiderAbility : TroopMeleeAbility
{
    Listeners? heard;

    public override void OnInit()
    {
        base.OnInit();
        (heard ??= Hear()).Begin(unit.Observer);
    }

    public override void RemoveUnit()
    {
        base.RemoveUnit();
        heard?.End();
    }

    protected virtual Listeners Hear() => new() { { UnitEventName.PreAttack, ListenPreAttack }, { UnitEventName.PreTakeDamage, ListenPreTakeDamage } };

    void ListenPreAttack(TakeDamageBaseDelivery hit) { hit.isBlockTaunt = true; }
    void ListenPreTakeDamage(TakeDamageBaseDelivery hit) { hit.isIgnoreAttack = true; }
}

/// <summary>Three heads that spit in turn at whoever is nearest in the perk's reach.</summary>
public sealed class Troop21024Ability : TroopSpiderAbility
{
    static readonly string[] heads = ["headF", "headM", "headB"];
    static readonly Sight sight = new(GameConstant.Faction.Gloam, 1);
    static readonly List<UnitBattleInterface> seen = [];

    /// <summary>Seconds after which it looks for somebody by itself.</summary>
    const float Interval = 3;

    ProgressThread? progressThread;
    int count;

    public override void OnInit()
    {
        base.OnInit();
        count = 0;
        progressThread = ThreadService.IntervalInBattle(progressThread, Interval, "three heads").Subscribe(Look).AddTo(this).Start();
    }

    public override void RemoveUnit()
    {
        base.RemoveUnit();
        progressThread?.Dispose();
    }

    protected override Listeners Hear()
    {
        var heard = base.Hear();
        heard.Add(UnitEventName.EndAttack, () => count = (count + 1) % heads.Length);
        return heard;
    }

    UnitBattleInterface? Nearest()
    {
        var reach = BattleManager.mainHero?.Observer.GetPerkDataDeliveryData(UnitEventName.Perk1022Rare).a ?? 0;
        sight.Look(Object.Position, reach, [], seen);
        return reach > 0 && seen.Count > 0 && !BattleManager.IsDie(seen[0]) ? seen[0] : null;
    }

    void Look() { if (Nearest() is { } enemy) unit.Observer.Attack(enemy); }

    protected override void OnAttack()
    {
        if (passivePoint != null && Get<Animator>() is { } figure) passivePoint.Position = figure.Point(heads[count]);
        Shoot(Nearest());
    }
}
