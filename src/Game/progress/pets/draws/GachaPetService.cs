namespace Lanternhold;

/// <summary>How often the player drew pets.</summary>
[Kept(DataPlayerType.PlayerGachaPet)]
public sealed class PlayerGachaPet : PlayerGachaLevel
{
    protected override GachaLevelCollection Levels => GachaPetService.LevelTable;
    protected override void OnLevel(GachaLevelConfig level) => Player.Get<PlayerPet>().AddSlot(level.unlockBattleSlot);
}

/// <summary>Draws of pets: golden ones bring them, plain ones a piece.</summary>
public sealed class GachaPetService : IGachaSystem
{
    public GachaPetService() => type = GachaMode.Pet;

    internal static GachaLevelCollection LevelTable => Assets.Load<GachaLevelCollection>("Collection/gacha/gacha_pet_bonus_weight_config")!;

    protected override PlayerGacha Counts => Player.Get<PlayerGachaPet>();
    protected override Event News => EventName.Shop.GachaPet;
    public override GachaLevelCollection Levels => LevelTable;

    /// <summary>How rare a pet is, the golden draws say. There are no common ones: instead, a piece of a rare one comes.</summary>
    protected override IReadOnlyList<(Reward Reward, float Weight)> GetRewards(Rarity rarity) => rarity == Rarity.Common
        ? [.. GetRewards(Rarity.Rare).Select(pet => (new Reward(ResourceType.PetFragment, pet.Reward.resId, 1, (int)Rarity.Rare), 1f))]
        : [.. GetContainer(GachaType.Premium, int.MaxValue).gachaConfigs.Where(config => config.reward.resRarity == (int)rarity).Select(config => (config.reward, 1f))];

    protected override void Report(GachaType type, int count, bool isFilm) => PublisherService.NotifyListener(SubjectType.GachaPet, count);

    protected override bool IsOwned(int id) => PetService.GetPetData(id) != null;

    /// <summary>The level of luck that opens a place beside the hero; the first place is 0.</summary>
    public static int GetLevelUnlockSlot(int slotId)
    {
        var (rows, open) = (LevelTable.dataGroups, 0);
        return (Array.Find(rows, row => (open += row.unlockBattleSlot) >= slotId) ?? rows[^1]).level;
    }
}
