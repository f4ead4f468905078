namespace Lanternhold;

/// <summary>
/// On the castle: over whoever takes its light now hangs a lantern, before all others and never too small to be seen. It flares up with each bite. What a boss takes one sees fly to him.
/// In a heap they are smaller, and shine only with a bite, and around the hero they are pale: there nothing is as golden as he is.
/// </summary>
public sealed class LightThieves : View
{
    /// <summary>Seconds for which it hangs there after a bite, a little more than anybody needs from one to the next; and in which it flares up, and how much.</summary>
    const float hangs = 2, flare = .35f, flares = .5f;

    /// <summary>How high it is, in world units, and in interface units at the least; how much smaller while a boss's trick keeps the hero busy; and how far above his hat.</summary>
    const float high = .85f, least = 46, small = .6f, above = .5f;

    /// <summary>Of more than so many each is smaller; and so far around the hero, and that much, they are pale.</summary>
    const float few = 4, around = 2.4f, pale = .25f;

    static readonly Tint shine = Tint.Parse("#66FFD24A");

    /// <summary>Of the hero, above his feet.</summary>
    static readonly Vector2 middle = new(0, 1);

    readonly List<(UnitBattleInterface Thief, double Bitten)> thieves = [];
    public IReadOnlyList<(UnitBattleInterface Thief, double Bitten)> Thieves => thieves;

    readonly Listeners own;

    public LightThieves()
    {
        layer = Above + 2;
        own = new() { { UnitEventName.TakeDamageSuccess, Bite } };
    }

    /// <summary>Some strike from afar.</summary>
    protected override float Reach => 14;

    public override void OnCreate() => own.Begin(Get<Unit>()!.Observer);
    public override void OnDestroy() => own.End();

    void Bite(TakeDamageBaseDelivery bite)
    {
        if (bite.GetAttacker() is not EnemyDataContainer thief || BattleManager.IsBoss(thief)) return;
        for (var i = thieves.Count - 1; i >= 0; i--) if (thieves[i].Thief == thief) thieves.RemoveAt(i);
        thieves.Add((thief, Time.Now));
    }

    public override void OnFrame() => thieves.RemoveAll(static one => Time.Now > one.Bitten + hangs || BattleManager.IsDie(one.Thief));

    protected override void Draw(DrawList list, in Matrix3x2 place)
    {
        if (thieves.Count == 0 || Pictures.Get("lamp") is not { } lantern) return;
        var isHeap = thieves.Count > few;
        var usual = Math.Max(high * Camera.PixelsPerUnit, least * Screen.Scale) * (BossTrick.HoldsHero ? small : Math.Clamp(MathF.Sqrt(few / thieves.Count), small, 1));
        var hero = BattleManager.mainHero is { } rider && !BattleManager.IsDie(rider) ? rider.UnitTransform.Position + middle : new Vector2(float.MaxValue);
        foreach (var (thief, bitten) in thieves)
        {
            if (thief.Unit.Get<Animator>() is not { } figure) continue;
            var since = (float)(Time.Now - bitten);
            var size = usual * (1 + flares * Math.Max(0, 1 - since / flare));
            var over = figure.Stand + new Vector2(0, figure.Top + above);
            var (at, seen) = (Matrix3x2.CreateTranslation(Camera.ToWindow(over)), Math.Min(1, 3 * (hangs - since)) * (Vector2.Distance(over, hero) < around ? pale : 1));
            if (!isHeap || since < flare) list.Add(Pictures.Disc, Matrix3x2.CreateScale(size / 110) * at, shine.Fade(seen), glow: 1);
            list.Add(lantern, Matrix3x2.CreateScale(size / lantern.Box.Height) * at, Tint.White.Fade(seen));
        }
    }
}
