namespace Lanternhold;

/// <summary>A faint ring below whom the hero strikes. Around whom the player has just pressed it closes, and is clear for a moment.</summary>
public sealed class AimView : View
{
    /// <summary>How large it is below a guest and a boss, and how much of it is seen: it lies over a crowd, which would hide it.</summary>
    static readonly (float Size, float Seen) small = (1.1f, .8f), large = (2.4f, .4f);

    /// <summary>For how many seconds all of it is seen, and how much larger it begins.</summary>
    const float clear = 1.2f, swells = 1.5f;

    UnitBattleInterface? named;
    double since;

    public AimView() => layer = Above;

    /// <summary>He may be sent to somebody far away.</summary>
    protected override float Reach => 30;

    /// <summary>To whom he rides, or else whom he strikes.</summary>
    public static UnitBattleInterface? Target => !BattleManager.IsNight || BattleManager.IsDie(BattleManager.mainHero) ? null : Joystick.IsOnTheWay && Joystick.Prey is { } prey ? prey : BattleManager.mainHero.GetTargetToAttack();

    public override void OnFrame()
    {
        if (named == Joystick.Named) return;
        (named, since) = (Joystick.Named, Time.UnscaledNow);
    }

    protected override void Draw(DrawList list, in Matrix3x2 place)
    {
        // who sees stars has a ring of his own
        if (Target is not { } target || BossTrick.IsOpen(target) || Pictures.Get("fx-aim") is not { } ring) return;
        var (size, seen) = BattleManager.IsBoss(target) ? large : small;
        var fresh = target == named ? (float)Math.Max(0, 1 - (Time.UnscaledNow - since) / clear) : 0;
        var scale = size * (1 + swells * MathF.Pow(fresh, 4)) * Camera.PixelsPerUnit / 100;
        list.Add(ring, Matrix3x2.CreateScale(scale) * Matrix3x2.CreateTranslation(Camera.ToWindow(target.UnitTransform.Position)), Tint.White.Fade(Math.Max(seen, MathF.Sqrt(fresh))));
    }
}
