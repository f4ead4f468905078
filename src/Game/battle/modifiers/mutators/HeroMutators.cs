namespace Lanternhold;

/// <summary>Where Are My Boots: each night begins without a step and without a skill.</summary>
sealed class Mutator13() : DailyChallengeBase(13)
{
    ProgressThread? search;
    Use boots;

    protected override void Hear(Listeners battle) => battle.Add(EventName.GamePlay.FinishNight, Found);

    protected override void OnStartNight()
    {
        if (BattleManager.mainHero is not { } hero) return;
        boots = Show(hero.UnitTransform.Position, hero.UnitTransform);
        BattleManager.BattleCustom.HeroCanMove = BattleManager.BattleCustom.CanSkill = false;
        search = ThreadService.TimerInBattle(search, a, "looking for boots").Subscribe(Found).Start();
    }

    void Found()
    {
        if (search == null) return;
        search.Dispose();
        search = null;
        boots.End();
        BattleManager.BattleCustom.HeroCanMove = BattleManager.BattleCustom.CanSkill = true;
    }

    protected override void OnRemove() => Found();
}

/// <summary>Sore Back: who is hurt strikes more slowly for a while, and needs longer for his skill.</summary>
sealed class Mutator17 : DailyChallengeBase
{
    readonly Listeners blows;
    double until;

    public Mutator17() : base(17) => blows = new() { { UnitEventName.TakeDamageSuccess, Ache } };

    internal override int NumbersAt(int tier) => 3;

    protected override void OnStartNight()
    {
        until = 0;
        if (BattleManager.mainHero is { } hero) blows.Begin(hero.Observer);
    }

    void Ache()
    {
        if (!BattleManager.IsNight || Time.Now < until) return;
        until = Time.Now + c;
        BattleManager.BonusStats(BattleManager.mainHero, RPGStatType.AttackSpeed, new(RPGStatModType.BasePercent, a, this), c);
        BattleManager.BonusStats(BattleManager.mainHero, RPGStatType.ReductionActiveCooldown, new(RPGStatModType.BaseAdd, b, this), c);
    }

    protected override void OnRemove() => blows.End();
}
