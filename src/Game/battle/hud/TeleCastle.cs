namespace Lanternhold;

/// <summary>By day it takes the hero to the keep at once. While he is there nobody needs it, and only its key says so. Who fights his first battle has no way to go.</summary>
public sealed class TeleCastle : BattleListener
{
    /// <summary>In front of the gate, where neither he nor his health hides its sign.</summary>
    public static readonly Vector2 Door = new(0, -4);

    /// <summary>So near to it, on whichever side, or to its door he is at home.</summary>
    const float there = 3.5f;

    [Field(Required = true)] public Element way = null!;

    Button button = null!;

    public override void OnCreate()
    {
        Object.SetActive(false);
        Input.Happened += OnKey;
        button = Get<Button>()!;
        button.Clicked = ClickTeleCastle;
        button.Touch.Wants = static _ => IsAway;
        foreach (var day in (ReadOnlySpan<EventId>)[EventName.GamePlay.AfterInitGamePlay, EventName.GamePlay.StartDay])
            Hear(day, () => Object.SetActive(!ModeService.IsShowBattleResult && !ModeService.IsFirstBattle && ModeService.CheckCondition(ModeCondition.HasMainBuilding)));
        foreach (var end in (ReadOnlySpan<EventId>)[EventName.GamePlay.FinishDay, EventName.GamePlay.Win, EventName.GamePlay.Lose]) Hear(end, () => Object.SetActive(false));
    }

    internal static bool IsAway
    {
        get
        {
            if (BattleManager.mainHero is not { } hero || BattleManager.mainBuilding is not { } castle) return false;
            var off = hero.UnitTransform.Position - castle.UnitTransform.Position;
            return Vector2.Distance(off, Vector2.Clamp(off, Door, Vector2.Zero)) > there;
        }
    }

    public override void OnFrame()
    {
        var isAway = IsAway;
        button.opacity = isAway ? 1 : 0;
        way.Object.SetActive(isAway);
    }

    public override void OnDestroy()
    {
        base.OnDestroy();
        Input.Happened -= OnKey;
    }

    /// <summary>The interface hears the key as long as the button is seen; by night he rides there himself.</summary>
    void OnKey(InputEvent e)
    {
        if (e.Kind != InputKind.KeyDown || e.Key != button.key || e.Repeats || Object.ActiveSelf && button.opacity > 0 || !UILoader.IsNoModalShowed() && UILoader.TopModal is not PickStraitManager || ModeService.IsShowBattleResult) return;
        if (IsAway || BattleManager.IsNight && BattleManager.enemyList.Count > 0) Guard();
        else TellThere();
    }

    /// <summary>Who strikes the key at the keep means its sign by day, or reads that he is there.</summary>
    static void TellThere()
    {
        if (BattleManager.IsNight || !Input.IsByKeys || !KeyPresses.MeanKeep()) UILoader.ShowNotificationWithIcon(Texts.Get("battle", "to_keep_there"), "stronghold");
    }

    /// <summary>He rides to the side of the keep on which they strike it, or else from which the next of them come to it, and stays there until he is sent elsewhere. Who is there already goes on to those on the other side.</summary>
    public static void Guard()
    {
        if (BattleManager.mainBuilding is not { } castle || BattleManager.mainHero?.UnitTransform is not { } hero) return;
        // nobody rides home through a storm
        if (BossMark.IsSheltered)
        {
            UILoader.ShowNotificationWithIcon(Texts.Get("battle", "to_keep_calm"), "stronghold");
            return;
        }
        var keep = castle.UnitTransform.Position;
        var first = Striker(castle) ?? Siege.Next ?? BattleManager.enemyList.MinBy(one => (Haste(one), Vector2.Distance(one.UnitTransform.Position, keep)));
        var place = (first?.UnitTransform.Position ?? SpawnPointThread.NextFrom) is { } from ? Beside(from) : keep + Door;
        if (!IsAway && Vector2.Dot(place - keep, hero.Position - keep) > 0 && Striker(castle, one => Vector2.Dot(one.UnitTransform.Position - keep, hero.Position - keep) < 0) is { } other) place = Beside(other.UnitTransform.Position);
        // or to those to whom the arrow leads
        else if (Vector2.Distance(place, hero.Position) < stands && (Siege.First ?? Siege.Next)?.UnitTransform.Position is { } next) place = Beside(next);
        // who bites it may stand so close to its wall that nobody on a horse fits there
        Joystick.RideTo(PathGrid.Current?.NearestFree(place) ?? place, isExact: true);
        if (Joystick.Goal is { } goal && Vector2.Distance(goal, hero.Position) < stands) TellThere();

        Vector2 Beside(Vector2 from) => keep + (from - keep).UpTo(Door.Length());
    }

    /// <summary>So near to where he would ride he is there.</summary>
    const float stands = 1.5f;

    /// <summary>Whoever walks past everybody is there before who stops to fight, and no boss hurries.</summary>
    static int Haste(UnitBattleInterface one) => BattleManager.IsBoss(one) || one.GetTargetToAttack() != null ? 2 : one.UnitId.Is(UnitTag.BaseDestroyer) ? 0 : 1;

    /// <summary>On the side where it loses most light, whoever is the nearest to the hero. Who is there already counts before all who only come for it.</summary>
    /// <param name="meant">Only of these.</param>
    public static UnitBattleInterface? Striker(UnitBattleInterface castle, Func<UnitBattleInterface, bool>? meant = null)
    {
        var strikers = BattleManager.enemyList.FindAll(one => !BattleManager.IsDie(one) && one.GetTargetToAttack() == castle && meant?.Invoke(one) != false);
        if (strikers.FindAll(one => Way(one).Length() < Siege.Walls + one.GetStat(RPGStatType.AttackRange) + close) is { Count: > 0 } biters) strikers = biters;
        var (first, most, nearest) = ((UnitBattleInterface?)null, 0f, 0f);
        foreach (var one in strikers)
        {
            var side = 0d;
            foreach (var other in strikers) if (Vector2.Dot(Way(one), Way(other)) > 0) side += RoadGuard.Worth(other);
            // rounded: where it loses as much on two sides, the nearer one counts
            var cost = (float)side * (Siege.First is { } known && Vector2.Dot(Way(one), Way(known)) > 0 ? stays : 1);
            var away = BattleManager.mainHero is { } hero ? Vector2.Distance(one.UnitTransform.Position, hero.UnitTransform.Position) : 0;
            if (first == null || cost > most || cost == most && away < nearest) (first, most, nearest) = (one, cost, away);
        }
        return first;

        Vector2 Way(UnitBattleInterface one) => one.UnitTransform.Position - castle.UnitTransform.Position;
    }
    const float close = .5f;

    /// <summary>Nobody is sent to and fro between two sides: the other one has to cost so many times as much.</summary>
    const float stays = 1.5f;

    static void ClickTeleCastle()
    {
        if (BattleManager.mainHero is not { } hero || BattleManager.mainBuilding is not { } castle) return;
        if (!IsAway)
        {
            TellThere();
            return;
        }
        var place = castle.UnitTransform.Position + Door;
        PoolService.Spawn("GamePlay/Effect/effect_spawn", hero.UnitTransform.Position);
        hero.UnitTransform.Position = place;
        // whatever he was on his way to
        Joystick.RideTo(place);
        KeyPresses.MeanKeep();
        PoolService.Spawn("GamePlay/Effect/effect_spawn", place);
    }
}
