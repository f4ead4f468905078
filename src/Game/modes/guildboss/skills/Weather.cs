using static Lanternhold.BossGuildAbilityParam;

namespace Lanternhold;

// What flies and lies about: sneezes, the night lamp, the words of a story.

/// <summary>Sneezes to marked places, first to where the hero is. What comes down there makes ill and slow, and more so who goes to the next puddle or stays.</summary>
public sealed class BossGuildAbility10016() : BossGuildAbilityLogic(BossGuildAbilityType.VenomSwamp, 4)
{
    const float seen = .5f, speed = 10;
    const int worst = 999;

    /// <summary>After this part of an illness a puddle renews it: who stands there does not get well.</summary>
    const float renews = .9f;

    readonly BezierAttack attack = new();
    EffectBase? slow;

    protected override void OnInit() => slow ??= EffectFactory.Get(EffectID.Slow)?.SetData(RPGStatType.MoveSpeed, RPGStatModType.BasePercent, GetParamValue(Slow_Percent), GetParamValue(Duration_Slow), this);

    protected override async Task Loop()
    {
        SoundManager.Play(SoundGuildBoss.boss_skill_4, durationFade: .05f);
        var (number, lasts) = ((int)GetParamValue(Number_Projectile), GetParamValue(Duration_Anim_Skill_Loop));
        for (var i = 0; i < number; i++)
        {
            Sneeze(i < boss.horns.Count ? boss.horns[i] : unit.View.Place(UnitView.ActivePoint), i == 0 ? Hero?.Position : null).Forget($"{type} of {unit}");
            await Seconds(lasts / number);
        }
    }

    async Task Sneeze(SceneObject from, Vector2? at)
    {
        if (BossGuildArena.Instance is not { } arena || Warn(at ?? arena.GetRandomMapInsidePosition()) is not { } mark) return;
        await Seconds(seen);
        if (Lay("", from.Position) is not { } drop) return;
        attack.Run(mark.Object, drop.Object, speed, () =>
        {
            var place = drop.Object.Position;
            drop.ShowImpact(place);
            End();
            if (Lay("_poison", place, Soil, GetParamValue(Duration_Skill), stays: true) is { } puddle) Steep(puddle).Forget("Those who stand in a puddle");
            SoundManager.PlayOneShot(SoundGuildBoss.boss_skill_4_impact);
        }, End);

        void End()
        {
            mark.Object.SetActive(false);
            drop.Object.SetActive(false);
        }
    }

    async Task Steep(BattleComponent puddle)
    {
        while (true)
        {
            await Wait.Seconds(renews * GetParamValue(Duration_Poison), Clock.Scaled, puddle.WhileActive);
            foreach (var whom in puddle.unitStay.ToArray()) Soil(whom);
        }
    }

    void Soil(UnitBattleInterface whom)
    {
        Poison(whom, GetParamValue(Duration_Poison), worst);
        EffectInGameService.AddEffect(slow, whom);
    }
}

/// <summary>Puts the light out. Only beside the night lamp nobody falls ill, and it does not stay where it is.</summary>
public sealed class BossGuildAbility10017() : BossGuildAbilityLogic(BossGuildAbilityType.PoisonMist, 2)
{
    const int worst = 999;

    readonly MoveToPosition2 wander = new();
    Use mark;

    protected override void OnStartLogic() => SoundManager.PlayOneShot(SoundGuildBoss.boss_skill_2_start);

    protected override Task Loop()
    {
        if (BossGuildArena.Instance is { } arena) mark = new(Warn(arena.Centre)?.Object);
        return base.Loop();
    }

    protected override void Execute()
    {
        mark.End();
        if (BossGuildArena.Instance is not { } arena || Lay("", arena.Centre, seconds: GetParamValue(Duration_Skill), stays: true) is not { } lamp) return;
        Wander().Forget("The night lamp");
        Sicken().Forget("Those without a light");

        async Task Wander()
        {
            while (true)
            {
                await Wait.Seconds(GetParamValue(Interval_Move), Clock.Scaled, lamp.WhileActive);
                wander.Execute(lamp.Object, arena.GetRandomMapInsidePosition(), GetParamValue(Speed_Projectile), isRotate: false);
            }
        }

        async Task Sicken()
        {
            while (true)
            {
                await Wait.Seconds(GetParamValue(Interval_Deal_Damage), Clock.Scaled, lamp.WhileActive);
                foreach (var whom in (UnitBattleInterface?[])[BattleManager.mainHero, .. BattleManager.allyList])
                    if (!BattleManager.IsDie(whom) && !lamp.IsExist(whom)) Poison(whom, GetParamValue(Duration_Poison), worst, GetParamValue(Interval_Poison_Execute));
            }
        }
    }
}

/// <summary>Reads aloud, and the words fly: all the same way, towards the hero. Each stops at the first whom it touches.</summary>
public sealed class BossGuildAbility10018() : BossGuildAbilityLogic(BossGuildAbilityType.SwampBlossom, 1, isNanny: true)
{
    /// <summary>Seconds for which a word can be read before it flies.</summary>
    const float read = .6f;

    readonly MoveToPosition attack = new();

    /// <summary>Each place is used once before any is used again.</summary>
    readonly List<SceneObject> places = [];

    protected override void OnStartLogic()
    {
        places.Clear();
        SoundManager.PlayOneShot(SoundGuildBoss.boss_skill_6);
    }

    protected override async Task Loop()
    {
        var (number, lasts) = ((int)GetParamValue(Number_Projectile), GetParamValue(Duration_Anim_Skill_Loop));
        for (var i = 0; i < number; i++)
        {
            Send().Forget($"{type} of {unit}");
            await Seconds(lasts / number);
        }
    }

    async Task Send()
    {
        if (places.Count == 0) places.AddRange(boss.pages);
        var reader = boss.book ?? unit.View.Place(UnitView.ActivePoint);
        var from = reader;
        if (places.Count > 0) places.Remove(from = Rng.Game.Pick(places));
        var (speed, lasts) = (GetParamValue(Speed_Projectile), GetParamValue(Duration_Exits_Projectile));
        var word = new Use();
        word = new(Lay("", from.Position, whom =>
        {
            Hit(whom);
            word.End();
        }, read + lasts)?.Object);
        await Seconds(read);
        var way = ((Hero?.Position ?? reader.Position) - reader.Position).Direction();
        if (word.Lasts) attack.Execute(word.Thing, word.Thing!.Position + way * speed * lasts, speed, word.End, word.End);
    }
}
