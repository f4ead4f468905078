namespace Lanternhold.Tests;

public sealed class StickAndSkillTests : AnyHud
{
    [Fact]
    public void A_skill_that_is_ready_early_shines_once_it_is_over()
    {
        using var battle = Battle.Start(player: static () => ItemService.Equip(1009));
        battle.GoNight();
        var (hero, light) = (BattleManager.mainHero!, Scenes.FindAll<SkillButton>().Single().skillHighLight);
        bool Shines()
        {
            battle.Enemy(at: hero.UnitTransform.Position + new Vector2(0, -2));
            battle.Run(.3f);
            return light.IsActive;
        }
        Assert.True(Shines());
        hero.Observer.Emit(UnitEventName.ActiveSkillStart);
        hero.Observer.Emit(UnitEventName.ReductionActiveCooldown, 9999);
        battle.Run(.5f);
        Assert.False(Shines());
        battle.Run(WeaponServiceInGame.CurrentWeapon!.config.activeStatConfigs[1].activeValue);
        Assert.True(Shines());
    }

    [Fact]
    public void A_skill_that_sleeps_says_why()
    {
        using var battle = Battle.Start();
        battle.GoNight();
        var (hero, skill) = (BattleManager.mainHero!, Scenes.FindAll<SkillButton>().Single());
        battle.Run(1);
        Assert.Equal((1, false, false), (skill.btnSkill.opacity, skill.skillHighLight.IsActive, skill.rests.IsActive));
        battle.Enemy(at: hero.UnitTransform.Position + new Vector2(0, -2));
        battle.Run(.4f);
        Assert.Equal((1, true, false), (skill.btnSkill.opacity, skill.skillHighLight.IsActive, skill.heap.IsActive));
        BattleManager.TakeDamageRaw(hero.MaxHealth * 2, hero);
        // in a faster game he is back sooner
        Time.Scale = 2;
        battle.Run(1);
        Assert.Equal((false, true, $"{MathF.Ceiling(hero.respawn!.GetTimeRemaining() / 2)}"), (skill.heap.IsActive, skill.rests.IsActive, skill.rests.text));
    }

    [Fact]
    public void One_finger_leads_the_hero_while_another_aims_his_skill()
    {
        using var battle = Battle.Start();
        battle.GoNight();
        var hero = BattleManager.mainHero!;
        var (from, stick, skill) = (hero.UnitTransform.Position, Find("joystick").OnWindow.Centre, Find("button_action").OnWindow.Centre);
        List<Vector2> aims = [];
        var held = Vector2.Zero;
        hero.Observer.Listen(UnitEventName.ActiveSkillHoldDrag, at => held = at);
        hero.Observer.Listen(UnitEventName.ActiveSkillStart, () => aims.Add(held));

        Press(stick);
        Press(stick + new Vector2(90, 0), InputKind.PointerMove);
        battle.Run(1);
        Assert.True(hero.UnitTransform.Position.X > from.X + 1);

        var mark = new IndicatorActive();
        mark.SetData(hero, IndicatorActiveType.Area, 2);
        RangeView? Mark() => Scenes.FindAll<RangeView>().Find(r => r.Object.LocalScale.X == 2);
        var aim = Screen.Size / 2;
        Press(skill, pointer: 1);
        Assert.Null(Mark());
        Press(aim, InputKind.PointerMove, 1);
        Assert.True(Vector2.Distance(Camera.ToWorld(aim), Mark()!.Object.Position) < .3f);
        // for nobody it isn't spent
        Press(aim, InputKind.PointerUp, 1);
        Assert.Equal((0, null, GameConstant.NULL_VECTOR), (aims.Count, Mark(), held));
        Press(skill, pointer: 1);
        Press(aim, InputKind.PointerMove, 1);
        var expected = Camera.ToWorld(aim);
        battle.Enemy(at: hero.UnitTransform.Position);
        Press(aim, InputKind.PointerUp, 1);
        Assert.True(Vector2.Distance(expected, Assert.Single(aims)) < .3f);
        Assert.Null(Mark());
        Assert.Equal(GameConstant.NULL_VECTOR, held);

        // it cools down, and each night it is ready again
        Click("button_action");
        Assert.Single(aims);
        EventGamePlayManager.Emit(EventName.GamePlay.StartNight);
        battle.Enemy(at: hero.UnitTransform.Position);
        Click("button_action");
        Assert.Equal([aims[0], Vector2.Zero], aims);

        Press(stick, InputKind.PointerUp);
        Assert.Equal(Vector2.Zero, Joystick.Stick);
    }

    [Fact]
    public void A_sign_beside_the_stick_can_be_held_and_the_ground_there_leads_the_hero()
    {
        using var battle = Battle.Start();
        battle.Run(.2f);
        var tower = BuildingService.buildingDict.Values.First(b => b.UnitId == 34001);
        var sign = tower.UnitTransform.Position;
        BattleManager.mainHero!.UnitTransform.Position = sign + new Vector2(0, -1.5f);
        battle.Run(.1f);
        var area = Find("joystick");
        var (ground, plot) = (area.OnWindow.Centre, Camera.ToWindow(sign));
        (area.width, area.height) = (5000, 5000);
        void Lead(Vector2 from)
        {
            Press(from);
            Press(from + new Vector2(90, 0), InputKind.PointerMove);
            Assert.Equal(1, Joystick.Stick.X);
            Press(from, InputKind.PointerUp);
        }
        Lead(ground);
        // the stick itself goes before a sign below it
        var stick = Scenes.FindAll<HomeJoystick>().Single().stick;
        stick.WindowPosition += plot - stick.OnWindow.Centre;
        Lead(plot);

        battle.Run(1);
        Press(Camera.ToWindow(sign));
        battle.Run(4);
        Assert.Equal(1, tower.Level);
    }

    [Theory, InlineData(true), InlineData(false)]
    public void Beside_the_stick_a_mouse_leads_the_hero_to_its_place_and_a_thumb_moves_the_stick_there(bool isMouse)
    {
        using var battle = Battle.Start();
        battle.Run(.2f);
        var stick = Scenes.FindAll<HomeJoystick>().Single().stick;
        var beside = stick.OnWindow.Max + new Vector2(20, -20 - stick.OnWindow.Size.Y);
        if (isMouse) Press(beside, InputKind.PointerMove);
        Press(beside);
        battle.Run(.5f);
        Assert.Equal((isMouse, isMouse, !isMouse), (Joystick.IsPointing, Joystick.IsRiding, stick.OnWindow.Contains(beside)));
        Press(beside, InputKind.PointerUp);
    }

    [Fact]
    public void A_press_on_the_skill_that_comes_a_blink_too_early_counts()
    {
        using var battle = Battle.Start();
        battle.GoNight();
        var casts = 0;
        BattleManager.mainHero!.Observer.Listen(UnitEventName.ActiveSkillStart, () => casts++);
        void Space() { Input.Push(new(InputKind.KeyDown, default) { Key = Key.Space }); Host.Step(); }
        ProgressThread? wait = null;
        BattleManager.mainHero.Observer.Listen(UnitEventName.ActiveSkillSuccess, cast => wait = cast.cooldownThread);
        // into the empty night it costs nothing
        Space();
        battle.Run(1.1f);
        Assert.Equal(0, casts);
        battle.Enemy(at: BattleManager.mainHero.UnitTransform.Position + new Vector2(0, -2));
        Space();
        battle.Run(1);
        Space();
        Assert.Equal(1, casts);
        while (wait!.GetTimeRemaining() > .3f) battle.Run(.1f);
        battle.Enemy(at: BattleManager.mainHero.UnitTransform.Position + new Vector2(0, -2));
        Space();
        Assert.Equal(1, casts);
        battle.Run(.5f);
        Assert.Equal(2, casts);
        battle.Run(1);
        Assert.Equal(2, casts);
        // a guest who has stepped back before the finger is there: he strides up to him, and strikes
        while (wait.GetTimeRemaining() > 0) battle.Run(.1f);
        battle.KillAllEnemies();
        var guest = battle.Enemy(at: BattleManager.mainHero.UnitTransform.Position + new Vector2(0, -2));
        battle.Run(.3f);
        EffectInGameService.AddEffect(EffectFactory.Get(EffectID.Root)!.SetValue(0, 999), guest);
        guest.Observer.Emit(UnitEventName.Teleport, BattleManager.mainHero.UnitTransform.Position + new Vector2(0, -WeaponServiceInGame.CurrentWeapon!.active!.Near - 1.5f));
        battle.Run(1);
        Space();
        var button = Scenes.Find<SkillButton>()!;
        Assert.Equal((2, false, true), (casts, button.skillHighLight.IsActive, button.kept.IsActive));
        battle.Run(1);
        Assert.Equal(3, casts);
    }

    [Fact]
    public void Who_falls_while_he_aims_casts_nothing_and_neither_does_who_pauses()
    {
        using var battle = Battle.Start();
        battle.GoNight();
        var hero = BattleManager.mainHero!;
        var casts = 0;
        hero.Observer.Listen(UnitEventName.ActiveSkillStart, () => casts++);
        BackKeyManager.Pause().Forget();
        battle.Run(1);
        Input.Push(new(InputKind.KeyDown, default) { Key = Key.Space });
        Host.Step();
        UILoader.TopModal!.OnPressPop().Forget();
        battle.Run(1);

        var mark = new IndicatorActive();
        mark.SetData(hero, IndicatorActiveType.Area, 2);
        bool IsMarked() => Scenes.FindAll<RangeView>().Exists(r => r.Object.LocalScale.X == 2);
        Press(Find("button_action").OnWindow.Centre);
        Press(Screen.Size / 2, InputKind.PointerMove);
        Assert.True(IsMarked());
        hero.HealthChange(-1e6f);
        battle.Run(.2f);
        Assert.False(IsMarked());
        Press(Screen.Size / 2, InputKind.PointerUp);
        Assert.False(IsMarked());
        Assert.Equal(0, casts);
    }
}
