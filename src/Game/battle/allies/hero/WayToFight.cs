namespace Lanternhold;

/// <summary>
/// Arrows run to the nearest fight from a hero who has had nothing to do for a while, or whose skill would strike nobody: to whoever hits a house first.
/// A boss who sees stars is worth it at once, whomever else he strikes, also by the gate if all that shines beside him lies behind a fence, and so is who tears down a house beside one; but a crowd at the keep comes before them.
/// Who guards a place where somebody is about to come is sent nowhere, and whom a crowd follows to his towers.
/// </summary>
public sealed class WayToFight : View
{
    /// <summary>Seconds without a blow or an order, and from one look to the next.</summary>
    const float idle = 6, look = .5f;

    /// <summary>So near to whoever is there they end; so near somebody is the hero's next fight, or who is there in so many seconds; and so near he is with those at the keep.</summary>
    const float ends = 1.5f, near = 7, soon = 4, there = 4;

    /// <summary>Nobody leaves a road by which more will come in so many seconds, but for a house.</summary>
    const float awaited = 10;

    static double busy;
    static bool isAsked;
    double next;
    readonly BossWay.Ridden ridden = new();

    /// <summary>To whom they lead.</summary>
    public UnitBattleInterface? Fight { get; private set; }

    /// <summary>One of those who have noticed that he does not come.</summary>
    public static UnitBattleInterface? Missed { get => BattleManager.IsDie(field) ? null : field; set; }

    public WayToFight() => layer = Above + 2;

    static WayToFight() => Host.AtEnd(static () => (busy, isAsked, Missed) = (0, false, null));

    protected override float Reach => 30;

    /// <summary>At once, until he is on his way.</summary>
    public static void Show() => (busy, isAsked) = (Time.Now - idle, true);

    public override void OnFrame()
    {
        if (BattleManager.mainHero is not { } hero) return;
        if (TwoRoads.Calls.Count > 0 && !BattleManager.IsDie(hero))
        {
            // who asks for the way gets one
            if (isAsked) TwoRoads.Decide();
            (busy, isAsked, Fight) = (Time.Now, false, TwoRoads.Answer?.Guest is { } met && Vector2.Distance(met.UnitTransform.Position, Object.Position) > there ? met : null);
            return;
        }
        if (Siege.Leads && !BattleManager.IsDie(hero))
        {
            (busy, isAsked, Fight) = (Time.Now, false, !Siege.IsMet && Siege.Goal is { } goal && Vector2.Distance(goal.UnitTransform.Position, Object.Position) > there ? goal : null);
            // beside a boss no banner says where they lead
            if (Fight != null && BattleManager.IsBossThere) BossWords.Advise(Texts.Get("battle", Siege.First == null ? "castle_threatened" : "castle_attacked"), isForKeep: true);
            return;
        }
        if (!BattleManager.IsDie(hero) && ChasedHero.Refuge(hero) is { } tower)
        {
            (busy, isAsked, Fight) = (Time.Now, false, tower);
            return;
        }
        var (isElsewhere, target) = (!BattleManager.IsNight || BattleManager.IsDie(hero) || Joystick.IsAsked || IsWantedHere || BossTrick.SkillWords != null, hero.GetTargetToAttack());
        var urgent = isElsewhere ? null : BossTrick.AnyOpen ?? Raid.Goal ?? Missed;
        if (isElsewhere || target != null || urgent != null) (busy, isAsked, Fight) = (Time.Now, false, urgent == target ? null : urgent);
        else if (Time.Now <= busy + idle) Fight = null;
        else if (Time.Now > next)
        {
            next = Time.Now + look;
            Fight = Next();
        }
    }

    /// <summary>A boss's mark lies on his side of all fences.</summary>
    bool IsWantedHere
    {
        get
        {
            foreach (var mark in BossMark.Shown) if (FenceLine.Before(Object.Position, mark.Place) == null) return true;
            return false;
        }
    }

    /// <summary>The crowd of which the banner tells comes first, and whoever strikes somebody before those who are still on their way.</summary>
    UnitBattleInterface? Next()
    {
        // beside a boss only an alarm leads to a house, since he waits for nothing else
        var enemies = BattleManager.enemyList.FindAll(static one => !one.IsWatching && HeroLure.CanBeHurt(one) && (isAsked || !BattleManager.IsBossThere || one.GetTargetToAttack()?.IsTown() != true));
        if ((Siege.Next ?? enemies.MinBy(Far)) is { } nearest && Far(nearest) < Math.Max(near, soon * nearest.GetStat(RPGStatType.MoveSpeed))) return isAsked ? nearest : null;
        if (Siege.Next is { } called) return called;
        var next = enemies.MinBy(one => (Haste(one), Far(one)));
        return isAsked || next == null || Haste(next) == 0 || !SpawnPointThread.IsAwaited(Object.Position, awaited) ? next : null;

        float Far(UnitBattleInterface one) => Vector2.Distance(one.UnitTransform.Position, Object.Position);
        static int Haste(UnitBattleInterface one) => IsAtHouse(one) ? 0 : one.GetTargetToAttack() != null ? 1 : 2;
    }

    /// <summary>Red ones begin at a picture of what is in danger, so far from the hero: his words are often about something else.</summary>
    const float tells = 1.5f, large = .62f;

    protected override void Draw(DrawList list, in Matrix3x2 place)
    {
        if (BattleManager.IsDie(Fight)) return;
        ridden.Draw(list, Object.Position, Fight.UnitTransform.Position, IsAlarm ? tells + large : BossWay.Begins, ends, IsAlarm);
        if (!IsAlarm || Vector2.Distance(Object.Position, Fight.UnitTransform.Position) < tells + large + ends) return;
        var at = Matrix3x2.CreateTranslation(Camera.ToWindow(Object.Position + (ridden.Next - Object.Position).Direction() * tells));
        if (Pictures.Get("button-round", "main=red") is not { } disc || Pictures.Get(IsForKeep ? "stronghold" : Raid.IsForStar ? "star" : "home") is not { } what) return;
        foreach (var (picture, size) in (ReadOnlySpan<(Picture, float)>)[(disc, 2 * large), (what, 1.2f * large)])
            list.Add(picture, Matrix3x2.CreateScale(size * Camera.PixelsPerUnit / picture.Box.Height) * at, Tint.White);
    }

    /// <summary>They lead to where the keep or a house is in danger.</summary>
    bool IsAlarm => Fight == TwoRoads.Answer?.Guest || Fight == Raid.Goal || Fight is EnemyDataContainer && !BattleManager.IsBoss(Fight) && (IsForKeep || IsAtHouse(Fight));

    bool IsForKeep => TwoRoads.Answer is { } answer ? answer.Percent > 0 : Siege.Leads || Fight == Siege.Next;

    static bool IsAtHouse(UnitBattleInterface one) => one.GetTargetToAttack()?.UnitId.IsBuilding() == true;
}
