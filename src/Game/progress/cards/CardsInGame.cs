namespace Lanternhold;

/// <summary>Lets the player's cards act in a battle, each from its beginning to its end. What they do is in their own classes.</summary>
public static class CardsInGame
{
    static readonly List<CardBase> all = [];

    static CardsInGame() => Host.AtEnd(RemoveCards);

    /// <summary>The hero has his weapon then.</summary>
    [After(typeof(WeaponServiceInGame.Service))]
    internal sealed class Service() : BattleService(InitAllCardActive, Finish, Beginning.Map);

    public static void InitAllCardActive()
    {
        RemoveCards();
        foreach (var card in CardService.GetAllItem())
            if (CardService.GetCardInfo(card.id) is { } config && CardFactory.Begin(config, card.star) is { } begun) all.Add(begun);
        BattleDay.At(Beginning.Boons, Give);
    }

    static void Give() { foreach (var card in all) card.Give(); }

    static void Finish()
    {
        foreach (var card in CardService.GetAllEquips())
            TrackingService.Send("card_battle", ("battle_id", BattleManager.GetLastBattleId), ("card_name", CardService.GetNameLocalize(card.id)),
                ("rarity", CardService.GetCardRarity(card.id).ToString()), ("card_level", $"{card.star}"));
        RemoveCards();
    }

    public static void RemoveCards()
    {
        foreach (var card in all) card.Remove();
        all.Clear();
    }
}
