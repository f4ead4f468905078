namespace Lanternhold;

/// <summary>However many strike at once, their blows take only so much of somebody's health in a second: who sees it go has time to ride out. What a boss announces is not held up by it, but only counts as far as it takes more than all have just taken.</summary>
abstract class CrowdLimit
{
    /// <summary>So many times as much as his part of what all want.</summary>
    const float fair = 2;

    /// <summary>Seconds for which what was taken still counts.</summary>
    const float lately = 3;

    double seen;

    /// <summary>What may be taken at this moment, and what was taken lately.</summary>
    float left, taken;

    /// <summary>What all of the last second have wanted.</summary>
    protected float crowd { get; private set; }

    protected virtual double Now => SkillClock.Now;

    protected static bool IsKind => ModeService.ModeGamePlay.Rules.HasLuck;

    /// <summary>The part of his health that blows can take at once, and again in each second after that.</summary>
    protected abstract float Part(UnitBattleInterface whom);

    protected virtual bool Counts(TakeDamageBaseDelivery hit) => true;

    /// <summary>Who saw it coming and stays takes it in full, as far as it is more than all have just taken.</summary>
    protected virtual bool IsHeavy(TakeDamageBaseDelivery hit) => false;

    double struck = double.NegativeInfinity;

    /// <summary>After so many seconds without one this blow is the first.</summary>
    protected bool IsFirst(float calm)
    {
        var isFirst = Now > struck + calm;
        struck = Now;
        return isFirst;
    }

    protected static bool IsByBoss(TakeDamageBaseDelivery hit) => hit.GetAttacker() is { } by && U.IsBoss(by.UnitId);

    protected static bool IsAnnounced(TakeDamageBaseDelivery hit) => hit is not TakeDamageByUnitDelivery && IsByBoss(hit);

    /// <summary>They wait for what was taken in another way.</summary>
    protected void WaitFor(float part) => left -= Math.Max(0, part);

    public virtual void Soften(TakeDamageBaseDelivery hit)
    {
        if (!Counts(hit)) return;
        var (time, part, most) = (Now, Part(hit.defender), hit.defender.MaxHealth);
        var (passed, wanted) = ((float)(time - seen), Math.Min(1, hit.finalDamage / most));
        seen = time;
        left = Math.Min(part, left + part * passed);
        crowd = crowd / (1 + passed) + wanted;
        taken *= Math.Max(0, 1 - passed / lately);
        // nobody takes much more of it than he is worth by striking first
        var (more, some) = (Math.Max(0, wanted - taken), Math.Min(wanted * Math.Min(1, fair * part / crowd), Math.Max(0, left)));
        var takes = IsAnnounced(hit) ? more : IsHeavy(hit) ? Math.Max(more, some) : some;
        (left, taken, hit.finalDamage) = (left - takes, taken + takes, most * takes);
    }
}

/// <summary>For the hero by the player's clock: from three quarters of his health to a tenth a crowd needs some five seconds. A boss counts in full.</summary>
sealed class HeroLimit : CrowdLimit
{
    /// <summary>And where the game is kind, beside a boss, since he looks at other things, and before one comes, since he has to be everywhere: in the first second both at once and what comes after that, a seventh in all.</summary>
    const float usual = .11f, busy = .07f;

    protected override float Part(UnitBattleInterface hero) => IsBusy ? busy : usual;

    /// <summary>Where the game is kind also what guests throw, burst or set on fire, but not what they have learned from a boss.</summary>
    protected override bool Counts(TakeDamageBaseDelivery hit) => !IsByBoss(hit) && (hit is TakeDamageByUnitDelivery || IsKind && hit.GetAttacker() is EnemyDataContainer { IsPupil: false });

    /// <summary>What guests announce on the ground, but no keg, and nothing beside a boss.</summary>
    protected override bool IsHeavy(TakeDamageBaseDelivery hit) => hit is not TakeDamageByUnitDelivery && hit.GetAttacker()?.Is(UnitTag.BuildingDestroyer) != true && !IsBusy;

    /// <summary>From so far a boss asks something of him.</summary>
    const float beside = 10;

    static bool IsBusy => IsKind && (BattleManager.IsBeforeBoss || BattleManager.bossList.Exists(static one => Vector2.Distance(one.UnitTransform.Position, BattleManager.mainHero!.UnitTransform.Position) < beside));
}

/// <summary>For a house, whatever bursts there: what it had at the first bite lasts long enough to ride there.</summary>
/// <param name="isWeak">It needs that: a tower fights for itself, unless a star goes with it.</param>
/// <param name="waits">The hero has to do something else first, or nobody has called him: until he can come the house holds out.</param>
sealed class HouseLimit(Func<bool> isWeak, Func<bool> waits) : CrowdLimit
{
    /// <summary>For so many seconds.</summary>
    public const float Lasts = 11;

    /// <summary>Seconds without a bite after which the next one is the first.</summary>
    const float calm = 4;

    float had;

    public override void Soften(TakeDamageBaseDelivery hit)
    {
        if (!isWeak()) return;
        if (!IsByBoss(hit) && waits()) hit.finalDamage = 0; else base.Soften(hit);
    }

    protected override float Part(UnitBattleInterface house)
    {
        if (IsFirst(calm)) had = house.CurrentHealth / house.MaxHealth;
        return had / Lasts;
    }
}

/// <summary>For the keep: all of its light would last for so many seconds, and its <see cref="LastTenth"/> for some more again. For what a boss has announced the others wait.</summary>
sealed class KeepLimit : CrowdLimit
{
    /// <summary>And in the night of a boss, before he comes and beside him: whoever looks at him sees it go, and still comes in time from anywhere.</summary>
    const float lasts = 21, beforeBoss = 26, besideBoss = 54;

    /// <summary>Where it holds out for who rides a crowd's first bites are small: from that part of it to all in so many seconds, beside a boss for everybody, and in fewer. After so many without a bite it begins anew; a few who want less than that have not begun.</summary>
    const float nibbles = .3f, grows = 10, growsBesideBoss = 4, calm = 6;
    double began;

    /// <summary>What the last bite has left of it: what is gone since then somebody has drunk.</summary>
    float rest;

    protected override float Part(UnitBattleInterface keep)
    {
        float? slow = BattleManager.IsBossThere ? besideBoss : BattleManager.CheckBossContainInWave() ? beforeBoss : null;
        var (seconds, until) = (slow ?? lasts, slow != null ? growsBesideBoss : grows);
        if (IsFirst(calm) || crowd < nibbles / seconds) began = Now;
        return float.Lerp(1, Math.Clamp((float)(Now - began) / until, nibbles, 1), slow != null ? 1 : ModeService.ModeGamePlay.Rules.KeepHolds) / seconds;
    }

    public override void Soften(TakeDamageBaseDelivery hit)
    {
        var has = hit.defender.CurrentHealth / hit.defender.MaxHealth;
        WaitFor(rest - has);
        if (hit.finalDamage > 0 && hit.GetAttacker() is EnemyDataContainer { Thirst: { } thirst } guest)
        {
            // he has come for so much, and takes his time
            hit.finalDamage = Math.Min(thirst, guest.Sip) * hit.defender.MaxHealth;
            LastTenth.Soften(hit);
            guest.Thirst = thirst - hit.finalDamage / hit.defender.MaxHealth;
        }
        else
        {
            if (LastTenth.Left == null) base.Soften(hit);
            LastTenth.Soften(hit, IsAnnounced(hit));
        }
        rest = has - hit.finalDamage / hit.defender.MaxHealth;
    }
}
