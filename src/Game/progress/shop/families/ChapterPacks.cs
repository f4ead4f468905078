namespace Lanternhold;

[Kept(DataPlayerType.PlayerChapterPack)] public sealed class PlayerChapterPack : PlayerPackBase;

/// <summary>A parcel for each map that the player has lit up: its number is world × 1000 + map. The next one is there to look forward to.</summary>
public sealed class ChapterPacks() : PackFamily("chapter_pack", OfferType.ChapterPack, () => PackFamilies.Load<PackConfig>("ChapterPackCollection"), Player.Get<PlayerChapterPack>)
{
    static bool IsOpen(PackTemplateConfig pack)
    {
        var next = WorldMapService.StageDifficultyOriginId(WorldMapService.GetNextStageMaxReached());
        return pack.id < WorldMapService.WorldId(next) * 1000 + WorldMapService.MapId(next) || WorldMapService.GetStageMaxReached() >= next;
    }

    public override IReadOnlyList<PackTemplateConfig> Packs =>
        [.. base.Packs.Where(IsOpen).OrderBy(pack => GetWay(pack) == null).ThenBy(pack => pack.id), .. base.Packs.Where(pack => !IsOpen(pack)).Take(1)];

    public override string? GetLock(PackTemplateConfig pack) =>
        IsOpen(pack) ? null : Texts.Get("shop", "pass_world_map_x_to_open", pack.id / 1000, pack.id % 1000);
}
