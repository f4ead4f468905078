namespace Lanternhold.Tests;

public class WallTests
{
    const int gate = 35002;

    static IEnumerable<BuildingWallView> Pieces => BuildingService.buildingDict.Values.Select(b => b.Unit.Object.Get<BuildingWallView>()).OfType<BuildingWallView>();

    static List<UnitBattleInterface> Targets(Vector2 at)
    {
        List<Collider> found = [];
        Physics.OverlapCircle(at, .1f, 1 << GameConstant.Faction.Layer.Building, found);
        return [.. found.Select(c => c.Object.Get<IUnitBody>()!.UnitOfBody!)];
    }

    [Fact]
    public void All_pieces_share_their_health_and_fall_as_one_each_night_anew()
    {
        using var battle = Battle.Start();
        Assert.Single(Pieces, p => p.Object.ActiveInHierarchy);
        var wall = battle.Build(gate);
        Assert.All(Pieces, p => Assert.True(p.Object.ActiveInHierarchy && p.unitBattleInterface.Level == 1));
        battle.Build(31001, 2);

        var fallen = 0;
        EventGamePlayManager.Listen(EventName.GamePlay.BuildingDie, () => fallen++);
        for (var night = 1; night <= 2; night++)
        {
            battle.GoNight();
            List<UnitBattleInterface> pieces = [.. Pieces.Select(p => Assert.Single(Targets(p.Object.Position)))];
            var whole = wall.MaxHealth;
            Assert.All(pieces, p => Assert.Equal((whole, whole), (p.CurrentHealth, p.MaxHealth)));
            foreach (var piece in pieces.Take(2)) BattleManager.TakeDamageRaw(whole / 2 - 10, piece);
            Assert.All(pieces, p => Assert.Equal(20, p.CurrentHealth));
            BattleManager.TakeDamageRaw(100, pieces[^1]);
            battle.Run(1);
            Assert.Equal(night, fallen);
            Assert.All(Pieces, p => Assert.True(p.levelView.IsRuin && Targets(p.Object.Position).Count == 0));
            BattleManager.TakeDamageRaw(100, pieces[0]);
            Assert.Equal(night, fallen);

            EventGamePlayManager.Emit(EventName.GamePlay.FinishNight);
            EventGamePlayManager.Emit(EventName.GamePlay.StartDay);
            battle.Run(1);
            Assert.All(Pieces, p => Assert.False(p.levelView.IsRuin));
        }
        Assert.Equal(wall, Assert.Single(Targets(wall.UnitTransform.Position)));
        // one price for the whole of it
        Assert.Equal(wall, Assert.Single(Pieces, p => p.buildSlot!.Shown != null).unitBattleInterface);
    }

    [Fact]
    public void The_gate_opens_for_friends_and_closes_behind_the_last_one_also_when_he_falls()
    {
        using var battle = Battle.Start();
        var at = battle.Build(gate).UnitTransform.Position;
        battle.GoNight();
        var door = Pieces.Select(p => p.door).OfType<BuildingCollisionDoor>().Single();

        var foe = SkillObjectTests.Enemy(battle, at + new Vector2(0, .8f));
        battle.Run(.1f);
        Assert.False(door.isOpen);
        Assert.False(PathGrid.Current!.IsFree(at));

        BareUnit Friend()
        {
            var friend = SkillObjectTests.Enemy(battle, at);
            friend.Unit.Object.Layer = GameConstant.Faction.Layer.Ally;
            return friend;
        }
        var (first, second) = (Friend(), Friend());
        battle.Run(.1f);
        Assert.True(door.isOpen);
        first.Unit.Object.Position += new Vector2(0, -5);
        battle.Run(.1f);
        Assert.True(door.isOpen);
        // his body forgets who he was before it leaves the doorway
        second.Unit.Object.Get<ICharacterPhysic>()!.RemoveUnit();
        second.Unit.Object.SetActive(false);
        foe.Unit.Object.SetActive(false);
        battle.Run(.1f);
        Assert.False(door.isOpen);
        Assert.True(PathGrid.Current.IsFree(at));

        // who is on his way around it is not called back when the last one before it falls
        var (knocks, goesAround) = (SkillObjectTests.Enemy(battle, at + new Vector2(0, .8f)), SkillObjectTests.Enemy(battle, at + new Vector2(5, .8f)));
        battle.Run(.1f);
        knocks.Unit.Object.SetActive(false);
        battle.Run(1);
        Assert.False(PathGrid.Current.IsFree(at));
        goesAround.Unit.Object.Position += new Vector2(5, 0);
        battle.Run(1);
        Assert.True(PathGrid.Current.IsFree(at));
    }

    [Fact]
    public void A_wall_can_rise_again_in_the_same_night()
    {
        using var battle = Battle.Start().Listen(EventName.GamePlay.BuildingRevive);
        var wall = battle.Build(gate);
        battle.GoNight();
        var piece = Targets(wall.UnitTransform.Position).Single();
        piece.HealthChange(-1e6f);
        battle.Run(1);
        wall.Unit.Object.Get<BuildingWallView>()!.Revive();
        battle.Run(.5f);
        Assert.Equal(0, piece.CurrentHealth);
        battle.Run(1);
        Assert.Equal(piece.MaxHealth, piece.CurrentHealth);
        Assert.True(battle.Heard(EventName.GamePlay.BuildingRevive));
        Assert.Single(Targets(wall.UnitTransform.Position));
    }
}
