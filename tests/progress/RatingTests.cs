namespace Lanternhold.Tests;

public sealed class RatingTests
{
    static void Press()
    {
        Input.Push(new(InputKind.PointerDown, Screen.Size / 2));
        Input.Push(new(InputKind.PointerUp, Screen.Size / 2));
        Host.Run(1);
    }

    [Fact]
    public void Somebody_asks_how_it_is_in_a_quiet_moment_after_the_player_has_done_something()
    {
        Home.Begin();
        Home.OpenAll();
        Player.Change<PlayerRating>().countPassStage = 3;
        new RatingFeature().AtHome(new SceneObject("home"));
        Host.Run(20);
        Assert.Null(UILoader.TopModal);

        // what he answers a window is nothing that he does at home, and none follows another
        UILoader.ShowModal(ModalKey.Setting).Forget();
        Host.Run(1);
        Press();
        UILoader.RemoveAllModals();
        Host.Run(20);
        Assert.Null(UILoader.TopModal);
        Press();
        UILoader.ShowModal(ModalKey.Setting).Forget();
        Host.Run(10);
        UILoader.RemoveAllModals();
        Host.Run(4);
        Assert.Null(UILoader.TopModal);
        Host.Run(4);
        Assert.IsType<ScreenRating>(UILoader.TopModal);
        Assert.Equal(0, Player.Get<PlayerRating>().countPassStage);

        // who comes home from something else is not asked
        UILoader.RemoveAllModals();
        Player.Change<PlayerRating>().countPassStage = 3;
        new RatingFeature().AtHome(new SceneObject("home"));
        Host.Run(1);
        Press();
        Host.Run(20);
        Assert.Null(UILoader.TopModal);
    }
}
