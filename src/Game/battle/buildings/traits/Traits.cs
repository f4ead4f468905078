namespace Lanternhold;

sealed class Trait1() : HeroTrait(Trait.RoyalMastery, (RPGStatType.Health, BuildingStatTypeInCsv.HpPercent), (RPGStatType.Attack, BuildingStatTypeInCsv.AttackPercent));

/// <summary>Each morning one small house has grown.</summary>
sealed class Trait2() : HeroTrait(Trait.BuilderGuild, (RPGStatType.Health, BuildingStatTypeInCsv.HpPercent))
{
    protected override void OnStartDay()
    {
        base.OnStartDay();
        var small = BuildingService.buildingDict.Values.Where(house => house.Is(UnitTag.House) && house.Level == 1).ToList();
        if (small.Count == 0) return;
        var house = Rng.Game.Pick(small);
        house.Observer.Emit(UnitEventName.Upgrade);
        house.Observer.Emit(UnitEventName.UpdateView);
    }
}

/// <summary>Whoever hits the hero gets some of it back.</summary>
sealed class Trait3() : HeroTrait(Trait.Magic_Armor, (RPGStatType.Health, BuildingStatTypeInCsv.HpPercent))
{
    Listeners? hero;

    protected override void OnInit()
    {
        base.OnInit();
        if (BattleManager.mainHero is { } wearer) (hero = new() { { UnitEventName.WasAttacked, Reflect } }).Begin(wearer.Observer);
    }

    protected override void OnRemove()
    {
        base.OnRemove();
        hero?.End();
    }

    void Reflect(TakeDamageBaseDelivery hit)
    {
        if (hit.GetAttacker() is not { } attacker) return;
        BattleManager.TakeDamageRaw(Value(BuildingStatTypeInCsv.PercentTakeDamage) * hit.finalDamage, attacker);
        PoolService.Despawn(PoolService.Spawn("GamePlay/Effect/effect_reflect_damage", attacker.UnitTransform.Position), 2);
    }
}

sealed class Trait4() : HeroTrait(Trait.AssassinTraining, (RPGStatType.Attack, BuildingStatTypeInCsv.AttackPercent), (RPGStatType.AttackSpeed, BuildingStatTypeInCsv.AtkSpeedPercent));

/// <summary>All troops walk faster and hit harder.</summary>
sealed class Trait5() : TraitBase(Trait.Commander)
{
    protected override void OnInit()
    {
        LastingBonuses.Add(this, unit => unit is TroopsDataContainer, RPGStatType.MoveSpeed, Percent(BuildingStatTypeInCsv.MoveSpeedPercent));
        LastingBonuses.Add(this, unit => unit is TroopsDataContainer, RPGStatType.Attack, Percent(BuildingStatTypeInCsv.AttackPercent));
    }

    protected override void OnRemove() => LastingBonuses.Remove(this);
}

/// <summary>Towers and fences get cheaper every day, until they are raised.</summary>
sealed class Trait6() : TraitBase(Trait.CastleUp)
{
    static bool IsMeant(BuildingDataContainer building) => building.Is(UnitTag.Tower) || building.Is(UnitTag.Wall);

    protected override void OnStartListening(Listeners battle) => battle.Add(EventName.GamePlay.Building.BuildOrUpgradeSuccess, Reset);

    protected override void OnPick() => OnStartDay();

    protected override void OnStartDay()
    {
        foreach (var building in BuildingService.buildingDict.Values)
            if (IsMeant(building) && building.IsBuilt && !building.IsHighest)
                building.buildingData.discount++;
    }

    static void Reset(BuildingDataContainer raised) { if (IsMeant(raised)) raised.buildingData.discount = 0; }
}

/// <summary>One more silver each night.</summary>
sealed class Trait20() : TraitBase(Trait.ProsperousFarm)
{
    public const int silver = 1;

    readonly IncomeSourceContainer container = new() { value = silver, type = IncomeSourceContainer.Flat };

    protected override void OnInit()
    {
        container.source = this;
        IncomeService.AddForOne(unit, container);
    }

    protected override void OnFinishNight()
    {
        if (Building is { IsStanding: true }) EconomyInGameService.AddCoin(container.value);
    }

    protected override void OnRemove() => IncomeService.RemoveForOneStat(unit, container);
}

/// <summary>If it falls, it goes with a bang.</summary>
sealed class Trait21() : TraitBase(Trait.ExplodingFarm)
{
    const float radiusOfLevel = .2f;

    Listeners? own;

    protected override void OnInit() => (own = new() { { UnitEventName.Die, Explode } }).Begin(unit.Observer);
    protected override void OnRemove() => own?.End();

    void Explode()
    {
        if (Building is not { } building || PoolService.Spawn<TowerExplosion>("GamePlay/Explosion/explosion_explodingfarm", building.UnitTransform.Position) is not { } bang) return;
        // its pumpkins grow with it
        var damage = BuildingService.GetBaseStatWithType(BuildingService.CurrentSet, unit.uniqueId, BuildingStatTypeInCsv.SkillDamageRaw);
        bang.SetDamage(building, damage, building.Level * radiusOfLevel);
        PoolService.Despawn(bang, 2);
    }
}

/// <summary>A scarecrow draws the Gloam away.</summary>
sealed class Trait22() : TraitBase(Trait.ScareCrow)
{
    protected override void OnInit() => Ask();
    protected override void OnStartDay() => Ask();
    void Ask() => EventGamePlayManager.Emit(EventName.GamePlay.Trait.StartScareRowTrait, unit.uniqueId);
}

/// <summary>By night its sails drive on those who are near.</summary>
sealed class Trait23() : TraitBase(Trait.MagicWinds)
{
    const float radius = 4;

    RPGStatModifier wind = null!;
    BattleComponent? air;

    protected override void OnInit() => wind = Percent(BuildingStatTypeInCsv.MoveSpeedPercent);

    protected override void OnStartNight()
    {
        air = PoolService.Spawn<BattleComponent>("GamePlay/VFX/tail_wind", unit.Object.Position);
        air?.StartLogic(unit, radius: radius, OnTriggerAction: friend => { if (!friend.UnitId.IsBuilding()) BattleManager.BonusStats(friend, RPGStatType.MoveSpeed, wind); },
            OnEndTriggerAction: friend => { if (!friend.UnitId.IsBuilding()) BattleManager.RemoveStat(friend, RPGStatType.MoveSpeed, wind); });
    }

    protected override void OnFinishNight() => Calm();
    protected override void OnRemove() => Calm();

    void Calm()
    {
        if (air.Exists()) PoolService.Despawn(air);
        air = null;
    }
}
