/*
 * Works the map editor as its user does, with pointer and keys pushed into Input, and checks the
 * open map, its undo steps and the files it writes. Open prepares the host and brings up the
 * editor scene; Pull then turns places on the map into pointer events and lets the host handle
 * them. The state lies in the static MapEditorService, so it outlasts a change of scene, and the
 * play tests rely on that. Changes made directly on the map become a step only through
 * MapEditorService.Commit. Tests that save first take a ContentCopy.
 */
namespace Lanternhold.Tests;

public sealed class MapEditorTests
{
    /// <summary>
    /// Asked of the service at each use, so it follows when another map is opened.
    /// </summary>
    static MapEditorConfig Map => MapEditorService.mapEditor;

    static void Open(string name)
    {
        Host.Start();
        DataPlayer.InitNew();
        Scenery.Register();
        MapEditorService.Open(name);
        Scenes.Load(SceneConstant.MapEditor).Forget();
        // The load isn't awaited; running the host for a moment lets it finish.
        Host.Run(.1f);
    }

    /// <summary>
    /// Moves in four equal parts, the last one ending on the target: from 0 to 4 it passes 1, 2, 3
    /// and 4. With both places the same it is a plain press, which other tests use to choose
    /// things.
    /// </summary>
    static void Pull(Vector2 from, Vector2 to)
    {
        Input.Push(new(InputKind.PointerDown, Camera.ToWindow(from)));
        for (var part = 1; part <= 4; part++) Input.Push(new(InputKind.PointerMove, Camera.ToWindow(Vector2.Lerp(from, to, part / 4f))));
        Input.Push(new(InputKind.PointerUp, Camera.ToWindow(to)));
        Host.Run(.1f);
    }

    /// <summary>
    /// Reads the file itself and not a loaded object, so it shows what was really written.
    /// </summary>
    static string Text(string path) => File.ReadAllText(Assets.File(path, ".json")!);

    /// <summary>Whoever opens a map and saves it changes nothing, in any of them.</summary>
    [Fact]
    public void Maps_are_saved_as_they_were_read()
    {
        Host.Start();
        // The texts must agree to the last character. The tests that expect a single changed line
        // after a save depend on this.
        foreach (var path in Assets.Below(StageMapData.Folder)) Assert.Equal(Text(path), MapText.Write(Assets.Load<StageMapData>(path)!));
        foreach (var path in Assets.Below(StageLayout.Folder)) Assert.Equal(Text(path), MapText.Write(Assets.Load<StageLayout>(path)!));
        foreach (var path in Assets.Below(StageFile.Folder)) Assert.Equal(Text(path), MapText.Write(Assets.Load<StageFile>(path)!));
    }

    [Fact]
    public void A_house_is_moved_played_with_and_saved()
    {
        using var content = new ContentCopy();
        Open("101001");
        var before = Text(StageLayout.Folder + Map.map.layout);
        var house = Map.layout.buildings.First(static building => building.unitId == 33001);
        var (old, place) = (house.pos, house.pos + new Vector2(0, -2));

        // not into another house
        Pull(old, Map.layout.buildings.First(static building => building.unitId == 34001).pos);
        // The pull onto the other house was refused and left no step behind.
        Assert.True(MapEditorService.IsSaved);
        Pull(old, place);
        Assert.Contains(Map.layout.buildings, building => building.pos == place);
        // Undoing the only change brings back the saved state; the redo makes the map unsaved
        // again for the play test.
        MapEditorService.OnUndo();
        Assert.True(MapEditorService.IsSaved);
        MapEditorService.OnRedo();

        PlayTestInterface.Begin().Forget();
        Host.Run(1);
        Assert.Contains(BuildingService.buildingDict.Values, building => building.Unit.Object.Position == place);
        Assert.True(CheatService.isModeTest);
        Scenes.Load(ModeService.ModeGamePlay.Home).Forget();
        Host.Run(.1f);
        Assert.False(CheatService.isModeTest);

        // looking at another map loses nothing
        Assert.False(MapEditorService.IsSaved);
        MapEditorService.Open("102001");
        var bridge = MapItem.All(Map).First(static item => item.Title == "bridge-wood");
        // The decor is copied, because the move changes the map's own.
        var (pond, lines) = (bridge.Place, Map.decor.ToArray());
        bridge.MoveTo(pond + Vector2.One);
        MapEditorService.Commit();
        Assert.Single(lines.Zip(Map.decor), static line => line.First != line.Second);
        MapEditorService.Revert();
        Assert.Equal(lines, Map.decor);
        // This speaks of the second map only. The first one's unsaved move is kept while the other
        // is open, as opening it again shows.
        Assert.True(MapEditorService.IsSaved);
        MapEditorService.Open("101001");
        Assert.Contains(Map.layout.buildings, building => building.pos == place);
        MapEditorService.Save();
        var (saved, now) = (before.Split('\n'), Text(StageLayout.Folder + Map.map.layout).Split('\n'));
        Assert.Single(saved.Zip(now), static line => line.First != line.Second);
        // Zip stops at the shorter text, so added or lost lines at the end would go unnoticed
        // without this.
        Assert.Equal(saved.Length, now.Length);
    }

    [Fact]
    public void A_map_begins_with_a_keep_and_each_building_is_opened_by_one()
    {
        using var content = new ContentCopy();
        Open("101001");
        // A name that leads out of the folder is refused, and so is one that a map already has.
        Assert.Throws<FormatException>(() => MapEditorService.Create("../hollow"));
        Assert.Throws<FormatException>(() => MapEditorService.Create("101001"));
        MapEditorService.Create("hollow");
        var grass = Map.decor.ToArray();
        Map.MoveTo(4);
        Assert.NotEqual(grass, Map.decor);
        Map.MoveTo(1);
        // Going to 4 and back gives the very same decor, so it may not depend on chance.
        Assert.Equal(grass, Map.decor);
        var tower = BuildingItem.Add(Map.layout, 34001, new(4, 2));
        var house = BuildingItem.Add(Map.layout, 33001, new(-4, 2));
        // The first building is the keep. New buildings are linked to it in the order in which
        // they were added.
        Assert.Equal([tower.gId, house.gId], Map.layout.buildings[0].linkingBuildings.Single().gIdList);
        // a fence waits for its gate, and joins it
        var fence = BuildingItem.Add(Map.layout, 35003, new(1.9f, 5.8f));
        MapEditorService.Commit();
        Host.Run(.1f);
        Assert.StartsWith("Long Fence", Assert.Single(MapFaults.Of(Map)));
        var gate = BuildingItem.Add(Map.layout, 35002, new(0, 6));
        // Asked for at (0, 6), the gate moves to (.2, 5.8): onto the fence's height and 1.7 beside
        // it. It then links the fence, which ends the fault.
        Assert.Equal((new Vector2(.2f, 5.8f), fence.gId), (gate.pos, gate.linkingBuildings.Single().gIdList.Single()));
        MapEditorService.Commit();
        Host.Run(.1f);

        // it takes the fence along
        Pull(gate.pos, gate.pos + new Vector2(0, 2));
        Assert.Equal((new Vector2(.2f, 7.8f), new Vector2(1.9f, 7.8f)), (gate.pos, fence.pos));

        // Shift frames what goes together
        Input.Push(new(InputKind.KeyDown, Key: Key.Shift));
        // The frame takes in the tower at (4, 2) and the house at (-4, 2), but not the gate at
        // 7.8. Pulling the house by (1, 2) then moves both.
        Pull(new(-5, 1), new(5, 3));
        Input.Push(new(InputKind.KeyUp, Key: Key.Shift));
        Pull(house.pos, house.pos + new Vector2(1, 2));
        Assert.Equal((new Vector2(5, 4), new Vector2(-3, 4)), (tower.pos, house.pos));

        // the tower opens the house, and so the keep no longer does
        MapEditorService.Status = MapEditorStatus.UnitLinking;
        // The first press chooses the building that opens, the second the one that is opened.
        Pull(tower.pos, tower.pos);
        Pull(house.pos, house.pos);
        Assert.Equal([tower.gId, gate.gId], Map.layout.buildings[0].linkingBuildings.Single().gIdList);
        Assert.Equal([house.gId], tower.linkingBuildings.Single().gIdList);
        Assert.Empty(MapFaults.Of(Map));
        ThingItem.Add(Map.map, "rock", tower.pos, 2);
        ThingItem.Add(Map.map, "rock", new(0, -12), 2);
        MapEditorService.Commit();
        Host.Run(.1f);
        // One rock stands on the tower, the other at (0, -12); both places count as faults.
        Assert.Equal(2, MapFaults.Of(Map).Count(static fault => fault.StartsWith("Something stands")));
        MapEditorService.OnUndo();
        MapEditorService.Save();
        MapEditorService.Open("hollow");
        // The tower is looked up by its gId in the map opened again, so the link is seen to
        // survive the saving.
        Assert.Equal([house.gId], Map.layout.buildings.Single(building => building.gId == tower.gId).linkingBuildings.Single().gIdList);

        // under the name of a stage it has the nights that it was played with
        MapEditorService.Rename("106006");
        Assert.Equal([106006, 1060061, 1060062], Assets.Load<StageFile>($"{StageFile.Folder}/stage_106006")!.dataGroups.Select(static stage => stage.stageId));
    }

    [Fact]
    public void Nights_are_made_tried_and_saved()
    {
        using var content = new ContentCopy();
        Open("101001");
        var path = StageFile.Of("101001");
        var before = Text(path);
        MapEditorService.Mode = MapEditorMode.Nights;
        Host.Run(.1f);
        var page = Scenes.Find<MapNightsView>()!;
        page.night.more.Click();
        Host.Run(.1f);
        // Rows are looked up anew each time by their index, instead of being kept while the list
        // changes.
        NightEnemyView Row(int i) => page.list.Rows.Single(row => row.Index == i).Row.Get<NightEnemyView>()!;
        void Type(InputField field, string text)
        {
            field.Focus();
            field.text = text;
            // Moving the focus to another field is what hands in the text. "three" is then turned
            // down and leaves the map saved.
            Row(0).road.Focus();
        }
        Type(Row(0).number, "three");
        Assert.True(MapEditorService.IsSaved);
        Type(Row(0).number, "3");
        Assert.Equal((3, "3"), (MapEditorService.Nights.GetSpawnData(1)!.enemies[0].spawnNumber, Row(0).number.text));

        // the trial begins before that night, and leads back to it
        PlayTestInterface.Begin().Forget();
        Host.Run(1);
        // Index 1 is the second night. Unlike the play test of a map, this trial doesn't set
        // isModeTest.
        Assert.Equal((1, false), (ModeService.CurrentWave, CheatService.isModeTest));
        // The purse is filled as if the night before had been played: the starting silver and the
        // most that its round drops.
        Assert.Equal(MapEditorService.Nights.silverStart + MapEditorService.Nights.dataRounds[0].silverDropMax, EconomyInGameService.coinInGamePlay);
        EventGamePlayManager.Emit(EventName.GamePlay.FinishDay);
        Host.Run(30);
        Scenes.Load(ModeService.ModeGamePlay.Home).Forget();
        Host.Run(.1f);
        Assert.Equal((MapEditorMode.Nights, 1), (MapEditorService.Mode, MapEditorService.Night));

        MapEditorService.Save();
        Assert.Single(before.Split('\n').Zip(Text(path).Split('\n')), static line => line.First != line.Second);
        // The game's own configuration also gives the new number, not just the editor.
        Assert.Equal(3, WorldMapService.GetWorldMapConfigWithStageId(101001).GetSpawnData(1)!.enemies[0].spawnNumber);
    }

    [Fact]
    public void A_play_test_brings_only_those_who_are_called()
    {
        Open("101001");
        PlayTestInterface.Begin().Forget();
        Host.Run(1);
        var panel = Scenes.Find<PlayTestSpawn>()!;
        // nor does a friend come for the Gloam
        foreach (var nobody in (string[])["cow", "21001"])
        {
            panel.enemyIdInput.text = nobody;
            panel.spawnEnemy.Click();
            Host.Run(1);
            Assert.False(BattleManager.IsNight);
        }
        (panel.enemyIdInput.text, panel.numberInput.text) = ("11001", "3");
        panel.spawnEnemy.Click();
        Host.Run(6);
        Assert.Equal([(11001, 2), (11001, 2), (11001, 2)], BattleManager.enemyList.Select(static enemy => (enemy.UnitId, enemy.Level)));
        var (wave, told) = (ModeService.CurrentWave, "");
        // Something shown without a text leaves the last text in place.
        UILoader.Asked += (_, shown) => told = shown as string ?? told;
        // The list is copied because the dying leave it during the loop. The change is the lowest
        // float, so no health outlasts it.
        foreach (var enemy in BattleManager.enemyList.ToList()) enemy.HealthChange(float.MinValue);
        Host.Run(3);
        Assert.Equal((wave + 1, "Mission success"), (ModeService.CurrentWave, told));

        // its end leads back
        EventGamePlayManager.Emit(EventName.GamePlay.Lose);
        Host.Run(4);
        Assert.IsType<ScreenLose>(UILoader.TopModal).homeBtn.Click();
        Host.Run(5);
        // The home button leads to the editor here, since the battle was begun from there.
        Assert.Equal(SceneConstant.MapEditor, Scenes.Active);
    }

    [Fact]
    public void Water_and_roads_are_drawn_point_by_point()
    {
        Open("101001");
        var (pools, roads) = (Map.map.pools.Length, Map.map.roads.Length);
        MapEditorService.Status = MapEditorStatus.Border;
        var lines = MapEditorManager.Instance!.Get<BorderEditor>(MapEditorStatus.Border);
        void Press(params Vector2[] places) => Array.ForEach(places, place => Pull(place, place));

        lines.Draw(MapLineKind.Pool);
        Press(new(-6, 8), new(-4, 8));
        // Two points don't make a pool yet. Pressing the first point again closes it, and that
        // point isn't stored twice.
        Assert.Equal(pools, Map.map.pools.Length);
        Press(new(-4, 6), new(-6, 6), new(-6, 8));
        Assert.Equal((Vector2[])[new(-6, 8), new(-4, 8), new(-4, 6), new(-6, 6)], Map.map.pools[^1]);
        Assert.Null(lines.Drawn);

        lines.Draw(MapLineKind.Path);
        Press(new(3, 6), new(6, 6));
        // Beginning another path ends the first, which keeps its two points.
        lines.Draw(MapLineKind.Path);
        // a point is pulled away, a new one comes between two, and goes again
        Pull(new(6, 6), new(7, 5));
        // The press falls on the middle of the line from (3, 6) to (7, 5), so a point is put in
        // there.
        Pull(new(5, 5.5f), new(5, 5.5f));
        Assert.Equal(3, Map.map.roads[^1].points.Length);
        // The first removal takes the point just added, the second the whole road.
        lines.Remove();
        Assert.Equal((Vector2[])[new(3, 6), new(7, 5)], Map.map.roads[^1].points);
        lines.Remove();
        Assert.Equal(roads, Map.map.roads.Length);
        while (MapEditorService.CanUndo) MapEditorService.OnUndo();
        Assert.True(MapEditorService.IsSaved);
    }
}
