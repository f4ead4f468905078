using System.Text.RegularExpressions;

namespace Lanternhold.Tools;

/// <summary>
/// The tables of weapons and building sets in docs/balance.md: the same player, with nothing else, on the same stage with each of them.
/// <code>dotnet run --project tools/balance -c Release -- weapons [stage] [seeds] [player] [numbers]</code>
/// </summary>
static class Gear
{
    /// <param name="Hurt">How many times the Gloam took all of the hero's health in a minute.</param>
    sealed record Tried(string Name, float Nights, float Damage, float Hurt);

    public static void Weapons(int stage, int seeds, string player, string only) => Compare(stage, seeds, player, only,
        () => ItemService.GetAllId().Where(id => ItemService.ItemTypeEnum(id) == ItemType.Weapon), id => ItemService.Equip(id), ItemService.GetNameLocalize, "hero");

    public static void Sets(int stage, int seeds, string player, string only) => Compare(stage, seeds, player, only,
        BuildingSetViewInfoService.GetBuildingSetViewIds, BuildingSetService.UnlockSet, BuildingSetService.GetLocalizeSetName, "");

    /// <summary>
    /// What the perks of all other things do: with each of them at Divine, how many castles the Gloam would have wrecked in a battle, and what else came of it.
    /// <code>dotnet run --project tools/balance -c Release -- perks [stage] [seeds] [player] [numbers]</code>
    /// </summary>
    public static void Perks(int stage, int seeds, string player, string only)
    {
        Host.Start();
        var ids = ItemService.GetAllId().Where(id => ItemService.ItemTypeEnum(id) != ItemType.Weapon && (only == "" || only.Split(',').Contains($"{id}"))).ToList();
        Host.End();
        Console.WriteLine("| | castles lost | friends before the last night | damage a minute |\n|---|---|---|---|");
        foreach (var id in ids.Prepend(0))
        {
            var (lost, friends, damage, seconds, name, troops) = (0f, 0, 0f, 0f, "nothing", 0);
            for (var seed = 1; seed <= seeds; seed++)
            {
                var battle = SmallPlayer.Play(stage, Strength.Named(player), (ulong)seed, castle: 12, before: () =>
                {
                    if (id > 0) ItemService.Equip(id, Rarity.Divine);
                    EventGamePlayManager.Listen(EventName.GamePlay.FinishNight, () => troops = BattleManager.allyList.Count);
                }, after: _ =>
                {
                    if (id > 0) name = $"{id} {ItemService.GetNameLocalize(id)}";
                    friends += troops;
                    damage += StatisticInGameService.GetDealDamageStatistic().Sum(record => record.Value.dealDamage);
                });
                if (battle.Fault != "") Console.Error.WriteLine($"{name}, seed {seed}: {battle.Fault}");
                lost += battle.Nights.Sum(night => night.Lost);
                seconds += battle.Nights.Sum(night => night.Seconds);
            }
            Console.WriteLine($"| {name} | {lost / seeds:0.00} | {friends / seeds} | {damage / seconds * 60:0} |");
        }
    }

    /// <summary>
    /// What each favor does for somebody who has it from the first day on, and no other: how many castles the Gloam would have wrecked, the silver that came in, and its own part of all damage.
    /// <code>dotnet run --project tools/balance -c Release -- favors [stage] [seeds] [player] [rarities] [numbers]</code>
    /// </summary>
    public static void Favors(int stage, int seeds, string player, string rarities, string only)
    {
        Host.Start();
        var rows = Assets.Load<FavorCollection>()!.dict.Where(pool => rarities.Contains($"{pool.Key}")).SelectMany(static pool => pool.Value.poolList, static (pool, id) => (Id: id, Rarity: (Rarity)pool.Key))
            .Where(row => only == "" || only.Split(',').Contains($"{row.Id}")).ToList();
        var before = WorldMapService.GetStageIdList(Difficulty.Easy, isCheckLimit: false).LastOrDefault(other => other < stage, WorldMapService.firstStage);
        Host.End();
        Console.WriteLine("| favor | | castles lost | silver | its damage |\n|---|---|---|---|---|");
        foreach (var (id, rarity) in rows.Prepend((0, default)))
        {
            var (lost, silver, own, all, name) = (0f, 0f, 0f, 0f, "nothing");
            for (var seed = 1; seed <= seeds; seed++)
            {
                var battle = SmallPlayer.Play(stage, Strength.Named(player), (ulong)seed, castle: 12, before: () =>
                {
                    WorldMapService.SetStagePlayingAfterWinning(before);
                    EventGamePlayManager.Listen(EventName.GamePlay.AfterInitGamePlayDelaySecond, () =>
                    {
                        if (FavorService.GetFavorStatConfig(id, rarity) is { } row) EventGamePlayManager.Emit(EventName.GamePlay.PickFavor, row);
                        // nothing lies on the table in the mornings to come
                        for (var wave = 1; wave < 20; wave++) ResumeCampaignService.Favors.Add(new() { wave = wave });
                    });
                }, after: _ =>
                {
                    if (FavorService.GetFavorStatConfig(id, rarity) is { } row) name = $"{row.Name}: {Regex.Replace(row.GetLocalize("", row.Values(FavorService.Scale)), "<.*?>", "")}";
                    all += StatisticInGameService.GetDealDamageStatistic().Sum(static record => record.Value.dealDamage);
                    own += StatisticInGameService.GetDealDamageStatistic().Where(record => record.Key == $"favor_{id}").Sum(static record => record.Value.dealDamage);
                });
                if (battle.Fault != "") Console.Error.WriteLine($"{id} {rarity}, seed {seed}: {battle.Fault}");
                lost += battle.Nights.Sum(static night => night.Lost);
                silver += battle.Silver;
            }
            Console.WriteLine($"| {id} {rarity} | {name} | {lost / seeds:0.00} | {silver / seeds:0} | {own / all:0.0%} |");
        }
    }

    /// <param name="source">Whose damage counts; everybody's if it is empty.</param>
    static void Compare(int stage, int seeds, string player, string only, Func<IEnumerable<int>> all, Action<int> wear, Func<int, string> name, string source)
    {
        Host.Start();
        var ids = all().Where(id => only == "" || only.Split(',').Contains($"{id}")).ToList();
        var names = ids.ConvertAll(id => $"{id} {name(id)}");
        Host.End();
        var rows = ids.Select((id, i) => Try(names[i], stage, seeds, Strength.Named(player), () => wear(id), source)).ToList();
        var median = rows.Select(row => row.Damage).Order().ElementAt(rows.Count / 2);
        Console.WriteLine("| | nights held | damage a minute | beside the median | his own health lost a minute |\n|---|---|---|---|---|");
        foreach (var row in rows.OrderByDescending(row => row.Damage)) Console.WriteLine($"| {row.Name} | {row.Nights:0.0} | {row.Damage:0} | {row.Damage / median:0.00} | {row.Hurt:0%} |");
    }

    static Tried Try(string name, int stage, int seeds, Strength strength, Action wear, string source)
    {
        var (nights, damage, seconds, hurt) = (0f, 0f, 0f, 0f);
        for (var seed = 1; seed <= seeds; seed++)
        {
            var battle = SmallPlayer.Play(stage, strength, (ulong)seed, before: () =>
                {
                    wear();
                    EventGamePlayManager.Listen(EventName.GamePlay.AfterInitGamePlayDelaySecond, () => BattleManager.mainHero!.Observer.Listen(UnitEventName.WasAttacked, hit => hurt += hit.finalDamage / hit.defender.MaxHealth));
                },
                after: _ => damage += StatisticInGameService.GetDealDamageStatistic().Where(record => record.Key.StartsWith(source)).Sum(record => record.Value.dealDamage));
            if (battle.Fault != "") Console.WriteLine($"{name}, seed {seed}: {battle.Fault}");
            nights += battle.Nights.Count - (battle.Won ? 0 : 1);
            seconds += battle.Nights.Sum(night => night.Seconds);
        }
        return new(name, nights / seeds, damage / seconds * 60, hurt / seconds * 60);
    }
}
