namespace Lanternhold;

/// <summary>The seven kitchen knives: they float behind their wielder, and fly by themselves, from one enemy to the next, until nobody is left in reach.</summary>
public sealed class WeaponPassive1019 : PassiveWeaponBase
{
    /// <summary>So many fly at once, whatever adds to them.</summary>
    const int Most = 12;

    /// <summary>How far a knife swings out on its way, and how far it flies on after a cut.</summary>
    const float Swing = 1.5f, Through = 1.2f;

    /// <summary>So many cuts hurt as much as a blow, and count as one.</summary>
    const int Blow = 7;

    /// <summary>Where they float: so far around his chest. He is drawn with them, and without them while they are out.</summary>
    const float Fan = .6f;
    const string Out = "+weapon-1019-out";

    readonly CurveMove curve = new();
    readonly MoveToPosition straight = new();
    readonly List<Use> listVfxs = [];
    int cuts;

    public WeaponPassive1019() => (type, damageType) = (WeaponType.Weapon19, DamageType.MeleeDamage);

    float damagePercent => aPassive;
    float countPassiveSword => (Told(UnitEventName.Perk1019Divine) is { IsTold: true } better ? better.a : bPassive) + Told(UnitEventName.Perk1019More).a;
    float speedSword => cPassive;

    int Knives => Math.Min(Most, (int)(countPassiveSword + (isInDurationActive && weapon.active is WeaponActive1019 active ? active.countSwords : 0)));
    float Speed => speedSword * unit.GetStat(RPGStatType.AttackSpeed);

    protected override void OnFinishNight() => Clear();
    protected override void OnRemove() => Clear();

    void Clear()
    {
        foreach (var knife in listVfxs) knife.End();
        listVfxs.Clear();
        Undress();
    }

    /// <summary>The drawer is empty while somebody is out.</summary>
    void Undress()
    {
        if (unit.Unit.Object.GetBelow<Animator>() is not { } body) return;
        var worn = body.wear.Replace(Out, "");
        body.wear = listVfxs.Exists(static knife => knife.Lasts) ? worn + Out : worn;
    }

    /// <summary>All that are at home leave for somebody in reach.</summary>
    protected override void Execute(UnitBattleInterface? target, SceneObject attackPoint)
    {
        listVfxs.RemoveAll(knife => !knife.Lasts);
        var near = unit.GetDetectTargetList(int.MaxValue);
        if (near.Count == 0) return;
        var chest = unit.View.Place(UnitView.Torso).Position;
        while (listVfxs.Count < Knives && PoolService.Spawn<AutoDisable>(objectPath, chest + Exact.Turn(new Vector2(Fan, 0), 180f * listVfxs.Count / Knives)) is { } knife)
        {
            listVfxs.Add(new(knife.Object));
            AttackNextEnemy(knife, listVfxs[^1], Rng.Game.Pick(near));
        }
        Undress();
    }

    void AttackNextEnemy(AutoDisable knife, Use use, UnitBattleInterface target)
    {
        var damage = damagePercent * lastAttack;
        curve.SetData(knife.Object, knife.Object.Position, target.View.Place(UnitView.Torso), Speed, () =>
        {
            if (!use.Lasts) return;
            if (!BattleManager.IsDie(target))
            {
                knife.ShowImpact(target, weapon.id);
                Hit(target, damage, AttackType.BasicAttack, isBlow: cuts++ % Blow == 0);
            }
            var on = Exact.Turn(new Vector2(Through, 0), knife.Object.Rotation);
            straight.Execute(knife.Object, knife.Object.Position + on, Speed, () => Next(knife, use, target));
        }, Swing, isSpeedDefault: true);
    }

    void Next(AutoDisable knife, Use use, UnitBattleInterface last)
    {
        if (!use.Lasts) return;
        var near = BattleManager.IsDie(unit) || listVfxs.Count(one => one.Lasts) > Knives ? [] : unit.GetDetectTargetList(int.MaxValue);
        if (near.Count > 1) near.Remove(last);
        if (near.Count > 0) AttackNextEnemy(knife, use, Rng.Game.Pick(near));
        else curve.SetData(knife.Object, knife.Object.Position, unit.View.Place(UnitView.Torso), Speed, () => { use.End(); Undress(); }, Swing, isSpeedDefault: true);
    }
}

/// <summary>For a while more knives leave the drawer, and fly farther.</summary>
public sealed class WeaponActive1019 : LastingWeaponActive
{
    public WeaponActive1019() => (type, damageType) = (WeaponType.Weapon19, DamageType.MeleeDamage);

    PerkDataDelivery Better => Told(UnitEventName.Perk1019Divine);
    public float countSwords => Better.IsTold ? Better.b : aActive;
    float upAttackRange => Better.IsTold ? Better.c : bActive;
    protected override float duration => cActive;

    protected override void OnActive()
    {
        base.OnActive();
        Give(RPGStatType.AttackRange, RPGStatModType.BaseAdd, upAttackRange);
    }
}
