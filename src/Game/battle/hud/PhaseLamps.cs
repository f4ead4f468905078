namespace Lanternhold;

/// <summary>A small lamp for each phase of a boss. One goes out whenever he begins to fight in another way; the last burns until he sleeps. On the bar of a boss of the maps only notches part them: the things that lie there are those that hang over him, so that there is one count.</summary>
public sealed class PhaseLamps : Element
{
    /// <summary>Seconds that a lamp flares up before it is out, and how much larger it gets.</summary>
    const float flare = .9f, swell = 1.5f;

    static readonly Tint dark = Tint.Parse("#8278A8");

    /// <summary>How much higher than its bar each is, as far as there is room: else nobody would see in a small window what they are.</summary>
    const float high = 1.5f;

    /// <summary>Between two lamps, where they lie on what it takes until the next one goes out.</summary>
    [Field] public Tint notch;
    const float thin = 5;

    /// <summary>How much of its part of a bar each may cover: of a short one something is to be seen, too.</summary>
    const float covers = .5f;

    int count;
    BossActs? boss;
    double changed = double.NegativeInfinity;

    public int Burning { get; private set; }

    /// <summary>Those of a boss of the maps; none for others.</summary>
    public void Light(BossActs? boss)
    {
        this.boss = boss;
        Light(boss == null ? 0 : BossActs.Acts, boss?.Act ?? 1);
    }

    public void Light(int phases, int phase)
    {
        count = phases;
        Burning = Left(phase);
        changed = double.NegativeInfinity;
    }

    public void Show(int phase)
    {
        if (Left(phase) == Burning) return;
        (Burning, changed) = (Left(phase), Time.Now);
    }

    int Left(int phase) => count == 0 ? 0 : Math.Clamp(count + 1 - phase, 1, count);

    protected override void Draw(Brush brush, Vector2 size)
    {
        if (count == 0) return;
        var (room, since, part) = (size.X / count, (float)(Time.Now - changed) / flare, notch == default ? 1 : covers);
        for (var i = 0; i < count; i++)
        {
            var isGoing = i == Burning && since < 1;
            var lamp = new Rect((i + (1 - part) / 2) * room, size.Y * (1 - high) / 2, room * part, size.Y * high);
            if (i > 0) brush.Area(new(i * room - thin / 2, 0, thin, size.Y), notch);
            if (boss == null) brush.Fit(Pictures.Get("lamp"), isGoing ? lamp.Grow(size.Y * swell * MathF.Sin(since * MathF.PI) / 2) : lamp, i < Burning || isGoing ? Tint.White : dark);
        }
        if (boss?.Asked is not { All: > 0 and var all, Left: var left } || Pictures.Get(boss.tally) is not { } thing) return;
        var wide = Math.Min(size.X / all, size.Y * high);
        for (var i = 0; i < all; i++) brush.Fit(thing, new(size.X - (all - i) * wide, size.Y * (1 - high) / 2, wide, size.Y * high), i < left ? Tint.White : dark);
    }
}
