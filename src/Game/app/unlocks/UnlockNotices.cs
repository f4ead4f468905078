namespace Lanternhold;

/// <summary>Tells at home what the campaign has opened.</summary>
sealed class UnlockNotices : Feature
{
    public UnlockNotices()
    {
        Turn = HomeTurn.Opened;
        Preview(() => new NotiUnlockFeatureProperty([FeatureType.BuildingResearch, FeatureType.Quest, FeatureType.ItemEquipment]));
    }

    public override void AtHome(SceneObject home)
    {
        FeatureService.BeginVisit();
        home.Add<NextNotice>();
    }

    public override Task<bool> Ask()
    {
        var reached = WorldMapService.GetStageMaxReached();
        FeatureService.CheckUnlockFeature2(reached, WorldMapService.IsPassed(reached) ? Condition.Win : Condition.Play);
        // the doors at home ask for their own notices; these have none
        foreach (var part in Features.All.SelectMany(feature => feature.Parts))
            if (FeatureService.IsUnlockFeature(part)) FeatureService.TryAddQueueUnlockFeature(part);
        return FeatureService.DequeueUnlockFeature();
    }
}

/// <summary>Who comes out of the last thing that was new is told of the next.</summary>
sealed class NextNotice : Component
{
    public override void OnCreate() => new Listeners { { EventName.Ui.PopModalHomeCheck, () => FeatureService.DequeueUnlockFeature().Forget("The next notice") } }.Begin(EventManager, WhileAlive);
}
