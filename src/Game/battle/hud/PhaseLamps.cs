namespace Lanternhold;

/// <summary>A small lamp for each phase of a boss, or something of his own. One goes out whenever he begins to fight in another way; the last burns until he sleeps.</summary>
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
    string picture = "lamp";
    double changed = double.NegativeInfinity;

    public int Burning { get; private set; }

    /// <summary>Those of a boss of the maps; none for others. On the bar of who loses something with each blow lies nothing: one sees it move.</summary>
    public void Light(BossActs? boss)
    {
        if (boss != null) picture = boss.IsFree ? "" : boss.tally;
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
            if (picture != "") brush.Fit(Pictures.Get(picture), isGoing ? lamp.Grow(size.Y * swell * MathF.Sin(since * MathF.PI) / 2) : lamp, i < Burning || isGoing ? Tint.White : dark);
        }
    }
}
