namespace Lanternhold;

/// <summary>
/// The ground bursts wherever the hero has just been, again and again: he has to keep on walking, and not back. The second time it closes around him, and his skill blows it out.
/// If enough of the boss's own people are near they watch: who rides past them with the fire behind him, or blows it out beside them, gives it to them as well. Else he can have it himself.
/// </summary>
public sealed partial class TrailTrick : BossTrick
{
    [Field] public float radius = 1.3f, warning = 2.2f, gap = .55f;

    /// <summary>So many in the first act, and so many more in each other.</summary>
    [Field] public int number = 6, more = 2;

    /// <summary>So wide tonight.</summary>
    float Burns => radius * Mood.Fire;

    const string embers = "GamePlay/VFX/VFX_ability/boss_embers";

    /// <summary>Seconds for which that fire still burns which has found the hero.</summary>
    const float smoulders = 1.2f;

    /// <summary>Who rides back into a fire that he has left sees it for so many seconds before it bursts.</summary>
    const float shows = .9f;

    /// <summary>At last he has to finish the ring.</summary>
    protected override string Costs => isHooped ? "burnt" : Get<BossActs>() is { IsLast: true } ? "burnt_on" : "burnt_walk";

    /// <summary>There is a choice from the first time on, if enough of his people are there; at last he is alone with the hero.</summary>
    protected override bool HasOnlookers => Get<BossActs>() is { IsLast: false } && (IsHungry || Onlookers.AreThere(HeroPlace));

    /// <summary>What burns, or soon will; and until when nothing more is laid.</summary>
    readonly List<BossMark> laid = [];
    double rests;

    protected override Task<bool> Play(int level)
    {
        if (IsHungry) return Dinner();
        if (Get<BossActs>() is { IsAgain: true } && HasSkill) return Hoop();
        Prepare(gap * number + warning);
        feet = Gather() == null && Get<BossActs>() != null ? LayFeet() : null;
        if (Get<BossActs>() != null && !hasSpat) Throw(HeroPlace, static () => { });
        hasSpat = true;
        return Burn(number + more * (level - 1), gap, static () => false);
    }

    /// <summary>The first of a fight is seen to fly from him to the hero: who is burnt knows by whom.</summary>
    bool hasSpat;

    /// <summary>Where too few of his people watch he can have it himself: who rides past his feet leaves the fire there. They lie so far from where it begins that both can be read, and so far from any house that he can ride past.</summary>
    BossMark? feet;
    const float apart = 3, room = 1;

    BossMark? LayFeet()
    {
        static bool IsGood(Vector2 place) => !HasReached(place, apart) && PlacesTrick.IsRoomy(place, room);
        var place = PlacesTrick.At(Object.Position, WeakSide.Wide, IsGood);
        if (!IsGood(place)) return null;
        var mark = BossMark.LayGoal(place, WeakSide.Wide, BossGuests.ever, "GamePlay/VFX/VFX_ability/boss_own_fire");
        mark?.Object.GetBelow<PictureView>()?.Picture = OwnFace;
        return mark;
    }

    protected override void OnStruck(BossMark mark)
    {
        // who stands there himself has led nobody into it, nor has whom the player has led nowhere
        if (!IsAtFeet(mark.Place) || IsIn(mark) || HasStood) return;
        Tick(feet!.Place);
        feet.End();
        Backfire();
    }

    /// <summary>What burns there burns him.</summary>
    bool IsAtFeet(Vector2 place) => feet is { IsOver: false } && Vector2.Distance(place, feet.Place) < Burns + WeakSide.Wide;

    /// <param name="ends">Nothing burns any more.</param>
    async Task<bool> Burn(int count, float gap, Func<bool> ends)
    {
        var (left, isFound, next) = (new HashSet<BossMark>(), false, Math.Max(SkillClock.Now, breathes));
        laid.Clear();
        while (Goes && !isFound && !ends() && (count > 0 || laid.Count > 0))
        {
            // gold counts as long as it lies there
            if (count == 0 && IsAtFeet(HeroPlace) && !laid.Exists(mark => IsAtFeet(mark.Place))) count = 1;
            if (count > 0 && SkillClock.Now >= Math.Max(next, rests) && !IsCalled)
            {
                (count, next) = (count - 1, next + gap);
                if (BossMark.Lay(HeroPlace, Burns, Warned(warning), isFire: true) is { } mark) laid.Add(mark);
            }
            foreach (var mark in laid)
                if (!IsIn(mark)) left.Add(mark);
                else if (left.Remove(mark)) mark.Linger(shows);
            if (laid.Find(static mark => SkillClock.Now >= mark.Bursts) is { } full)
            {
                laid.Remove(full);
                var place = full.Place;
                isFound = await Strike(full);
                // the hero sees what it was
                if (isFound) PoolService.Despawn(PoolService.Spawn(embers, place), smoulders);
            }
            await Wait.Frames(1, SceneLoadAsync.WhileScene);
        }
        // one is enough
        foreach (var mark in laid) mark.End();
        return isFound;
    }

    /// <summary>Where the hero was sent nothing burns below him, nor for a moment.</summary>
    void Douse()
    {
        foreach (var mark in laid.FindAll(IsIn))
        {
            laid.Remove(mark);
            mark.End();
        }
        rests = SkillClock.Now + catches;
    }
}
