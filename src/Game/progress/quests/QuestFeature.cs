namespace Lanternhold;

sealed class QuestFeature : Feature
{
    public QuestFeature() : base(FeatureType.Quest) => (Window, News) = (ModalKey.Quest, QuestService.CountWaiting);

    public override void AtHome(SceneObject home) => Player.Get<PlayerDailyQuest>().Fill();
}
