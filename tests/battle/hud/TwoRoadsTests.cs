/*
 * Plays the first part of a night on chosen stages and checks where the player's arrow leads when
 * two crowds come at once, or only one. Both tests begin the night first and then run the battle
 * in quarter seconds until the shared state of TwoRoads or Siege changes.
 */
namespace Lanternhold.Tests;

public sealed class TwoRoadsTests : AnyHud
{
    /// <summary>Both are read, in the same form, and it is for him to choose: arrows follow him, and only who rides nowhere is led to those who cost most.</summary>
    [Theory, InlineData(102005, 0), InlineData(102005, 1), InlineData(102005, null), InlineData(105005, 0), InlineData(105005, 1), InlineData(106005, null)]
    public void Arrows_lead_to_those_of_two_crowds_to_whom_the_player_rides(int stage, int? rides)
    {
        using var battle = RoadGuardTests.Start(stage);
        battle.GoNight();
        var (way, warning) = (Scenes.Find<WayToFight>()!, Scenes.Find<CastleUnderAttackWarning>()!);
        // The limit of 12 on Time.Now makes a choice that never opens fail at the assertion below
        // instead of looping on.
        for (var until = Time.Now + 12; !TwoRoads.IsOpen && Time.Now < until;) battle.Run(.25f);
        // the first of them have hardly come
        battle.Run(1);
        Assert.True(TwoRoads.IsOpen);
        Assert.Equal((true, 2), (warning.banner.IsActive, Scenes.FindAll<RoadCall>().Count(static call => call.Object.ActiveInHierarchy)));
        Assert.All(Scenes.FindAll<RoadCall>(), static call => Assert.DoesNotContain(call.Object.GetAll<Text>(), static text => text.Squeezed));
        Assert.Equal((null, null), (way.Fight, Siege.Next));
        Assert.DoesNotContain(Scenes.FindAll<FrontMarker>(), static mark => mark.Object.ActiveInHierarchy && mark.Front != null && mark.IsCalling);
        // With rides = 1 the call that is child 1 of its parent is clicked, and TwoRoads.Calls[1]
        // is expected below, so children and calls have to keep one order.
        if (rides is { } one) Scenes.FindAll<RoadCall>().Single(call => call.Object.Parent!.Children[one] == call.Object).Touch.Click!(new());
        battle.Run(rides == null ? 3 : .6f);
        var answer = TwoRoads.Answer!;
        // Tuples compare from the left: without a choice a call for a star wins whatever its
        // Light, which decides only between equals.
        Assert.Equal(rides is { } meant ? TwoRoads.Calls[meant] : TwoRoads.Calls.MaxBy(static call => (call.IsForStar, call.Light)), answer);
        Assert.Equal(answer.Guest, way.Fight);
    }

    /// <summary>Soldiers and towers hold the other road.</summary>
    [Fact]
    public void A_night_with_one_crowd_has_one_call_and_its_arrow()
    {
        using var battle = RoadGuardTests.Start(104005);
        battle.GoNight();
        var (way, guard, led) = (Scenes.Find<WayToFight>()!, Scenes.Find<RoadGuard>()!, 0);
        for (var until = Time.Now + 15; Time.Now < until && Siege.First == null; battle.Run(.25f))
        {
            Assert.Empty(TwoRoads.Calls);
            if (guard.Awaited is not var (guest, _)) continue;
            Assert.Equal(guest, Siege.Next);
            // Each hit is one step of a quarter second, so more than 4 means at least five steps
            // with the arrow on the awaited guest.
            if (way.Fight == guest) led++;
        }
        Assert.True(led > 4, $"{led}");
    }
}
