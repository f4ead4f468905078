namespace Lanternhold;

sealed class QuestFeature : Feature
{
    public QuestFeature() : base(FeatureType.Quest) => (Window, News, Pays) = (ModalKey.Quest, QuestService.CountWaiting, static () => QuestService.CountWaiting() > 0);

    public override void AtHome(SceneObject home) => Player.Get<PlayerDailyQuest>().Fill();
}
