namespace Lanternhold;

/// <summary>How often the player drew cards.</summary>
[Kept(DataPlayerType.PlayerGachaCard)] public sealed class PlayerGachaCard : PlayerGacha;

/// <summary>Draws of cards.</summary>
public sealed class GachaCardService : IGachaSystem
{
    public GachaCardService() => type = GachaMode.Card;

    protected override GachaTypeCollection Config => Assets.Load<GachaTypeCollection>("Collection/gacha/gacha_card_type_config")!;
    protected override PlayerGacha Counts => Player.Get<PlayerGachaCard>();
    protected override Event News => EventName.Shop.GachaCard;

    protected override IReadOnlyList<(Reward Reward, float Weight)> GetRewards(Rarity rarity) =>
        [.. CardService.GetAllCard().Where(card => card.rarity == rarity).Select(card => (new Reward(ResourceType.Card, card.id, 1, (int)rarity), 1f))];

    protected override void Report(GachaType type, int count) => PublisherService.NotifyListener(SubjectType.GachaCardCount, count);

    public override bool IsFull(int id) => CardService.GetCard(id) is { } card && CardService.IsMax(card);

    public override int CountOwned(int id) => (int)(CardService.GetCard(id)?.count ?? 0);
}
