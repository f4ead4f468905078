namespace Lanternhold;

/// <summary>By this a guest holds a boss's shield, or a sprout feeds her: light runs along it, and it gets thinner as the guest tires.</summary>
public sealed class BossThread : View
{
    /// <summary>How thick it is, at least and for who is wide awake; between two lights, how long they are and how fast they run.</summary>
    const float thin = .05f, thick = .17f, apart = 1.2f, bead = .35f, fast = 3;

    /// <summary>So high are his hands, and the middle of the shield, which begins so far from there.</summary>
    const float hands = .5f, heart = 1.5f, dome = 1.7f;

    /// <summary>At such a part of its height a house has its light.</summary>
    const float lamp = .8f;

    static readonly Tint light = Tint.Parse("#FFFCE8"), dark = Tint.Parse("#3A0B4A");

    /// <summary>Green for whom to strike, red for what a boss is after, blue for what the player has built.</summary>
    [Field] public Tint tint = Tint.Parse("#9BE34F");

    /// <summary>What he holds by it: the same is seen beside the boss's bar. It shrinks as he tires, down to such a part.</summary>
    [Field(Names = typeof(Picture))] public string holds = "";
    const float ahead = .55f, large = .75f, least = .5f;

    UnitBattleInterface? guest, boss;
    float up, high = hands;

    public BossThread() => layer = Above;

    /// <param name="from">Who holds it, or else this place.</param>
    /// <param name="up">It ends so far above his feet, or else at his shield.</param>
    public void Tie(UnitBattleInterface to, UnitBattleInterface? from = null, float up = 0)
    {
        (guest, boss, this.up) = (from, to, up);
        // from a house it shines like a lamp
        high = from is null or EnemyDataContainer ? hands : Math.Max(hands, lamp * from.Unit.Object.GetBelow<Animator>()?.Top ?? 0);
    }

    /// <summary>To whom it leads, and where.</summary>
    public (int Id, Vector2 Place)? Ends => BattleManager.IsDie(boss) ? null : (boss!.UnitId, boss.UnitTransform.Position + new Vector2(0, heart));

    public void Untie() => (guest, boss) = (null, null);

    protected override void OnHide() => Untie();

    protected override float Reach => 12;

    protected override void Draw(DrawList list, in Matrix3x2 place)
    {
        if (guest != null && BattleManager.IsDie(guest) || BattleManager.IsDie(boss)) return;
        // in a crowd he is seen beside where he is
        var (from, middle) = ((guest?.Unit.Get<Animator>()?.Stand ?? (guest?.UnitTransform ?? Object).Position) + new Vector2(0, high), boss!.UnitTransform.Position + new Vector2(0, up > 0 ? up : heart));
        // out of the picture nobody knows which house that is
        if (high > hands && !Camera.Sees(from)) return;
        var (way, around, awake) = (middle - from, up > 0 ? 0 : dome, guest == null ? 1 : guest.CurrentHealth / guest.MaxHealth);
        if (way.Length() > around) Draw(list, from, middle - way.Direction() * around, thin + (thick - thin) * awake, tint, light);
        if (holds != "" && Pictures.Get(holds, "main=purple") is { } thing) list.Add(thing, World.Place(from + way.Direction() * ahead, new(large * (least + (1 - least) * awake)), 0), Tint.White);
    }

    /// <summary>Light runs from one place in the world to another.</summary>
    public static void Draw(DrawList list, Vector2 from, Vector2 to, float width, Tint tint, Tint light)
    {
        var (ahead, far) = ((to - from).Direction(), Vector2.Distance(from, to));
        Line(0, far, width + .1f, dark);
        Line(0, far, width, tint);
        for (var at = (float)(SkillClock.Now * fast % apart); at < far; at += apart) Line(at, Math.Min(at + bead, far), width * .7f, light);

        void Line(float begins, float ends, float width, Tint tint) => list.Line(Camera.ToWindow(from + ahead * begins), Camera.ToWindow(from + ahead * ends), width * Camera.PixelsPerUnit, tint);
    }
}
