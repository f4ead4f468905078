namespace Lanternhold;

/// <summary>What a boss still asks for, as lamps over his head: with each answer one flares up and goes out.</summary>
public sealed class BossTally : View
{
    /// <summary>How far apart they are and how large, in drawing units; seconds for which one flares up.</summary>
    const float apart = 84, size = .95f, flare = .8f;

    /// <summary>So high they hang, in world units.</summary>
    public const float High = 4.4f;

    static readonly Tint dark = Tint.Parse("#5A4E86");

    int left;
    double changed;

    public BossTally() => layer = Above + 1;

    protected override float Reach => 6;

    protected override void Draw(DrawList list, in Matrix3x2 place)
    {
        if (Get<BossActs>()?.Asked is not { All: > 0 } asked || Pictures.Get("lamp") is not { } lamp) return;
        if (asked.Left != left) (left, changed) = (asked.Left, asked.Left < left ? Time.Now : double.NegativeInfinity);
        var since = (float)(Time.Now - changed) / flare;
        for (var i = 0; i < asked.All; i++)
        {
            var isGoing = i == left && since < 1;
            list.Add(lamp, Matrix3x2.CreateScale(size * (isGoing ? 1 + MathF.Sin(since * MathF.PI) : 1)) * Matrix3x2.CreateTranslation((i - (asked.All - 1) / 2f) * apart, -High * 100) * place, i < left || isGoing ? Tint.White : dark);
        }
    }
}
