namespace Lanternhold;

/// <summary>The abbey's keep shields everybody who defends the hold, each night anew.</summary>
public sealed class BuildingSet3CastleView : BuildingSetBaseView
{
    readonly EffectBase shield = EffectFactory.Get(EnumBase.EffectID.Shield)!;
    bool isGiven;

    float castleShieldBaseAttackPercent => config[0];

    protected override void OnStartLogic() { }
    protected override void OnStopLogic() => LastingBonuses.Remove(this);

    public override void OnStartNight()
    {
        shield.SetValue(Building.GetStat(RPGStatType.RangeDamage) * castleShieldBaseAttackPercent, 0, Building);
        if (isGiven) return;
        isGiven = true;
        LastingBonuses.Add(this, static unit => unit is BuildingDataContainer { IsBuilt: true } or BuildingWallRenderInBattle or HeroDataContainer or TroopsDataContainer, shield);
    }
}

/// <summary>A fence that fell stands up again after a while, if the night is long enough.</summary>
public sealed class BuildingSet3WallView : BuildingSetBaseView
{
    ProgressThread? reviveThread;

    float reviveInterval => config[0];

    protected override void OnStartLogic() { }
    protected override void OnStopLogic() => reviveThread?.Dispose();
    public override void OnFinishNight() => reviveThread?.Dispose();

    /// <summary>The main piece raises all.</summary>
    public override void OnDie()
    {
        if (!Building.isDependency) reviveThread = ThreadService.TimerInBattle(reviveThread, reviveInterval, nameof(BuildingSet3WallView)).Subscribe(() => Get<BuildingWallView>()!.Revive()).AddTo(this).Start();
    }
}

/// <summary>The mill hums, and the hero and all troops feel better.</summary>
public sealed class BuildingSet3WindmilView : BuildingSetBaseView
{
    ProgressThread? healThread;
    float healPercentValue;

    float healingBasePercent => config[0];
    float healInterval => config[1];
    float healingBonusPercentPerLevel => config[2];

    protected override void OnStartLogic() { }
    protected override void OnStopLogic() => healThread?.Dispose();
    public override void OnFinishNight() => healThread?.Dispose();
    public override void OnDie() => healThread?.Dispose();

    public override void OnStartNight()
    {
        healPercentValue = healingBasePercent + healingBonusPercentPerLevel * Building.Level;
        healThread = ThreadService.IntervalInBattle(healThread, healInterval, nameof(BuildingSet3WindmilView)).Subscribe(HealAll).AddTo(this).Start();
    }

    void HealAll()
    {
        Heal(BattleManager.mainHero);
        foreach (var troop in BattleManager.allyList.ToArray()) Heal(troop);
    }

    void Heal(UnitBattleInterface? unit)
    {
        if (unit == null || BattleManager.IsDie(unit) || unit.CurrentHealth >= unit.MaxHealth) return;
        unit.HealthChange(healPercentValue * unit.MaxHealth);
        PoolService.Spawn<AutoDisable>("GamePlay/BuildingSet/building_set_3_heal_effect", unit.UnitTransform.Position);
    }
}

/// <summary>A tower of the abbey shoots as others do, keeps guards beside it, and makes all paladins stronger, even after its fall.</summary>
public sealed class BuildingSet3TowerView : BuildingSetBaseView
{
    static readonly Vector2[] places = [new(.95f, -.2f), new(-.95f, -.2f), new(.95f, -.9f)];
    FallenTroops? fallen;
    bool isCounted, isNight;

    /// <summary>Shows how soon the next guard comes.</summary>
    [Field] public HealthBar? view;

    float AtkPercentBuffPerHolyStatue => config[0];
    float HpPercentBuffPerHolyStatue => config[1];

    protected override void OnStartLogic()
    {
        fallen = new(this, view, () =>
        {
            SoundManager.PlaySoundGamePlay("guard_steps_down");
            Send(0);
        });
        fallen.End();
    }

    protected override void OnStopLogic()
    {
        fallen?.End();
        LastingBonuses.Remove(this);
    }

    public override void OnStartDay() => Fill();
    public override void OnBuild() { if (!isNight) Fill(); }
    public override void OnDie() => fallen!.End();

    public override void OnStartNight()
    {
        isNight = true;
        fallen!.Begin(Building);
        if (isCounted) return;
        isCounted = true;
        LastingBonuses.Add(this, Paladins.IsTroopPaladin, RPGStatType.Attack, new(RPGStatModType.BasePercent, AtkPercentBuffPerHolyStatue));
        LastingBonuses.Add(this, Paladins.IsTroopPaladin, RPGStatType.Health, new(RPGStatModType.BasePercent, HpPercentBuffPerHolyStatue));
    }

    public override void OnFinishNight()
    {
        isNight = false;
        fallen!.End();
    }

    void Fill()
    {
        for (var guards = BattleManager.allyList.Count(troop => troop.BuildingSpawnUniqueId == Building.UniqueId); guards < Building.SquadSize; guards++) Send(guards);
    }

    void Send(int place) => Building.SendTroop(Object.ToWorld(places[place % places.Length]));
}

/// <summary>While monks hum, all paladins glow, and from time to time light bursts from them. However many lofts there are, they hum together.</summary>
public sealed class BuildingSet3RangeTroopView : BuildingSetBaseView
{
    const string path = "GamePlay/BuildingSet/building_set_3_";

    /// <summary>Seconds until a glow comes or goes at the latest.</summary>
    const float intervalAura = .5f;

    readonly Dictionary<UnitBattleInterface, Use> auras = [];
    ProgressThread? threadLogicPaladinAura, threadUpdateAura;

    float buffPaladinInterval => config[0];
    float prayerAttackMultipler => config[1];
    float paladinAuraExplodeRadius => config[2];

    protected override void OnStartLogic() { }
    protected override void OnStopLogic() => Stop();
    public override void OnFinishNight() => Stop();
    public override void OnDie() => Stop();

    public override void OnStartNight()
    {
        threadLogicPaladinAura = ThreadService.IntervalInBattle(threadLogicPaladinAura, buffPaladinInterval, nameof(BuildingSet3RangeTroopView)).Subscribe(Hum).AddTo(this).Start();
        threadUpdateAura = ThreadService.IntervalInBattle(threadUpdateAura, intervalAura, "paladins glow").Subscribe(Glow).AddTo(this).Start();
    }

    void Stop()
    {
        threadLogicPaladinAura?.Dispose();
        threadUpdateAura?.Dispose();
        foreach (var aura in auras.Values) aura.End();
        auras.Clear();
    }

    /// <summary>Those who hum. The first loft that stands leads the choir; for the others there is nobody.</summary>
    List<TroopsDataContainer> Monks => BuildingService.GetStanding(Building.UnitId).FirstOrDefault() == Building ? BattleManager.allyList.FindAll(Paladins.IsTroopPrayer) : [];

    void Glow()
    {
        var listeners = Monks.Count > 0 ? BattleManager.allyList.FindAll(Paladins.IsTroopPaladin) : [];
        foreach (var (paladin, aura) in auras)
        {
            if (listeners.Contains(paladin)) continue;
            aura.End();
            auras.Remove(paladin);
        }
        foreach (var paladin in listeners)
            if (!auras.ContainsKey(paladin)) auras[paladin] = new(PoolService.Spawn(path + "paladin_aura", paladin.UnitTransform.Position, parent: paladin.UnitTransform));
    }

    void Hum()
    {
        var monks = Monks;
        if (monks.Count == 0) return;
        SoundManager.PlaySoundGamePlay("abbey_hum");
        foreach (var monk in monks) monk.Observer.Emit(UnitEventName.Set3PrayerAnim);
        var damage = monks.Sum(monk => monk.GetStat(RPGStatType.AttackRange)) * prayerAttackMultipler;
        foreach (var paladin in BattleManager.allyList.FindAll(Paladins.IsTroopPaladin))
            PoolService.Spawn<BattleComponent>(path + "paladin_aura_exploder", paladin.UnitTransform.Position)
                .StartLogic(paladin.Unit, radius: paladinAuraExplodeRadius, OnTriggerAction: enemy => BattleManager.TakeDamageRaw(damage, enemy));
    }
}

static class Paladins
{
    const int PaladinTroopId = 21015, PaladinSummonId = 21023, PrayerId = 22010;

    public static bool IsTroopPaladin(UnitBattleInterface troop) => troop.UnitId is PaladinTroopId or PaladinSummonId;
    public static bool IsTroopPrayer(UnitBattleInterface troop) => troop.UnitId == PrayerId;
}
