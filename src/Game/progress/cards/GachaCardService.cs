/*
 * Tells the draws of cards which rewards may come, where their counts are kept, and when a card is
 * owned or full. The record of counts and the service read the same level table through
 * LevelTable, so both go by the same levels.
 */
namespace Lanternhold;

/// <summary>How often the player drew cards.</summary>
[Kept(DataPlayerType.PlayerGachaCard)]
public sealed class PlayerGachaCard : PlayerGachaLevel { protected override GachaLevelCollection Levels => GachaCardService.LevelTable; }

/// <summary>Draws of cards.</summary>
public sealed class GachaCardService : IGachaSystem
{
    public GachaCardService() => type = GachaMode.Card;

    internal static GachaLevelCollection LevelTable => Assets.Load<GachaLevelCollection>("Collection/gacha/gacha_card_bonus_weight_config")!;

    protected override PlayerGacha Counts => Player.Get<PlayerGachaCard>();
    protected override Event News => EventName.Shop.GachaCard;
    public override GachaLevelCollection Levels => LevelTable;

    /// <summary>
    /// Every card of the rarity weighs 1 and gives one fragment, whether the player has it, lacks
    /// it or has it at its last star.
    /// </summary>
    protected override IReadOnlyList<(Reward Reward, float Weight)> GetRewards(Rarity rarity) =>
        [.. CardService.GetAllCard().Where(card => card.rarity == rarity).Select(card => (new Reward(ResourceType.Card, card.id, 1, (int)rarity), 1f))];

    protected override void Report(GachaType type, int count, bool isFilm) => PublisherService.NotifyListener(SubjectType.GachaCardCount, count);

    /// <summary>
    /// A card that the player lacks is not full.
    /// </summary>
    public override bool IsFull(int id) => CardService.GetCard(id) is { } card && CardService.IsMax(card);

    protected override bool IsOwned(int id) => CardService.GetCard(id) != null;
}
