namespace Lanternhold;

/// <summary>A night with the bad ideas of a daily challenge at their worst: those of a season, or one alone: <c>./play --scene Mutators --only 13</c>.</summary>
public sealed class MutatorScene : LongNight
{
    [Scene("Mutators")] static void Open() => new SceneObject("Mutators").Add<MutatorScene>();

    protected override IModeGamePlay Mode => new CampaignInterface(101003);

    protected override void Begin()
    {
        var all = Scenery.Only == null ? DailyChallengeMutatorService.GetCurrentDailyMutators(season: 1) : DailyChallengeStatCollection.Current!.dataGroups.ToList();
        foreach (var id in Scenery.Choose(all.Select(mutator => mutator.id))) DailyChallengeMutatorService.AddChallenge(id, Rarity.Divine);
    }
}
