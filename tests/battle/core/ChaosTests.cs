namespace Lanternhold.Tests;

/// <summary>Nights in which anything happens at any time: whoever is in a list then stands and fights, and the morning finds nothing that belongs to the night.</summary>
public sealed class ChaosTests
{
    static readonly EffectID[] effects =
    [
        EffectID.Stun, EffectID.Freeze, EffectID.TimeStop, EffectID.Fear, EffectID.Root, EffectID.Slow, EffectID.Channeling, EffectID.Poison, EffectID.Burning,
        EffectID.Haste, EffectID.Shield, EffectID.InvincibleShield,
    ];

    static HeroDataContainer Hero => BattleManager.mainHero!;
    static IEnumerable<CharacterContainer> Fighters => BattleManager.allyList.Concat<CharacterContainer>(BattleManager.enemyList);

    [Theory, InlineData(1), InlineData(2), InlineData(3)]
    public void Whatever_a_night_brings_the_morning_finds_nothing_of_it(int seed)
    {
        using var battle = Battle.Start(seed: (ulong)seed);
        EconomyInGameService.CanClaimSilverWaveBonus = false;
        EconomyInGameService.AddCoin(100000);
        foreach (var barracks in (int[])[32001, 32002]) battle.Build(barracks, 3);
        var dice = new Random(seed);
        T Any<T>(IReadOnlyList<T> of) => of[dice.Next(of.Count)];
        int[] units = [.. Assets.Below("GamePlay/Unit").Select(path => path[(path.LastIndexOf('_') + 1)..]).Where(id => id.All(char.IsDigit)).Select(int.Parse).Order()];
        int[] troops = [.. units.Where(id => id.IsTroop())], foes = [.. units.Where(id => id.IsEnemy() || U.IsBoss(id) && !U.IsGuildBoss(id))];

        for (var night = 0; night < 4; night++)
        {
            battle.GoNight();
            for (var turn = 0; turn < 60; turn++)
            {
                battle.Run(dice.NextSingle() * .4f);
                BattleManager.mainBuilding!.ResetHealth();
                var somebody = Any<UnitBattleInterface>([Hero, .. Fighters]);
                switch (dice.Next(9))
                {
                    case 0 or 1: battle.Enemy(Any(foes), new(dice.Next(-6, 7), -13)); break;
                    case 2: BattleManager.SpawnAlly(Any(troops), 1, new(dice.Next(-5, 6), -8)); break;
                    case 3: EffectInGameService.AddEffect(EffectFactory.Get(Any(effects))!.SetDuration(dice.Next(1, 6)), somebody); break;
                    case 4: somebody.HealthChange(-99999); break;
                    case 5: somebody.HealthChangeWithOptionalEvent(-99999); break;
                    case 6: Hero.Observer.Emit(UnitEventName.ActiveSkillStart); break;
                    case 7: EventGamePlayManager.Emit(Any([EventName.GamePlay.OnLure, EventName.GamePlay.EndLure])); break;
                    case 8: Joystick.Stick = new(dice.Next(-1, 2), dice.Next(-1, 2)); break;
                }
                Assert.All(Fighters, unit => Assert.True(unit.Unit.IsActive && !BattleManager.IsDie(unit), $"{unit} is no fighter"));
            }
            Joystick.Stick = default;
            battle.KillAllEnemies();
            EventGamePlayManager.Emit(EventName.GamePlay.WinWave);
            // bosses lie there for a while
            battle.Run(6);
            Assert.InRange(Hero.CurrentHealth, 1, Hero.MaxHealth);
            Assert.Equal((false, ModeService.IsTownKnown ? 6.44f : 4.6f, 2.2f), (Hero.isDie, MathF.Round(Hero.GetStat(RPGStatType.MoveSpeed), 2), Hero.GetStat(RPGStatType.AttackRange)));
            Assert.Equal(BattleManager.allyList.Select(troop => troop.Unit).ToHashSet(), Scenes.FindAll<Unit>().Where(body => body is Fighter { IsActive: true } && body != Hero.Unit).ToHashSet());
            Assert.DoesNotContain(Scenes.FindAll<AutoDisable>(), thing => thing.IsActive);
        }
    }
}
