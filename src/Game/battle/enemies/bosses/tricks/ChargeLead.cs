namespace Lanternhold;

// He turns with the hero, who leads him: until his lane lies still.
partial class ChargeTrick
{
    /// <summary>What shines at what he would hit.</summary>
    EffectView? stars;

    readonly Visit visit = new();

    /// <summary>Where he would run to, if nothing stopped him.</summary>
    Vector2 end;

    /// <summary>So many seconds more he looks at a hero who is on his way into the gold; for so many he still turns with who has just read that he would hit a house, and with who has read where to lead him; so soon he has seen enough of who is there; and no house is named that he looks at for less.</summary>
    const float patient = 4, saves = 1.5f, leads = 1.2f, knows = .5f, passes = .4f;

    async Task Lead(BossMark lane, float looks, float leaves)
    {
        (double until, double latest, double isRead, double aims, bool hasMoved, BossMark? was, Func<bool> onHisWay) = (0, 0, 0, 0, false, null, static () => false);
        if (IsBull && IsFirst) lane.Appears = SkillClock.Now + oneByOne;
        Look();
        for (; Goes; await Wait.Frames(1, SceneLoadAsync.WhileScene))
        {
            lane.Linger(1);
            var isChoice = gold != null && heap is { IsOver: false };
            var (from, there, isComing) = (Object.Position, visit.Counts(Taken, isChoice), onHisWay());
            // one sees that it is about to lie still: it follows nobody who leaves it now, but who would lead it away from a house
            if (there == null && !isComing && !visit.IsOn && aimedAt == null && SkillClock.Now > until - knows) there = was is { IsOver: false } ? was : null;
            else end = End(from, there?.Place ?? HeroPlace);
            var (at, house) = InTheWay(from, end);
            // what lies behind that is in no danger
            lane.TurnTo(at ?? end);
            if (at == null || lane.IsHidden) Forget(ref stars);
            else (stars ??= PoolService.Spawn<EffectView>($"{template}bump", at.Value))?.Object.Position = at.Value;
            if (IsBull)
            {
                if (house != aimedAt) aims = Math.Max(SkillClock.Now + passes, isRead);
                if (house != null && house != aimedAt) until = Math.Max(until, aims + saves);
                aimedAt = house;
                // one after the other: the next house waits until the last order was read, and who has led him away from one reads that no longer
                var order = house == null || lane.IsHidden || SkillClock.Now < aims ? (isChoice && isBright ? ("or_light", Gain(forLight)) : ("twist_gold", "")) : house == BattleManager.mainBuilding ? (atKeep, "") : (atHouse, NameOf(house));
                if (order != (task, about)) ((task, about), isRead) = (order, SkillClock.Now + Reads);
                Want(task, about);
            }
            // whoever rides into the gold is not stopped before it, whichever it is
            if (isComing) (until, latest) = (Math.Max(until, SkillClock.Now + knows), Math.Max(latest, SkillClock.Now + knows));
            else if (visit.IsOn && there == null) until = Math.Max(until, SkillClock.Now + knows);
            if (there != null) until = Math.Min(until, SkillClock.Now + (isChoice ? 0 : knows));
            if (there != null && there != was) RunOut((float)(until - SkillClock.Now));
            was = there;
            if (SkillClock.Now < Math.Min(until, latest)) continue;
            // whoever was led here stands well, and is led nowhere else
            if (hasMoved || there != null || CanStepOut(from, HeroPlace) || Elsewhere.Cast<Vector2?>().FirstOrDefault() is not { } side) break;
            hasMoved = true;
            await LeapTo(side);
            Stay();
            lane.MoveTo(Object.Position);
            looks = Math.Max(leads, IsBull ? LayGold() : 0);
            Look();
        }
        Forget(ref stars);
        if (IsBull && Goes) Settle(was ?? Taken);

        void Stay() => Prepare(leaves + 2 * patient + longest / Pace);

        void Look()
        {
            (onHisWay, until, latest) = (OnHisWay(knows, gold, heap), SkillClock.Now + looks, SkillClock.Now + looks + patient);
            RunOut(looks);
        }
    }

    /// <summary>One sees on the ground when his lane will lie still.</summary>
    void RunOut(float seconds)
    {
        foreach (var mark in (ReadOnlySpan<BossMark?>)[gold, heap]) mark?.Get<RunsOut>()?.Begin(seconds, 0);
    }
}
