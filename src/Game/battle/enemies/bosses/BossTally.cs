namespace Lanternhold;

/// <summary>What a boss still asks for, as things of his over his head: with each answer one flares up, and is ticked off. By the hero's choice a large one goes out: while he can choose that, all are seen that the last act will ask for, and that one flickers. Those that he has from ruins wait above them for his last act. Where several places make one step, coins below the next thing count them.</summary>
public sealed class BossTally : View
{
    /// <summary>How far apart they are and how large, in drawing units; seconds for which one flares up, and how much larger one that he loses is, and how large a tick on one.</summary>
    const float apart = 84, size = .72f, flare = .8f, large = 2, ticked = .7f;

    /// <summary>How far below it the coins lie, how far apart they are, and how large each and its tick is.</summary>
    const float below = 66, close = 52, small = 1.5f, tiny = .46f;

    /// <summary>So high they hang, in world units.</summary>
    public const float High = 4.4f;

    /// <summary>How fast the one flickers that would go.</summary>
    const float flickers = 7;

    static readonly Tint done = Tint.Parse("#7A7396"), gold = Tint.Parse("#FFE04A");

    int left, before;
    int lost;
    double changed, ended = double.NegativeInfinity;

    public BossTally() => layer = Above + 1;

    protected override float Reach => 6;

    protected override void Draw(DrawList list, in Matrix3x2 place)
    {
        if (Get<BossActs>() is not { } acts || Pictures.Get(acts.tally) is not { } thing) return;
        // he turns round, and they don't
        var above = Matrix3x2.CreateTranslation(0, -High * 100) * Matrix3x2.CreateScale(MathF.Sign(place.M11), 1) * place;
        if (acts.Lost != lost) (lost, ended) = (acts.Lost, acts.Lost > lost ? Time.Now : ended);
        for (var i = 0; i < acts.Spoils && acts.Offered == 0; i++) Put(thing, (i - (acts.Spoils - 1) / 2f) * apart, 1, Tint.White, -apart);
        if (acts.Offered is > 0 and var all) PutOffer(all);
        else if (Since(ended) < 1) Put(thing, 0, large * MathF.Sin(Since(ended) * MathF.PI), Tint.Mix(Tint.White, done, Since(ended)));
        else if (acts.Asked is { All: > 0 } asked)
        {
            if (asked.Left != left) (before, left, changed) = (left, asked.Left, asked.Left < left ? Time.Now : double.NegativeInfinity);
            for (var i = 0; i < asked.All; i++)
            {
                var (aside, isGoing) = ((i - (asked.All - 1) / 2f) * apart, i >= left && i < before && Since(changed) < 1);
                var isDone = i >= left && !isGoing;
                Put(thing, aside, isGoing ? 1 + MathF.Sin(Since(changed) * MathF.PI) : 1, isDone ? done : Tint.White);
                if (isDone) PutTick(aside, ticked);
                if (i == left - 1) PutCoins(aside);
            }
        }

        void PutOffer(int all)
        {
            for (var i = 0; i < all; i++) Put(thing, (i - (all - 1) / 2f) * apart, 1, i < all - 1 ? Tint.White : Tint.White.Fade(.5f + .5f * MathF.Sin(flickers * (float)Time.Now)));
        }

        void PutCoins(float middle)
        {
            if (Get<BossTrick>() is not { Round: { All: > 1 } round } || Pictures.Get("fx-coin") is not { } coin) return;
            for (var i = 0; i < round.All; i++)
            {
                var aside = middle + (i - (round.All - 1) / 2f) * close;
                Put(coin, aside, small, i < round.Left ? gold : done, below);
                if (i >= round.Left) PutTick(aside, tiny, below);
            }
        }

        void PutTick(float aside, float swell, float down = 0) { if (Pictures.Get("check") is { } tick) Put(tick, aside, swell, Tint.White, down); }

        void Put(Picture picture, float aside, float swell, Tint tint, float down = 0) => list.Add(picture, Matrix3x2.CreateScale(size * swell) * Matrix3x2.CreateTranslation(aside, down) * above, tint);
    }

    static float Since(double when) => (float)(Time.Now - when) / flare;
}
