using static Lanternhold.RPGStatType;

namespace Lanternhold.Tests;

/// <summary>What cards with rules of their own promise in their texts, seen in two battles: with the card and without it.</summary>
public sealed class CardPromiseTests
{
    static HeroDataContainer Hero => BattleManager.mainHero!;

    static float[] Of(UnitBattleInterface unit, params ReadOnlySpan<RPGStatType> stats)
    {
        var seen = new float[stats.Length];
        for (var i = 0; i < seen.Length; i++) seen[i] = unit.GetStat(stats[i]);
        return seen;
    }

    /// <summary>Some go straight back to bed: the first who does not.</summary>
    static TroopsDataContainer Troop(int id = 21001)
    {
        for (var i = 0; i < 20; i++)
        {
            var troop = BattleManager.SpawnAlly(id, 1, new(3, -4))!;
            Host.Run(.1f);
            if (troop.CurrentHealth > 0) return troop;
        }
        throw new InvalidOperationException("Nobody stays up");
    }

    static float[] ByNight(Battle battle, Func<float[]> look)
    {
        battle.GoNight();
        battle.Run(.5f);
        return look();
    }

    static float[] Enemy(Battle battle, int id, params RPGStatType[] stats) => ByNight(battle, () => Of(battle.Enemy(id), stats));

    /// <summary>What is left of a blow when it hurts.</summary>
    static float[] Blow(Battle battle, Func<(UnitBattleInterface From, UnitBattleInterface To)> who) => ByNight(battle, () =>
    {
        var (from, to) = who();
        var damage = 0f;
        to.Observer.Listen(UnitEventName.TakeDamageSuccess, hit => damage = hit.finalDamage);
        BattleManager.TakeDamage(from, to);
        return [damage];
    });

    static float[] Silver(Action act)
    {
        var before = EconomyInGameService.coinInGamePlay;
        act();
        return [EconomyInGameService.coinInGamePlay - before];
    }

    /// <summary>For each card what is looked at, and how often as much of it there is with the card.</summary>
    static readonly Dictionary<int, (Func<Battle, float[]> Look, float[] Times)> promises = new()
    {
        [50027] = (static battle => { EconomyInGameService.SetCoin(5); return ByNight(battle, static () => Of(Hero, Attack)); }, [1.15f]),
        [50029] = (static battle => ByNight(battle, () =>
        {
            for (var i = 0; i < 4; i++) EventGamePlayManager.Emit(EventName.GamePlay.HeroRevive);
            return Of(Hero, RespawnCooldown, Attack, Health);
        }), [.7f, 1.3f, 1.3f]),
        [50034] = (static battle => [1 - CharacterService.PercentReduceEnemySpawn], [.92f]),
        [50036] = (static battle => [1 + BattleManager.mainBuilding!.GetStat(BuildingTargetCount)], [2]),
        [50037] = (static battle => { for (var i = 0; i < 3; i++) Troop(); return ByNight(battle, static () => Of(Hero, Health, Attack)); }, [1.03f, 1.03f]),
        [50038] = (static battle => { var tower = battle.Build(34001); return Of(tower, AttackRange, RangeDamage); }, [1.01f, 1.02f]),
        [50058] = (static battle => ByNight(battle, static () => Of(Hero, RespawnCooldown)), [.9f]),
        [50068] = (static battle => { for (var i = 0; i < 3; i++) Troop(); return ByNight(battle, static () => Of(BattleManager.allyList[0], Health, MeleeDamage)); }, [1.03f, 1.03f]),
        [50069] = (static battle => ByNight(battle, static () => Of(Troop(), MeleeDamage, Health)), [1.3f, 1.3f]),
        [50141] = (static battle => [.. Of(Troop(), Health), .. ByNight(battle, static () => Of(Troop(), Health, MeleeDamage))], [1, 1.15f, 1.15f]),
        // a part of his speed by day
        [50122] = (static battle => [.. Of(Hero, MoveSpeed), .. ByNight(battle, static () => Of(Hero, MoveSpeed))], [1, 1.14f]),
        [50129] = (static battle => [.. Of(Hero, MoveSpeed), .. ByNight(battle, static () => Of(Hero, MoveSpeed))], [1.15f, 1]),
        [50130] = (static battle => [.. Of(Troop(), MoveSpeed), .. ByNight(battle, static () => Of(Troop(), MoveSpeed))], [1.15f, 1]),
        [50144] = (static battle => Enemy(battle, 13001, MoveSpeed, Health), [.92f, 1]),
        [50145] = (static battle => Enemy(battle, 12001, RangeDamage), [.92f]),
        [50146] = (static battle => Enemy(battle, 12002, RangeDamage), [.9f]),
        [50147] = (static battle => Enemy(battle, 17001, Health), [.92f]),
        [50067] = (static battle => Blow(battle, () => (battle.Place(new(0, 18), unitId: 110001, stats: (MeleeDamage, 100)), Hero)), [.85f]),
        [50154] = (static battle => Blow(battle, () => (Troop(22001), battle.Enemy())), [1.1f]),
        [50155] = (static battle => Blow(battle, () => (battle.Enemy(), Troop())), [.92f]),
        [50156] = (static battle => Blow(battle, () => (battle.Enemy(), BattleManager.mainBuilding!)), [.92f]),
        [50158] = (static battle => { var tower = battle.Build(34001); return Blow(battle, () => (battle.Enemy(), tower)); }, [.92f]),
        [50031] = (static battle => ByNight(battle, static () => Silver(static () =>
        {
            EconomyInGameService.AddCoin(4);
            EventGamePlayManager.Emit(EventName.GamePlay.Building.TotalHouseBuildIncome, 4);
        })), [2]),
        [50028] = (static battle => ByNight(battle, () => Silver(() =>
        {
            for (var i = 0; i < 11; i++) Troop().HealthChange(-float.MaxValue);
            battle.Run(3);
            EconomyInGameService.AddCoin(2);
            EventGamePlayManager.Emit(EventName.GamePlay.FinishNight);
        })), [2]),
    };

    public static TheoryData<int> Cards => [.. promises.Keys];

    [Theory, MemberData(nameof(Cards))]
    public void It_keeps_its_promise(int card)
    {
        float[] See(Action? player)
        {
            using var battle = Battle.Start(103003, player: player).Trot();
            return promises[card].Look(battle);
        }

        var (with, without) = (See(() => RewardsService.RecieveManyRewards([new Reward(ResourceType.Card, card, 1)], isShowPopup: false)), See(null));
        Assert.Equal(promises[card].Times, with.Zip(without, static (own, plain) => MathF.Round(own / plain, 2)));
    }

    /// <summary>More lucky hits are worth something for everybody whom the card names: hero, troops and buildings.</summary>
    [Fact]
    public void Lucky_hits_hurt_more_whoever_lands_them()
    {
        using var battle = Battle.Start(103003, player: static () => Player.Get<PlayerCard>().AddCard(50014, 3));
        UnitBattleInterface[] all = [Hero, battle.Build(34001), BattleManager.mainBuilding!, Troop(), Troop(22001)];
        Assert.All(all, unit => Assert.True(unit.GetStat(CritChance) > 0 && unit.GetStat(CritDamage) > 0, $"{unit.UnitId}: {unit.GetStat(CritChance):0.##} chance, {unit.GetStat(CritDamage):0.##} more damage"));
    }
}
