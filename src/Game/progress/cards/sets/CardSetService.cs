namespace Lanternhold;

/// <summary>The player's hands. The one in use is kept here only when he changes to another.</summary>
[Kept(DataPlayerType.PlayerCardSet)]
public sealed class PlayerCardSet : PlayerRecord
{
    /// <summary>By the number of the set: the card of each place.</summary>
    [Key("0")] public Dictionary<int, Dictionary<int, int>> cardSetList = [];

    [Key("1"), Range(1, CardSetService.Count)] public int currentSetPick = 1;
}

/// <summary>Several hands of cards, between which the player changes with one press.</summary>
public static class CardSetService
{
    public const int Count = 5;

    public static int CurrentSet => Player.Get<PlayerCardSet>().currentSetPick;

    public static bool CheckSetUnlock(int setId) => Player.Get<PlayerCardSetPack>().IsUnlocked(setId);

    public static string GetLocalizeSetName(int setId) => Texts.Get("cardset", "set", setId);

    /// <summary>Takes up another hand. A new one begins with the cards of the one before.</summary>
    public static void EquipSet(int setId)
    {
        if (setId == CurrentSet || !CheckSetUnlock(setId)) return;
        var sets = Player.Change<PlayerCardSet>();
        var before = sets.cardSetList[sets.currentSetPick] = new(CardService.GetCardEquipDictionary());
        sets.currentSetPick = setId;
        CardService.SetHand(sets.cardSetList.GetValueOrDefault(setId) ?? before);
        EventManager.Emit(EventName.CardSet.EquipSet, setId);
    }
}
