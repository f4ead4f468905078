namespace Lanternhold.Tests;

/// <summary>What is heard while windows with songs of their own come and go.</summary>
public sealed class SongTests
{
    static string? Heard => SoundManager.MusicSource.Clip?.Name;

    static void Open(string window)
    {
        WindowPreview.Open(window).Forget();
        Host.Run(3);
    }

    [Fact]
    public void A_song_lasts_as_long_as_its_window_and_a_battle_has_its_own()
    {
        Home.Begin();
        Home.OpenAll();
        Open(ModalKey.Halloween);
        Open(ModalKey.MidAutumn);
        Assert.Equal("event_mid_autumn_bgm", Heard);
        UILoader.PopModal().Forget();
        Host.Run(3);
        Assert.Equal("event_halloween_bgm", Heard);
        UILoader.RemoveAllModals();
        Host.Run(3);
        Assert.Equal("main", Heard);

        Open(ModalKey.Halloween);
        BattleSceneInit.Register();
        ModeService.SetModeGamePlay(new CampaignInterface(WorldMapService.firstStage));
        SceneLoadAsync.LoadAndShowLoading(SceneConstant.BattleHome).Forget();
        Host.Run(12);
        var battle = Heard;
        Host.End();
        Assert.Equal("battle_day", battle);
    }
}
