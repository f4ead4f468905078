using static Lanternhold.EnumBase.Rarity;

namespace Lanternhold;

// What can be done about the boss of the coming night: who rides well gets on with him sooner, who does not has fewer others to look after.

[Favor(242, Divine)]
sealed class LongYawn : FavorBase
{
    protected override void OnInit() => Hear(EventName.GamePlay.BossEnters, static boss => boss.Unit.Get<BossActs>()?.Tire());

    public override FavorNow? Now => new("lamp", $"{BossActs.Acts}", $"{BossActs.Acts - 1}");
}

[Favor(243, Divine)]
sealed class FullBeds(float part) : FavorBase
{
    protected override void OnInit() => CharacterService.PercentReduceEnemySpawn += part;
    protected override void OnRemove() => CharacterService.PercentReduceEnemySpawn -= part;
    protected override void OnStartNight() => BossWords.Tell(Texts.Get("battle", "in_bed", Coming(-part) - Coming()), BossTrick.saved);

    public override FavorNow? Now => Coming() is > 0 and var all ? new("people", $"{all}", $"{Coming(part)}") : null;

    /// <summary>His people, if that part more of them stayed away.</summary>
    static int Coming(float less = 0) => (ModeService.GetSpawnDataByWave()?.enemies ?? []).Where(static entry => !U.IsBoss(entry.enemyId)).Sum(entry => entry.NumberAt(CharacterService.PercentReduceEnemySpawn + less));
}
