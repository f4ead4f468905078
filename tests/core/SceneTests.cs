/*
 * Changes scenes with and without the loading screen and checks the order of what happens. The
 * scenes, the loading events and the cover all write into one list, heard, which the tests
 * compare. Time moves only when Host.Run is called, so a load is started first and then run to its
 * end. Host is started in the constructor and ended in Dispose around each test.
 */
namespace Lanternhold.Tests;

public class SceneTests : IDisposable
{
    readonly List<string> heard = [];

    public SceneTests()
    {
        Host.Start();
        Scenes.Register(SceneConstant.HomeScene, () => heard.Add("home"));
        Scenes.Register(SceneConstant.BattleHome, () => heard.Add("battle"));
        foreach (var name in new[] { EventName.Scene.ShowLoading, EventName.Scene.LoadSceneStart, EventName.Scene.HideLoading })
            EventManager.Listen(name, () => heard.Add($"{name}"));
        SceneLoadAsync.LoadingScreen = new(_ => heard.Add("cover"), _ => heard.Add("uncover"));
    }

    public void Dispose() => Host.End();

    [Theory]
    [InlineData(SceneConstant.HomeScene, "home", 2.7f)]
    [InlineData(SceneConstant.BattleHome, "battle", 2.2f)]
    public void The_loading_screen_covers_the_change_long_enough(string scene, string made, float least)
    {
        var load = SceneLoadAsync.LoadAndShowLoading(scene);
        // A window of .3 seconds around the least time: for the home scene still covered at 2.65
        // and finished at 2.95.
        Host.Run(least - .05f);
        Assert.DoesNotContain("uncover", heard);
        Host.Run(.3f);
        Assert.True(load.IsCompletedSuccessfully);
        Assert.Equal(["cover", "ShowLoading", "LoadSceneStart", made, "HideLoading", "uncover"], heard);
    }

    [Fact]
    public void A_failure_while_loading_gives_the_window_back_and_reaches_the_caller()
    {
        var load = SceneLoadAsync.LoadAndShowLoading(SceneConstant.HomeScene, () => throw new InvalidOperationException("no map"));
        Host.Run(5);
        // The cover must come off even though loading failed, and the caller finds the exception
        // in the task.
        Assert.Equal("uncover", heard[^1]);
        Assert.Equal("no map", load.Exception!.InnerException!.Message);
    }

    [Fact]
    public void Without_a_cover_the_scene_changes_all_the_same()
    {
        SceneLoadAsync.LoadingScreen = new(_ => throw new InvalidOperationException("its picture is damaged"), _ => heard.Add("uncover"));
        SceneLoadAsync.LoadAndShowLoading(SceneConstant.BattleHome).Forget();
        Host.Run(3);
        // The cover never went up, so no uncover is heard, yet the scene and all its events come
        // as usual.
        Assert.Equal(["ShowLoading", "LoadSceneStart", "battle", "HideLoading"], heard);
    }

    [Fact]
    public void Asked_for_a_scene_that_is_not_there_this_one_goes_on()
    {
        var calls = 0;
        // A battle timer ends with its scene, so its calls going on shows that the failed load
        // left this scene alone.
        ThreadService.IntervalInBattle(null, .1f).Subscribe(() => calls++).Start();
        var load = SceneLoadAsync.Load(SceneConstant.PetFarm);
        Host.Run(1);
        Assert.True(load.IsFaulted && calls > 5);
    }

    [Fact]
    public void What_waits_for_the_old_scene_never_goes_on_in_the_new_one()
    {
        // Cancelling makes the wait throw, so the word after it is never added.
        async Task Later(CancellationToken cancel, string what) { await Wait.Seconds(1, cancel: cancel); heard.Add(what); }
        // The token is taken before the load begins and so belongs to the old scene. The second
        // wait has none and lives through the change.
        Later(SceneLoadAsync.WhileScene, "old").Forget();
        Later(default, "lasting").Forget();
        SceneLoadAsync.Load(SceneConstant.BattleHome).Forget();
        Host.Run(2);
        Assert.Contains("lasting", heard);
        Assert.DoesNotContain("old", heard);
    }
}
