namespace Lanternhold;

// what nobody can do yet is not asked for
[After(typeof(CampaignFeature))]
sealed class QuestFeature : Feature
{
    public QuestFeature() : base(FeatureType.Quest)
    {
        (Window, News) = (ModalKey.Quest, QuestService.CountWaiting);
        (Pays, Collect) = (static () => QuestService.CountWaiting() > 0, QuestService.ClaimAll);
        IsPaidInBattle = true;
    }

    /// <summary>The first battle counts: it is fought before anybody comes home.</summary>
    public override Task AtStart()
    {
        Player.Get<PlayerDailyQuest>().Fill();
        return Task.CompletedTask;
    }

    public override (long, string)? LookAhead() => Player.Get<PlayerWeeklyQuest>() is { Chests: [.., var last] } week && week.ChestPoint < last.chestPoint
        ? (week.TimeLeft, Texts.Get("quest", "ahead", week.ChestPoint, last.chestPoint, TimeUtils.Shorten(week.TimeLeft))) : null;

    public override void AtHome(SceneObject home)
    {
        var today = Player.Get<PlayerDailyQuest>();
        // saves of players who know their errands may be older than the note that they have begun
        if (IsUnlocked && !IsMet && !today.hasBegun) foreach (var list in QuestService.Lists) list.Begin();
        today.Fill();
        ScreenErrands.ReportVisit(today);
    }
}
