namespace Lanternhold.Tests;

/// <summary>A press on the skill, or the space bar, where the skill has something to do.</summary>
public sealed class SkillPressTests
{
    static HeroDataContainer Hero => BattleManager.mainHero!;

    static Battle Night(int weapon)
    {
        var battle = Battle.Start(player: () => ItemService.Equip(weapon));
        battle.GoNight();
        BattleManager.mainBuilding!.Unit.Object.SetActive(false);
        Hero.UnitTransform.Position = new(0, -15);
        BattleManager.BattleCustom.HeroCanMove = false;
        return battle;
    }

    /// <summary>Stands where it is, and hurts nobody.</summary>
    static EnemyDataContainer Enemy(Battle battle, Vector2 away)
    {
        var enemy = battle.Enemy(at: Hero.UnitTransform.Position + away);
        enemy.Stats!.GetStat(RPGStatType.Health)!.StatBaseValue = 1e6f;
        enemy.Stats.UpdateStatModifiers();
        enemy.ResetHealth();
        EffectInGameService.AddEffect(EffectFactory.Get(EffectID.Root)!.SetValue(0, 999), enemy);
        return enemy;
    }

    /// <summary>Whether a press casts it.</summary>
    static bool Press(Battle battle, InputEvent? press = null)
    {
        var isCast = false;
        Hero.Observer.Listen(UnitEventName.ActiveSkillSuccess, _ => isCast = true);
        Input.Push(press ?? new(InputKind.KeyDown, Key: Key.Space));
        battle.Run(5);
        return isCast;
    }

    [Theory, InlineData(1025, 6), InlineData(1025, -6), InlineData(1028, 5), InlineData(1011, 4.8f), InlineData(1011, -4.8f), InlineData(1013, -2.6f), InlineData(1020, -4.8f), InlineData(1023, -4)]
    public void A_skill_that_reaches_somebody_can_be_pressed(int weapon, float away)
    {
        using var battle = Night(weapon);
        var enemy = Enemy(battle, new(away, 0));
        battle.Run(.2f);
        Assert.Equal((true, true), (Press(battle), enemy.CurrentHealth < enemy.MaxHealth));
    }

    [Theory, InlineData(1025), InlineData(1023), InlineData(1020)]
    public void A_skill_finds_somebody_in_the_very_middle_of_the_land(int weapon)
    {
        using var battle = Night(weapon);
        Hero.UnitTransform.Position = new(0, -2);
        Enemy(battle, new(0, 2)).UnitTransform.Position = Vector2.Zero;
        Assert.True(WeaponServiceInGame.CurrentWeapon!.active!.Struck.Has(Vector2.Zero));
    }

    /// <summary>Wherever the mouse is, also on a button that does something else.</summary>
    [Fact]
    public void The_right_mouse_button_strikes()
    {
        using var battle = Night(1000);
        Enemy(battle, Vector2.UnitX);
        battle.Run(.2f);
        var horn = Scenes.Find<LureContainer>()!.toggle;
        Assert.Equal((true, false), (Press(battle, new(InputKind.RightDown, horn.OnWindow.Centre)), horn.on));
    }

    /// <summary>He strikes whom the mouse meant and comes back, or rides on to where he is sent meanwhile. Farther out he goes for nobody.</summary>
    [Theory, InlineData(5, false, 1), InlineData(5, true, 0), InlineData(9, false, 0)]
    public void The_right_mouse_button_leads_him_up_to_a_guest_just_out_of_reach(float away, bool isCalledOff, int strikes)
    {
        using var battle = Night(1000);
        BattleManager.BattleCustom.HeroCanMove = true;
        var guest = Enemy(battle, new(away, 0));
        battle.Run(.2f);
        var (casts, post) = (0, Hero.UnitTransform.Position);
        Hero.Observer.Listen(UnitEventName.ActiveSkillSuccess, _ => casts++);
        Input.Push(new(InputKind.RightDown, Camera.ToWindow(guest.UnitTransform.Position)));
        battle.Run(.3f);
        if (isCalledOff) Joystick.RideTo(Hero.UnitTransform.Position - Vector2.UnitX);
        battle.Run(5);
        Assert.Equal((strikes, strikes > 0), (casts, guest.CurrentHealth < guest.MaxHealth));
        guest.HealthChange(float.MinValue);
        battle.Run(3);
        Assert.InRange(Vector2.Distance(post, Hero.UnitTransform.Position), 0, isCalledOff ? 1.1f : .5f);
    }

    /// <summary>A guest stands just out of reach: for him the hero leaves no golden place, enters no ring, and rides on through no golden place that comes up on his way.</summary>
    [Theory, InlineData(0, true), InlineData(5, false), InlineData(2, true)]
    public void His_ride_to_a_strike_ends_where_a_boss_wants_him_and_before_what_is_about_to_burst(float mark, bool isGolden)
    {
        using var battle = Night(1000);
        BattleManager.BattleCustom.HeroCanMove = true;
        var (post, guest) = (Hero.UnitTransform.Position, Enemy(battle, new(5, 0)));
        battle.Run(.2f);
        var place = post + new Vector2(mark, 0);
        if (mark != 2) Lay();
        Input.Push(new(InputKind.RightDown, Camera.ToWindow(guest.UnitTransform.Position)));
        battle.Run(.05f);
        if (mark == 2) Lay();
        battle.Run(2);
        Assert.InRange(Vector2.Distance(isGolden ? place : post, Hero.UnitTransform.Position), 0, 1.4f);

        void Lay() { if (isGolden) BossMark.LayGoal(place, 1, 10); else BossMark.Lay(place, 1.5f, 10); }
    }

    /// <summary>The button shows a heap, and the strike tells how many it has caught: of two stragglers neither says a word.</summary>
    [Theory, InlineData(2), InlineData(6)]
    public void A_strike_into_a_heap_is_worth_more_than_one_at_stragglers(int guests)
    {
        using var battle = Night(1000);
        for (var i = 0; i < guests; i++) Enemy(battle, Exact.Turn(Vector2.UnitX, i * 360f / guests));
        battle.Run(.5f);
        var button = Scenes.Find<SkillButton>()!;
        Assert.Equal(guests == 6, button.heap.Object.ActiveInHierarchy && button.heapCount.text == "6");
        Input.Push(new(InputKind.KeyDown, Key: Key.Space));
        battle.Run(.8f);
        Assert.Equal(guests == 6, Scenes.FindAll<WordsView>().Exists(static word => word.text == Texts.Get("battle", "heap", 6)));
    }

    /// <summary>Arrows find one after the other, toads drop in on whom they like: in the end one reads how many it was.</summary>
    [Theory, InlineData(1001, 1), InlineData(1008, 1e6f)]
    public void A_skill_that_strikes_one_after_the_other_is_counted_when_it_is_over(int weapon, float health)
    {
        using var battle = Night(weapon);
        for (var i = 0; i < 12; i++) Enemy(battle, Exact.Turn(Vector2.UnitX, i * 30) * 1.5f).HealthChange(health - 1e6f);
        battle.Run(.5f);
        Input.Push(new(InputKind.KeyDown, Key: Key.Space));
        var told = "";
        for (var step = 0; step < 60 * 15 && told == ""; step++)
        {
            Host.Step();
            told = Scenes.FindAll<WordsView>().Find(static word => word.text.Contains("in one go") || word.text.Contains("at once"))?.text ?? "";
        }
        Assert.Matches("^([6-9]|1[0-2]) in one go!$", told);
    }

    /// <summary>The bow of a hero reaches farther than what he lays around himself.</summary>
    [Theory, InlineData(1024, 4.6f), InlineData(1024, -2), InlineData(1030, -4.6f), InlineData(1030, 2)]
    public void An_area_is_laid_where_somebody_is_in_it(int weapon, float away)
    {
        using var battle = Night(weapon);
        var enemy = Enemy(battle, new(away, 0));
        battle.Run(.55f);
        var isMet = false;
        enemy.Observer.Listen(UnitEventName.TakeDamageSuccess, hit => isMet |= hit.attackType == AttackType.Active || EffectInGameService.IsStill(enemy));
        Assert.Equal((true, true), (Press(battle), isMet));
    }

    [Theory, InlineData(1021), InlineData(1004)]
    public void Friends_can_be_healed_while_no_enemy_is_near(int weapon)
    {
        using var battle = Night(weapon);
        battle.Enemy(at: new(0, 18));
        var friend = BattleManager.SpawnAlly(21001, 1, Hero.UnitTransform.Position + new Vector2(.5f, 0))!;
        friend.HealthChange(-friend.MaxHealth * .8f);
        EffectInGameService.AddEffect(EffectFactory.Get(EffectID.Root)!.SetValue(0, 999), friend);
        battle.Run(.2f);
        var health = friend.CurrentHealth;
        Assert.Equal((true, true), (Press(battle), friend.CurrentHealth > health));
    }

    /// <summary>One guest on his way, and one who beats a house: to him they lead, unless somebody is about to come to where the hero stands.</summary>
    [Theory, InlineData(12, true), InlineData(5, false)]
    public void Arrows_lead_an_idle_hero_to_whoever_beats_a_house(float near, bool isLed)
    {
        using var battle = Battle.Start();
        var house = battle.Build(33001);
        battle.GoNight();
        BattleManager.BattleCustom.HeroCanMove = false;
        Hero.UnitTransform.Position = house.UnitTransform.Position - new Vector2(0, 20);
        Enemy(battle, new(0, -near));
        var robber = battle.Enemy(at: house.UnitTransform.Position - new Vector2(0, 1));
        house.HealthChange(1e6f);
        battle.Run(8);
        Assert.Equal((house, isLed ? robber : null), (robber.GetTargetToAttack(), Hero.Unit.Object.GetAll<WayToFight>().Single().Fight));
    }

    /// <summary>He waits on a road: whoever only stands about elsewhere is no reason to leave it just before its guests come.</summary>
    [Theory, InlineData(14, false), InlineData(40, true)]
    public void Arrows_lead_nobody_off_a_road_by_which_guests_come_soon(float come, bool isLed)
    {
        using var battle = Battle.Start();
        battle.GoNight();
        BattleManager.BattleCustom.HeroCanMove = false;
        var road = Scenes.FindAll<SpawnPoint>()[0];
        Hero.UnitTransform.Position = road.Way[^10];
        road.SpawnTest(new() { enemyId = 11001, enemyLevel = 1, spawnNumber = 1, indicatorTime = come }, static () => { });
        Enemy(battle, 20 * (ModeService.CenterPoint - Hero.UnitTransform.Position).Direction());
        battle.Run(8);
        Assert.Equal(isLed, Hero.Unit.Object.GetAll<WayToFight>().Single().Fight != null);
    }

    /// <summary>Nobody is in reach: one hears so, and arrows lead to who is nearest, whether he is about to come or the press is for nobody.</summary>
    [Theory, InlineData(9), InlineData(30)]
    public void A_press_that_strikes_nobody_yet_is_answered_at_once(float away)
    {
        using var battle = Night(1000);
        var guest = battle.Enemy(at: Hero.UnitTransform.Position - new Vector2(0, away));
        battle.Run(.2f);
        var (refused, heard) = (Ui.Refused, 0);
        Ui.Refused = () => heard++;
        Input.Push(new(InputKind.KeyDown, Key: Key.Space));
        battle.Run(.1f);
        Ui.Refused = refused;
        Assert.Equal((1, guest), (heard, Hero.Unit.Object.GetAll<WayToFight>().Single().Fight));
    }

    [Fact]
    public void A_press_waits_for_a_guest_who_is_some_steps_away()
    {
        using var battle = Night(1000);
        battle.Enemy(at: Hero.UnitTransform.Position - new Vector2(0, 9));
        battle.Run(.2f);
        Assert.True(Press(battle));
    }

    /// <summary>It came before the skill was ready, and by then he is on his way to another guest.</summary>
    [Theory, InlineData(3, 1), InlineData(11, 0)]
    public void A_press_that_came_too_early_lapses_soon_after_he_has_ridden_off(float next, int casts)
    {
        using var battle = Night(1000);
        BattleManager.BattleCustom.HeroCanMove = true;
        var (first, cast) = (Enemy(battle, Vector2.UnitX), 0);
        battle.Run(.2f);
        ProgressThread? wait = null;
        Hero.Observer.Listen(UnitEventName.ActiveSkillSuccess, made => wait = made.cooldownThread);
        Assert.True(Press(battle));
        while (wait!.GetTimeRemaining() > 1) battle.Run(.1f);
        Hero.Observer.Listen(UnitEventName.ActiveSkillSuccess, _ => cast++);
        Input.Push(new(InputKind.KeyDown, Key: Key.Space));
        battle.Run(.1f);
        first.HealthChange(float.MinValue);
        Enemy(battle, new(-next - Hero.GetStat(RPGStatType.MoveSpeed), 0));
        Joystick.Stick = -Vector2.UnitX;
        battle.Run(4);
        Assert.Equal(casts, cast);
    }

    /// <summary>By the space bar, which ends the look at him, or on its button. The next press strikes.</summary>
    [Theory, InlineData(true), InlineData(false)]
    public void A_press_while_the_picture_shows_a_boss_spends_no_skill(bool isKey)
    {
        using var battle = Night(1025);
        Enemy(battle, new(5, 0));
        battle.Run(1);
        EventGamePlayManager.Emit(EventName.GamePlay.BossSpawn, battle.Enemy(100001, Hero.UnitTransform.Position + new Vector2(0, 16)).Stay());
        while (Lookout.Entering == null) Host.Step();
        battle.Run(.1f);
        var (casts, button) = (0, Scenes.Find<SkillButton>()!.btnSkill.OnWindow.Centre);
        Hero.Observer.Listen(UnitEventName.ActiveSkillSuccess, _ => casts++);
        for (var press = 0; press < 2; press++)
        {
            Input.Push(isKey ? new(InputKind.KeyDown, Key: Key.Space) : new(InputKind.PointerDown, button));
            battle.Run(.1f);
            Input.Push(isKey ? new(InputKind.KeyUp, Key: Key.Space) : new(InputKind.PointerUp, button));
            battle.Run(3);
            Assert.Equal(press, casts);
        }
    }

    /// <summary>He stays where he was put; golden arrows show the way.</summary>
    [Fact]
    public void A_press_for_nobody_sends_him_nowhere()
    {
        using var battle = Night(1001);
        BattleManager.BattleCustom.HeroCanMove = true;
        var start = Hero.UnitTransform.Position;
        Enemy(battle, new(0, 12));
        battle.Run(.5f);
        Assert.Equal((false, start), (Press(battle), Hero.UnitTransform.Position));
    }
}
