namespace Lanternhold;

/// <summary>Golden arrows run to the nearest fight from a hero who has had nothing to do for a while, or whose skill would strike nobody.</summary>
public sealed class WayToFight : View
{
    /// <summary>Seconds without a blow or an order, and from one look to the next.</summary>
    const float idle = 6, look = .5f;

    /// <summary>So near to whoever is there they end.</summary>
    const float ends = 1.5f;

    static double busy;
    double next;
    UnitBattleInterface? fight;

    public WayToFight() => layer = Above + 2;

    static WayToFight() => Host.AtEnd(static () => busy = 0);

    protected override float Reach => 30;

    /// <summary>At once, until he is on his way.</summary>
    public static void Show() => busy = Time.Now - idle;

    public override void OnFrame()
    {
        if (BattleManager.mainHero is not { } hero) return;
        if (!BattleManager.IsNight || BattleManager.IsDie(hero) || Joystick.IsAsked || BossMark.Shown.Count > 0 || hero.GetTargetToAttack() != null) (busy, fight) = (Time.Now, null);
        else if (Time.Now > busy + idle && Time.Now > next)
        {
            next = Time.Now + look;
            // whoever strikes somebody comes before those who are still on their way
            fight = BattleManager.enemyList.FindAll(HeroLure.CanBeHurt).MinBy(one => (one.GetTargetToAttack() == null, Vector2.Distance(one.UnitTransform.Position, Object.Position)));
        }
    }

    protected override void Draw(DrawList list, in Matrix3x2 place) { if (!BattleManager.IsDie(fight)) BossWay.DrawArrows(list, Object.Position, fight.UnitTransform.Position, BossWay.Begins, ends); }
}
