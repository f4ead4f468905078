namespace Lanternhold;

/// <summary>Errands, and the totals that belong to no other feature.</summary>
sealed class QuestFeature : Feature
{
    public QuestFeature() : base(FeatureType.Quest)
    {
        (Window, News) = (ModalKey.Quest, QuestService.CountWaiting);
        Total(SubjectType.SpendGold, () => (long)MoneyService.playerMoney.SpentDict.GetValueOrDefault((int)MoneyType.Gold));
        Total(SubjectType.EarnGold, () => (long)MoneyService.playerMoney.EarnDict.GetValueOrDefault((int)MoneyType.Gold));
        Total(SubjectType.Login, () => Player.Get<PlayerTime>().GetDayLogin());
    }

    public override void AtHome(SceneObject home) => QuestService.Begin();
}
