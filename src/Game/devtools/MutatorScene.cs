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

/// <summary>The bad ideas of a season as the player will choose among them: <c>./play --scene Season</c>.</summary>
public sealed class SeasonScene : Component
{
    [Scene("Season")] static void Open() => new SceneObject("Season").Add<SeasonScene>();

    public override void OnCreate()
    {
        var list = Object.Add<Canvas>().Object;
        var column = new SceneObject("offer", list).Add<Column>();
        (column.anchor, column.width, column.height, column.y, column.gap) = (Anchor.Top, 900, 1300, 200, 16);
        column.Fill<MutatorItemView, DailyChallengeContainerConfig>("Prefabs/mutator_item", DailyChallengeMutatorService.GetCurrentDailyMutators(season: 1), (view, mutator) => view.SetData(mutator));
    }
}
