namespace Lanternhold.Tests;

/// <summary>Whom he goes after when he was sent to somebody.</summary>
public sealed class HeroHuntsTests : AnyHero
{
    [Fact]
    public void Who_is_sent_to_an_enemy_goes_after_him()
    {
        using var battle = Night();
        battle.Run(1);
        var enemy = battle.Enemy(at: Hero.UnitTransform.Position + new Vector2(-4, 0)).Stay();
        BattleManager.BonusStats(enemy, RPGStatType.Health, new(RPGStatModType.BaseAdd, 1e6f));
        enemy.ResetHealth();
        battle.Run(.5f);
        var pointer = Camera.ToWindow(enemy.UnitTransform.Position + new Vector2(0, .5f));
        foreach (var kind in (InputKind[])[InputKind.PointerDown, InputKind.PointerUp]) Input.Push(new(kind, pointer));
        battle.Run(.3f);
        foreach (var place in (Vector2[])[new(5, -15), new(0, -19)])
        {
            enemy.UnitTransform.Position = place;
            battle.Run(4);
            Assert.InRange(Vector2.Distance(Hero.UnitTransform.Position, place), 0, Hero.GetStat(RPGStatType.AttackRange));
        }
    }

    /// <summary>The one who was pressed falls to others before the hero is there. With a bow he strikes from afar.</summary>
    [Theory, InlineData(1001), InlineData(1002)]
    public void When_his_prey_falls_to_others_he_goes_on_with_those_around_it(int weapon)
    {
        using var battle = Battle.Start(player: () => ItemService.Equip(weapon, Rarity.Common));
        battle.GoNight();
        Hero.UnitTransform.Position = new(0, -15);
        battle.Run(1);
        var crowd = new[] { new Vector2(-10, 0), new(-11, 1), new(-12, 0), new(-13, 1) }.Select(off => battle.Enemy(12001, Hero.UnitTransform.Position + off)).ToList();
        foreach (var one in crowd) one.Stay();
        battle.Run(.5f);
        var pointer = Camera.ToWindow(crowd[0].UnitTransform.Position + new Vector2(0, .5f));
        foreach (var kind in (InputKind[])[InputKind.PointerDown, InputKind.PointerUp]) Input.Push(new(kind, pointer));
        battle.Run(.5f);
        Assert.Equal(crowd[0], Joystick.Prey);
        crowd[0].HealthChange(-crowd[0].MaxHealth);
        battle.Run(20);
        Assert.All(crowd, static one => Assert.True(BattleManager.IsDie(one)));
    }

    /// <summary>Pressed is one in the middle of a crowd. A second press there means just that one.</summary>
    [Fact]
    public void Who_is_sent_to_a_crowd_stops_before_it()
    {
        using var battle = Night();
        battle.Run(1);
        Hero.UnitTransform.Position = new(0, -20);
        BattleManager.BonusStats(Hero, RPGStatType.Health, new(RPGStatModType.BaseAdd, 1e6f));
        List<UnitBattleInterface> crowd = [];
        for (var i = 0; i < 9; i++)
        {
            var one = battle.Enemy(at: new(i % 3 * 1.5f - 1.5f, i / 3 * 1.5f - 10)).Stay();
            BattleManager.BonusStats(one, RPGStatType.Health, new(RPGStatModType.BaseAdd, 1e6f));
            one.ResetHealth();
            crowd.Add(one);
        }
        Joystick.Hunt(crowd[7]);
        battle.Run(5);
        Assert.True(Hero.UnitTransform.Position.Y < -10 && crowd.Contains(Hero.GetTargetToAttack()!), $"{Hero.UnitTransform.Position}");
        Joystick.Hunt(crowd[7]);
        battle.Run(3);
        Assert.Same(crowd[7], Hero.GetTargetToAttack());
    }

    /// <summary>The ring lies below him at once, and not below the one who is nearer.</summary>
    [Theory, InlineData(2, false), InlineData(5, true)]
    public void To_whom_he_reaches_already_he_does_not_ride(float away, bool rides)
    {
        using var battle = Night();
        battle.Run(1);
        var post = Hero.UnitTransform.Position;
        var (near, pressed) = (battle.Enemy(at: post + new Vector2(1, 0)).Stay(), battle.Enemy(at: post - new Vector2(away, 0)).Stay());
        battle.Run(.5f);
        Assert.Same(near, AimView.Target);
        BuildingPresses.Obey(new(pressed.UnitTransform.Position + new Vector2(0, .6f), How.Tap));
        battle.Run(.1f);
        Assert.Same(pressed, AimView.Target);
        battle.Run(.4f);
        Assert.Equal(rides, Vector2.Distance(post, Hero.UnitTransform.Position) > .1f);
    }

    /// <summary>Its arrows reach over those who stand before him: the hero stops where he strikes him, not where he strikes the first of them.</summary>
    [Fact]
    public void With_a_bow_he_rides_on_until_he_reaches_who_beats_the_house()
    {
        using var battle = Battle.Start(player: () => ItemService.Equip(1001, Rarity.Common));
        battle.GoNight();
        Hero.UnitTransform.Position = new(0, -23);
        battle.Run(1);
        List<UnitBattleInterface> crowd = [];
        foreach (var y in (float[])[-10, -12, -13.5f])
        {
            crowd.Add(battle.Enemy(at: new(0, y)));
            crowd[^1].Stay();
            BattleManager.BonusStats(crowd[^1], RPGStatType.Health, new(RPGStatModType.BaseAdd, 1e6f));
            crowd[^1].ResetHealth();
        }
        Joystick.Hunt(crowd[0]);
        battle.Run(5);
        Assert.Same(crowd[0], Hero.GetTargetToAttack());
    }

    /// <summary>Who has little health left, or would have to ride far for the next one, stays until he is led.</summary>
    [Theory, InlineData(1, 2, true), InlineData(.5f, 2, false), InlineData(1, 4, false)]
    public void After_his_prey_he_rides_at_most_a_step_by_himself(float health, float away, bool goesOn)
    {
        using var battle = Night();
        Hero.UnitTransform.Position = new(0, -15);
        battle.Run(1);
        var (prey, next) = (Still(.8f), Still(.8f + away));
        Joystick.Hunt(prey);
        battle.Run(.5f);
        Hero.CurrentHealth = Hero.MaxHealth * health;
        prey.HealthChange(-prey.MaxHealth);
        battle.Run(.1f);
        Assert.Equal(goesOn ? next : null, Joystick.Prey);
        var from = Hero.UnitTransform.Position;
        battle.Run(1);
        Assert.Equal(goesOn, Vector2.Distance(from, Hero.UnitTransform.Position) > .3f);

        UnitBattleInterface Still(float off)
        {
            var one = battle.Enemy(at: Hero.UnitTransform.Position + new Vector2(off, 0)).Stay();
            BattleManager.BonusStats(one, RPGStatType.Health, new(RPGStatModType.BaseAdd, 1e6f));
            one.ResetHealth();
            return one;
        }
    }

    /// <summary>Neither who stands in his way nor who shoots at him makes him forget it, and a finger may be slower than that one walks.</summary>
    [Fact]
    public void Whom_he_is_sent_after_he_does_not_leave_for_others()
    {
        using var battle = Night();
        battle.Run(1);
        var from = Hero.UnitTransform.Position;
        BattleManager.BonusStats(Hero, RPGStatType.Health, new(RPGStatModType.BaseAdd, 1e6f));
        var (enemy, other) = (Strong(11001, new(-4, 0)), Strong(11001, new(-1.5f, 0)));
        Strong(12001, new(4, 0));
        battle.Run(.5f);
        var pointer = Camera.ToWindow(enemy.UnitTransform.Position + new Vector2(0, .5f));
        Input.Push(new(InputKind.PointerDown, pointer));
        battle.Run(.1f);
        enemy.UnitTransform.Position += new Vector2(-1.5f, 0);
        Input.Push(new(InputKind.PointerUp, pointer));
        battle.Run(4);
        Assert.InRange(Vector2.Distance(Hero.UnitTransform.Position, enemy.UnitTransform.Position), 0, Hero.GetStat(RPGStatType.AttackRange));
        other.UnitTransform.Position = Hero.UnitTransform.Position + new Vector2(.3f, 0);
        battle.Run(1);
        Assert.Equal(enemy, Hero.GetTargetToAttack());

        UnitBattleInterface Strong(int id, Vector2 off)
        {
            var one = battle.Enemy(id, from + off).Stay();
            BattleManager.BonusStats(one, RPGStatType.Health, new(RPGStatModType.BaseAdd, 1e6f));
            one.ResetHealth();
            return one;
        }
    }

    /// <summary>The player presses what he saw: the enemy has walked on since, and the picture has followed the rider.</summary>
    [Theory, InlineData(2, 0), InlineData(0, 2)]
    public void A_press_means_who_was_there_a_moment_ago(float walks, float moves)
    {
        using var battle = Night();
        battle.Run(1);
        var enemy = battle.Enemy(at: Hero.UnitTransform.Position + new Vector2(-5, 0)).Stay();
        battle.Run(.5f);
        var seen = Camera.ToWindow(enemy.UnitTransform.Position + new Vector2(0, .5f));
        enemy.UnitTransform.Position += new Vector2(0, walks);
        Camera.Position += new Vector2(0, moves);
        foreach (var kind in (InputKind[])[InputKind.PointerDown, InputKind.PointerUp]) Input.Push(new(kind, seen));
        battle.Run(.1f);
        Assert.Equal(enemy, Joystick.Prey);
    }

    /// <summary>The ground beside a house that is beaten is near enough to strike who beats it.</summary>
    [Fact]
    public void Beside_a_beaten_house_he_helps()
    {
        using var battle = Battle.Start();
        battle.Run(1);
        var house = battle.Build(33001);
        battle.GoNight();
        Hero.UnitTransform.Position = house.UnitTransform.Position + new Vector2(7, 0);
        battle.Run(4);
        var enemy = battle.Enemy(at: house.UnitTransform.Position + new Vector2(-1, 0));
        BattleManager.BonusStats(house, RPGStatType.Health, new(RPGStatModType.BaseAdd, 1e6f));
        house.ResetHealth();
        for (var step = 0; step < 300 && enemy.GetTargetToAttack() != house; step++) Host.Step();
        Assert.Equal(house, enemy.GetTargetToAttack());
        var beside = Camera.ToWindow(house.UnitTransform.Position + new Vector2(1.3f, 0));
        foreach (var kind in (InputKind[])[InputKind.PointerDown, InputKind.PointerUp]) Input.Push(new(kind, beside));
        var isStruck = false;
        enemy.Observer.Listen(UnitEventName.TakeDamageSuccess, hit => isStruck |= hit.GetAttacker() == Hero);
        battle.Run(4);
        Assert.True(isStruck);
    }
}
