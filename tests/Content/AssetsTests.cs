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
    [InlineData("{\"dataGroups\": [3],\n\"colour\": 1}", 1, "2: colour: The JSON property 'colour' could not be mapped")]
    [InlineData("{\"dataGroups\":\n[3, \"x\"]}", null, "2: dataGroups[1]: The JSON value could not be converted")]
    [InlineData("{\"dataGroups\":", null, "1: dataGroups: Expected")]
    public void Say_what_does_not_fit_in_a_collection(string text, int? rows, string mistake)
    {
        using var assets = new AssetsFolder(("Collection/lamp_config.json", text));
        Assert.Equal(rows, Assets.Load<Lamps>("Collection/lamp_config")?.dataGroups.Count);
        Assert.StartsWith("assets/Collection/lamp_config.json:" + mistake, Assert.Single(assets.Errors));
    }
}
