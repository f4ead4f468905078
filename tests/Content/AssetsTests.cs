namespace Lanternhold.Tests;

public class AssetsTests
{
    public class Lamps { public List<int> dataGroups = []; }

    [Fact]
    public void Are_found_by_path_and_class_and_shared()
    {
        using var assets = new AssetsFolder(("Collection/lamp_config.json", """{"dataGroups": [1, 2]}"""), ("Collection/notes/a.txt", "A"), ("Collection/notes/b.txt", "B"));
        Assert.Equal([1, 2], Assets.Load<Lamps>("Collection/Lamp_Config")!.dataGroups);
        Assert.Same(Assets.Load<Lamps>("Collection/lamp_config"), Assets.Load<Lamps>("collection/lamp_config"));
        Assert.Null(Assets.Load<Template>("Collection/lamp_config"));
        Assert.Null(Assets.Load<Template>("Collection/lamp_config"));
        Assert.Equal(["There is no Template at \"Collection/lamp_config\""], assets.Errors);
        Assert.Equal(["A", "B"], Assets.LoadAll<string>("Collection/notes"));
        Assert.Equal((2, 0), (Assets.Count("Collection/Notes/"), Assets.Count("Collection/note")));
    }

    [Fact]
    public async Task Load_one_step_later_unless_they_are_known()
    {
        using var assets = new AssetsFolder(("Collection/lamp_config.json", "{}"));
        var first = Assets.LoadAsync<Lamps>("Collection/lamp_config");
        var second = Assets.LoadAsync<Lamps>("Collection/lamp_config");
        Assert.False(first.IsCompleted);
        Host.Step();
        Assert.True(first.IsCompleted);
        Assert.Same(await first, await second);
        Assert.True(Assets.LoadAsync<Lamps>("Collection/lamp_config").IsCompleted);
    }

    [Theory]
    [InlineData("{\"dataGroups\": [3],\n\"colour\": 1}", "3", "2: colour: The JSON property 'colour' could not be mapped")]
    [InlineData("{\"dataGroups\":\n[3, \"x\", 4]}", "3 4", "2: dataGroups[1]: The JSON value could not be converted")]
    [InlineData("{\"dataGroups\": null}", "", "1: dataGroups: The property or field 'dataGroups'")]
    [InlineData("{\"dataGroups\": [\n3,\n4\",\n5]}", "3 5", "3: dataGroups[")]
    [InlineData("{\"dataGroups\": [\n3,\n4,", "3 4", "3: dataGroups[")]
    [InlineData("{\"dataGroups\":", "", "1: dataGroups: Expected")]
    public void Leave_out_what_does_not_fit_in_a_collection(string text, string rows, string mistake)
    {
        using var assets = new AssetsFolder(("Collection/lamp_config.json", text));
        Assert.Equal(rows, string.Join(' ', Assets.Load<Lamps>("Collection/lamp_config")!.dataGroups));
        Assert.StartsWith("assets/Collection/lamp_config.json:" + mistake, Assert.Single(assets.Errors));
    }

    public class Stoves { public List<Stove> rows = []; }
    public class Stove { public int id, size; public string colour = ""; public Dictionary<string, float> heat = []; public List<Stove> small = []; }

    [Fact]
    public void Records_start_from_each_other_and_from_defaults()
    {
        using var assets = new AssetsFolder(("Collection/stove.json", """
            {"defaults": {"rows": {"size": 2, "heat": {"top": 5}}},
             "rows": [
              {"id": 3, "like": 2, "defaults": {"small": {"size": 7}}},
              {"id": 1, "colour": "red", "heat": {"side": 1}, "small": [{"id": 9}]},
              {"id": 2, "like": 1, "size": 4, "heat": {"side": 2}},
              {"id": 4, "like": 5},
              {"id": 6, "like": 1, "size": "big"}
            ]}
            """));
        Assert.Equal(["3 4 red top=5 side=2 7", "1 2 red top=5 side=1 0", "2 4 red top=5 side=2 0"], Assets.Load<Stoves>("Collection/stove")!.rows.Select(stove =>
            $"{stove.id} {stove.size} {stove.colour} top={stove.heat["top"]} side={stove.heat["side"]} {stove.small[0].size}"));
        Assert.Equal(["assets/Collection/stove.json:6: rows[3].like: no other record here is 5", "assets/Collection/stove.json:7: rows[4].size: The JSON value could not be converted to System.Int32."], assets.Errors);
    }
}
