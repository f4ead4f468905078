namespace Lanternhold.Tests;

/// <summary>By night guests and soldiers stand all around the keep, and towers beside it. Whoever is led past it, or sent there, gets on.</summary>
public sealed class HeroAtKeepTests : AnyHero
{
    static Vector2 Keep => BattleManager.mainBuilding!.UnitTransform.Position;
    static Vector2 Around(float far, float turn) => Keep + Exact.Turn(new(0, far), turn);

    static Battle Crowded(int stage)
    {
        var battle = Battle.Start(stage, land: true);
        battle.Run(1);
        Town.GrowInPart();
        battle.GoNight();
        battle.Run(1);
        for (var turn = 0; turn < 360; turn += 30) BattleManager.SpawnAlly(21001, 1, Around(4.5f, turn));
        return battle;
    }

    /// <summary>A dozen guests at its foot, each so many degrees from the next.</summary>
    static void Begin(Battle battle, Vector2 from, float side = 0, float apart = 30)
    {
        battle.KillAllEnemies();
        for (var i = 0; i < 12; i++) battle.Enemy(i % 2 == 0 ? 11009 : 14001, Around(3.2f + i % 3 * .5f, side + (i - 5) * apart));
        Hero.UnitTransform.Position = PathGrid.Current!.NearestFree(from);
        foreach (var one in (UnitBattleInterface[])[Hero, BattleManager.mainBuilding!]) one.HealthChange(one.MaxHealth);
        battle.Run(1);
    }

    /// <summary>By a key, or a mouse that is held so far ahead of him: nowhere he makes less than a third of his pace for longer than a moment.</summary>
    [Theory, InlineData(101003, 0), InlineData(101003, 1.8f), InlineData(101003, 4), InlineData(103005, 0), InlineData(103005, 1.8f), InlineData(103005, 4)]
    public void Nobody_is_stuck_who_is_led_past_the_keep(int stage, float ahead)
    {
        const int span = 18, most = 36;
        using var battle = Crowded(stage);
        List<string> caught = [];
        foreach (var (key, way) in (ReadOnlySpan<(Key, Vector2)>)[(Key.W, new(0, 1)), (Key.S, new(0, -1)), (Key.A, new(-1, 0)), (Key.D, new(1, 0))])
            for (var turn = 0; turn < 360; turn += 30)
                foreach (var far in (ReadOnlySpan<float>)[3, 6])
                {
                    if (Vector2.Dot(Keep - Around(far, turn), way) < 1) continue;
                    Begin(battle, Around(far, turn));
                    var from = Hero.UnitTransform.Position;
                    var mouse = Camera.ToWindow(from + way * ahead);
                    Input.Push(ahead == 0 ? new(InputKind.KeyDown, Key: key) : new(InputKind.PointerDown, mouse));
                    var (slow, ridden) = (0, new Queue<Vector2>());
                    for (var step = 0; step < 150 && slow + span <= most; step++)
                    {
                        Host.Step();
                        var place = Hero.UnitTransform.Position;
                        ridden.Enqueue(place);
                        // he has come to where it points
                        if (ahead > 0 && Vector2.Distance(Camera.ToWorld(mouse), place) < 1) ridden.Clear();
                        if (ridden.Count > span) slow = Vector2.Distance(ridden.Dequeue(), place) < Hero.GetStat(RPGStatType.MoveSpeed) * span * Time.Step / 3 ? slow + 1 : 0;
                    }
                    if (slow + span > most) caught.Add($"{key} from {from - Keep}: {Hero.UnitTransform.Position - Keep}");
                    Input.Push(ahead == 0 ? new(InputKind.KeyUp, Key: key) : new(InputKind.PointerUp, mouse));
                    Joystick.Stay();
                }
        Assert.True(caught.Count == 0, string.Join('\n', caught));
    }

    /// <summary>On whichever side they bite it, and however close to its wall: he neither stops nor turns back and forth there.</summary>
    [Theory, InlineData(101003), InlineData(103005)]
    public void Who_is_sent_to_the_keep_is_there_at_once(int stage)
    {
        const float detour = 1.3f, lost = .6f;
        using var battle = Crowded(stage);
        List<string> caught = [];
        for (var side = 0; side < 360; side += 30)
            foreach (var beside in (ReadOnlySpan<int>)[0, 120, 240])
            {
                Begin(battle, Around(8, side + beside), side, apart: 4);
                var from = Hero.UnitTransform.Position;
                TeleCastle.Guard();
                var (way, rides) = (PathGrid.Current!.Length(from, PathGrid.Current.NearestFree(Joystick.Goal!.Value)), 0f);
                for (; Joystick.IsOnTheWay; rides += Time.Step) Host.Step();
                if (rides > detour * way / Hero.GetStat(RPGStatType.MoveSpeed) + lost) caught.Add($"from {from - Keep} to those at {side}: {rides:f1} s for {way:f1}, {Hero.UnitTransform.Position - Keep}");
            }
        Assert.True(caught.Count == 0, string.Join('\n', caught));
    }
}
