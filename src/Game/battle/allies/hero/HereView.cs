namespace Lanternhold;

/// <summary>A golden arrow over the hero, as long as he stands in a crowd: by night nobody has to look for himself.</summary>
public sealed class HereView : View
{
    /// <summary>So many within that distance are a crowd; it stays a little longer, so that it doesn't flicker. A boss alone hides him too.</summary>
    const int crowd = 5, boss = 4;
    const float around = 2.2f, stays = .6f, looks = .2f;

    /// <summary>Over his bar; how far it swings, how often a second, and how quickly it comes and goes.</summary>
    const float high = 2.75f, swings = .12f, pace = 1.6f, grows = 8;

    double next, until;
    float seen;

    public HereView() => layer = Above;

    protected override float Reach => high + 1;

    public override void OnFrame()
    {
        if (Time.Now >= next)
        {
            next = Time.Now + looks;
            if (BattleManager.IsNight && !BattleManager.IsDie(BattleManager.mainHero) && Crowd >= crowd) until = Time.Now + stays;
        }
        seen = Math.Clamp(seen + (Time.Now < until ? grows : -grows) * Time.Delta, 0, 1);
    }

    int Crowd => BattleManager.enemyList.Sum(one => IsNear(one) ? BattleManager.IsBoss(one) ? boss : 1 : 0) + BattleManager.allyList.Count(IsNear);

    bool IsNear(UnitBattleInterface one) => Vector2.DistanceSquared(one.UnitTransform.Position, Object.Position) < around * around;

    protected override void Draw(DrawList list, in Matrix3x2 place)
    {
        if (seen <= 0 || Pictures.Get("fx-here") is not { } arrow) return;
        var at = Object.Position + new Vector2(0, high + swings * (float)Math.Sin(Time.UnscaledNow * pace * Math.Tau));
        list.Add(arrow, Matrix3x2.CreateScale(seen * Camera.PixelsPerUnit / 50) * Matrix3x2.CreateTranslation(Camera.ToWindow(at)), Tint.White);
    }
}
