namespace Lanternhold;

/// <summary>A rope at a boss's tail. Three of the keep's own folk take hold of it, so that somebody always comes, and behind them each soldier who hears the hero shout, whatever order he has.</summary>
public sealed class Tug : View
{
    static readonly string[] folk = ["home-baker", "home-gardener", "home-post"];

    /// <summary>From so far away the folk come running, on the side of the keep, and so fast.</summary>
    const float away = 7, fast = 6;

    /// <summary>So far that is heard: about as far as one sees.</summary>
    const float heard = 13;

    /// <summary>So far from the tail the first of them stands, so far apart they are, in two rows, and so long the rope is at most.</summary>
    const float first = 2.6f, apart = .55f, aside = .3f, longest = 8;

    /// <summary>Who is so near to his place has hold of it, and so high are his hands.</summary>
    const float near = .8f, hands = .5f;

    /// <summary>The tip of the tail.</summary>
    static readonly Vector2 tail = new(.45f, .8f);

    /// <summary>How thick the rope is; how hard they lean back, and tumble when it gives way.</summary>
    const float thick = .16f, leans = 3.2f, tumbles = 5;

    static readonly Tint rope = Tint.Parse("#D9A05B"), strand = Tint.Parse("#F6D79A");

    /// <param name="Soldier">None for one of the folk.</param>
    sealed record Hand(Animator Figure, UnitBattleInterface? Soldier, Vector2 Place)
    {
        public bool IsThere => Vector2.Distance(Figure.Object.Position, Place) < near;
    }

    readonly List<Hand> all = [];

    /// <summary>They pull this way.</summary>
    public Vector2 Way { get; private set; }

    public Tug() => layer = Above;

    public bool AreThere => all.TrueForAll(static hand => hand.IsThere);

    /// <summary>Who hears it from there, the nearest first.</summary>
    static IEnumerable<UnitBattleInterface> Heard(Vector2 from) => BattleManager.allyList.FindAll(troop => HeroLure.IsSoldier(troop) && !BattleManager.IsDie(troop) && Vector2.Distance(troop.UnitTransform.Position, from) < heard)
        .OrderBy(troop => Vector2.Distance(troop.UnitTransform.Position, from));

    /// <summary>So many would come there now.</summary>
    public static int Hands(Vector2 from) => folk.Length + Heard(from).Count();

    public void Call()
    {
        var (from, keep) = (Object.Position, ModeService.CenterPoint);
        Way = Array.Find([Vector2.UnitX, -Vector2.UnitX], side => PlacesTrick.IsOpen(from, from + side * longest));
        if (Way == default) Way = keep.X < from.X ? -Vector2.UnitX : Vector2.UnitX;
        var soldiers = Heard(from).ToArray();
        var wide = Math.Min(apart, (longest - first) / (folk.Length + soldiers.Length));
        foreach (var one in folk)
            if (PoolService.Spawn<Animator>("GamePlay/VFX/VFX_ability/boss_folk", Next() + (keep - from).UpTo(away)) is { } figure)
            {
                figure.rig = one;
                figure.Play("Move");
                all.Add(new(figure, null, Next()));
            }
        foreach (var soldier in soldiers)
        {
            if (soldier.Unit.Get<Animator>() is not { } figure) continue;
            all.Add(new(figure, soldier, PathGrid.Current?.NearestFree(Next()) ?? Next()));
            HeroLure.Send(soldier, all[^1].Place);
        }

        Vector2 Next() => from + Way * (first + wide * all.Count) + new Vector2(0, all.Count % 2 == 0 ? aside : -aside);
    }

    /// <summary>Who is not there by now lets it be; tells how many have hold of it.</summary>
    public int Take()
    {
        Leave(static hand => !hand.IsThere);
        return all.Count;
    }

    void Leave(Predicate<Hand> who)
    {
        all.FindAll(who).ForEach(LetGo);
        all.RemoveAll(who);
    }

    /// <param name="isLast">It gives way, and all of them fall over.</param>
    public void Heave(bool isLast = false)
    {
        foreach (var hand in all) hand.Figure.Jolt(Way, isLast ? tumbles : leans);
    }

    static void LetGo(Hand hand)
    {
        if (hand.Soldier == null) PoolService.Despawn(hand.Figure);
        else HeroLure.Return(hand.Soldier);
    }

    protected override void OnHide() => Leave(static _ => true);

    public override void OnFrame()
    {
        Leave(static hand => hand.Soldier != null && BattleManager.IsDie(hand.Soldier));
        foreach (var (figure, soldier, place) in all)
        {
            if (soldier != null) continue;
            var left = place - figure.Object.Position;
            figure.Object.Position += left.UpTo(fast * Time.Delta);
            figure.Play(left == default ? "Idle" : "Move");
            figure.Object.LocalScale = new((left == default ? -Way.X : left.X) < 0 ? -1 : 1, 1);
        }
    }

    /// <summary>All look at what they pull.</summary>
    public override void OnLateFrame()
    {
        foreach (var hand in all) if (hand.IsThere) hand.Soldier?.Observer.Emit(UnitEventName.Rotate, Way.X > 0);
    }

    protected override float Reach => longest + 2;

    protected override void Draw(DrawList list, in Matrix3x2 place)
    {
        var from = Object.Position + tail;
        var end = all.FindLast(static hand => hand.IsThere)?.Place ?? from;
        if (end != from) BossThread.Draw(list, from, new(end.X + Way.X * aside, Object.Position.Y + hands), thick, rope, strand);
    }
}
