namespace Lanternhold;

/// <summary>
/// Nobody has to stand there and be shot: a hero without orders, who reaches nobody, goes for whoever shoots at him from nearby, and comes back.
/// Behind a fence or a gate he stays: there he was put to be safe. Bosses are left to the player, and any order of his ends it.
/// Whoever steers by keys steers alone: a hero who rode on without them would seem to have his own mind.
/// </summary>
public sealed class HeroAnswer : Component
{
    /// <summary>Seconds without an order, and from one look to the next.</summary>
    const float Patience = .8f, Look = .25f;

    /// <summary>So far he goes from his place, and so much longer his way may be, around a tree.</summary>
    const float Far = 6.5f, Longer = 1;

    /// <summary>With less of his health he stays, and so he does when more of them stand near the shooter.</summary>
    const float Weak = .5f, Near = 3;
    const int Most = 3;

    static readonly List<Vector2> way = [];

    int orders;
    double since, next;
    Vector2? post;
    UnitBattleInterface? shooter;

    public override void OnFrame()
    {
        // what he was told to do counts until it is done
        var isSent = post == null && (Joystick.IsOnTheWay || Joystick.Prey != null);
        if (isSent || Input.IsByKeys || Joystick.IsLed || Joystick.Orders != orders || !BattleManager.IsNight || BattleManager.mainHero is not { } hero || BattleManager.IsDie(hero))
        {
            (orders, since, post, shooter) = (Joystick.Orders, Time.Now, null, null);
            return;
        }
        if (Time.Now < next || Time.Now < since + Patience) return;
        next = Time.Now + Look;
        var home = post ?? Object.Position;
        if (shooter != null && !BattleManager.IsDie(shooter) && Vector2.Distance(shooter.UnitTransform.Position, home) <= Far) return;
        shooter = hero.GetTargetToAttack() == null && hero.CurrentHealth > Weak * hero.MaxHealth ? Shooter(hero, home) : null;
        if (shooter != null)
        {
            post = home;
            Joystick.Hunt(shooter, hero.GetStat(RPGStatType.AttackRange));
        }
        else if (post != null && hero.GetTargetToAttack() == null)
        {
            Joystick.RideTo(home, makesRoom: true);
            post = null;
        }
        orders = Joystick.Orders;
    }

    UnitBattleInterface? Shooter(UnitBattleInterface hero, Vector2 home)
    {
        var (found, nearest) = ((UnitBattleInterface?)null, Far);
        foreach (var enemy in BattleManager.enemyList)
        {
            var at = enemy.UnitTransform.Position;
            if (Vector2.Distance(at, home) is var far && far < nearest && !BattleManager.IsDie(enemy) && !BattleManager.IsBoss(enemy) && enemy.GetTargetToAttack() == hero && IsOpen(at))
                (found, nearest) = (enemy, far);
        }
        return found != null && BattleManager.enemyList.Count(enemy => Vector2.Distance(enemy.UnitTransform.Position, found.UnitTransform.Position) < Near) <= Most ? found : null;
    }

    bool IsOpen(Vector2 to)
    {
        if (PathGrid.Current is not { } ground) return false;
        var (at, length) = (Object.Position, 0f);
        ground.Route(at, to, way);
        var most = Vector2.Distance(at, to) + Longer;
        foreach (var corner in way)
        {
            // a way out has a fence, or his own gate, in it
            if (!ground.IsClear(at, corner)) return false;
            (at, length) = (corner, length + Vector2.Distance(at, corner));
        }
        return length < most;
    }
}
