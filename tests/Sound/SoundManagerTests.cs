namespace Lanternhold.Tests;

public class SoundManagerTests : IDisposable
{
    public SoundManagerTests()
    {
        Host.Start();
        SoundManager.Initialize();
    }

    public void Dispose() => Host.End();

    static string[] Heard => [.. Mixer.Played.Select(sound => sound.Name)];
    static float MusicLevel => SoundManager.MusicSource.Volume * SoundManager.MusicSource.Level;

    [Fact]
    public void Music_begins_at_once_at_the_players_volume_also_while_the_game_stands_still()
    {
        SoundManager.UpdateVolumes(1, 0.4f);
        SoundManager.Play(MusicType.main, isLoop: true);
        Time.Scale = 0;
        Host.Run(0.1f);
        Assert.Equal(["main"], Heard);
        Host.Run(2);
        Assert.Equal(0.4f, MusicLevel, 3);
    }

    [Fact]
    public void Who_is_overtaken_leaves_the_music_to_the_newer_piece()
    {
        SoundManager.Play(MusicType.main, isLoop: true);
        Host.Run(3);
        SoundManager.Play(MusicType.battle_day, isLoop: true);
        Host.Run(1);
        SoundManager.PlayBgmBossCampaign("battle_day_boss", isLoop: true);
        Host.Run(5);
        Assert.Equal(["main", "battle_day", "battle_day_boss"], Heard);
        Assert.Equal(("battle_day_boss", true), (SoundManager.MusicSource.Clip?.Name, SoundManager.MusicSource.IsPlaying));
        Assert.Equal(1, MusicLevel, 3);
    }

    [Fact]
    public void Music_steps_back_for_a_long_jingle_until_the_last_one_has_ended()
    {
        SoundManager.Play(MusicType.main, isLoop: true);
        Host.Run(5);
        SoundManager.PlayJingle("gacha_rarity_0").Forget();
        Host.Run(.5f);
        Assert.Equal(1, MusicLevel, 3);
        SoundManager.PlayJingle("gacha_rarity_5").Forget();
        Host.Run(1);
        SoundManager.PlayJingle("gacha_rarity_5").Forget();
        var length = Mixer.Find("Audio/SoundUI/gacha_rarity_5")!.Seconds;
        Host.Run(length - .5f);
        Assert.Equal(1 / 3f, MusicLevel, 3);
        Host.Run(2);
        Assert.Equal(1, MusicLevel, 3);
    }

    [Fact]
    public void Music_comes_back_after_it_was_stopped_but_not_while_it_is_muted()
    {
        SoundManager.Play(MusicType.main, isLoop: true);
        Host.Run(4.1f);
        SoundManager.StopMusic();
        Host.Run(1);
        Assert.False(SoundManager.MusicSource.IsPlaying);
        SoundManager.Play(MusicType.battle_day, isLoop: true);
        Host.Run(4.1f);
        Assert.Equal(1, MusicLevel, 3);

        SoundManager.SetVolumeMusicSource(0);
        SoundManager.Play(MusicType.main, isLoop: true);
        SoundManager.SetVolumeMusicSource(1);
        Host.Run(5);
        // what would have been playing begins
        Assert.Equal(["main", "battle_day", "main"], Heard);
    }

    [Fact]
    public void Two_swaps_within_one_fade_end_at_full_volume()
    {
        SoundManager.Play(SoundGuildBoss.boss_phase_change_2, durationFade: 0.2f);
        Host.Run(0.1f);
        SoundManager.Play(SoundGuildBoss.boss_phase_change_3, durationFade: 0.2f);
        Host.Run(1);
        Assert.Equal(["boss_phase_change_3"], Heard);
        Assert.Equal(1, SoundManager.SoundGamePlay.Level, 3);
    }

    [Fact]
    public void Three_tower_shots_sound_at_once()
    {
        for (var i = 0; i < 4; i++) SoundManager.PlayTowerAttack("tower_arrow_atk_sfx");
        Assert.Equal(3, Heard.Length);
        Host.Run(Mixer.Find("tower_arrow_atk_sfx")!.Seconds + 0.05f);
        SoundManager.PlayTowerAttack("tower_arrow_atk_sfx");
        Assert.Equal(4, Heard.Length);
    }

    [Theory]
    [InlineData("21001 21001 21001", false, false)]
    [InlineData("21001 21001 11001 11001", true, false)]
    [InlineData("12001 12003 12004 12001 12001", false, false)]
    [InlineData("12001 12003 12004 12001 12001 12001", false, true)]
    [InlineData("22001 22001 22001", false, true)]
    [InlineData("12005 12005 22001 22001", false, false)]
    public void Crowds_are_heard_when_enough_of_them_fight(string units, bool melee, bool range)
    {
        foreach (var unit in units.Split(' ')) SoundManager.SoundCombatLoopAddCondition(int.Parse(unit));
        SoundManager.SoundCombatLoopCheckPlay();
        Assert.Equal((melee, range), (SoundManager.SoundGamePlayCombatLoopMelee.IsPlaying, SoundManager.SoundGamePlayCombatLoopRange.IsPlaying));
        // between two blows they go on
        SoundManager.SoundCombatLoopClearCondition();
        SoundManager.SoundCombatLoopCheckPlay();
        Assert.Equal((melee, range), (SoundManager.SoundGamePlayCombatLoopMelee.IsPlaying, SoundManager.SoundGamePlayCombatLoopRange.IsPlaying));
        Host.Run(0.6f);
        SoundManager.SoundCombatLoopCheckPlay();
        Assert.False(SoundManager.SoundGamePlayCombatLoopMelee.IsPlaying || SoundManager.SoundGamePlayCombatLoopRange.IsPlaying);
    }

    [Fact]
    public void The_piece_of_nightfall_is_heard_to_its_end_unless_the_day_comes_first()
    {
        SoundManager.Play(MusicType.battle_day, isLoop: true);
        Host.Run(3);
        for (var night = 0; night < 2; night++)
        {
            SoundManager.PlayNightfall();
            Host.Run(1);
            SoundManager.PlayNext("battle_night").Forget();
            Host.Run(5);
            Assert.Equal("music_go_night", Heard[^1]);
            if (night == 0) SoundManager.Play(MusicType.battle_day, isLoop: true);
            Host.Run(10);
            Assert.Equal(night == 0 ? "battle_day" : "battle_night", Heard[^1]);
        }
        Assert.Equal(5, Heard.Length);
    }

    [Fact]
    public void A_battle_says_when_night_falls_and_how_it_ends()
    {
        SoundManager.SoundHeroEnable();
        EventGamePlayManager.Emit(EventName.GamePlay.StartNight);
        EventGamePlayManager.Emit(EventName.GamePlay.Lose);
        Host.Run(1);
        EventGamePlayManager.Emit(EventName.GamePlay.Lose);
        Host.Run(1);
        Assert.Equal(["wave_start", "defeat"], Heard);
    }

    [Fact]
    public void The_mount_runs_until_it_is_told_to_stop_and_weapons_are_silent_outside_of_battles()
    {
        for (var i = 0; i < 100; i++) SoundManager.PlaySoundHeroMove("mount_3000_run", playSound: true);
        SoundManager.SoundHeroStop();
        SoundManager.PlaySoundWeapon("weapon_1000");
        Assert.True(SoundManager.SoundGamePlayHeroMove.IsPlaying);
        SoundManager.PlaySoundHeroMove("mount_3000_run", playSound: false);
        Assert.False(SoundManager.SoundGamePlayHeroMove.IsPlaying);
        SoundManager.SoundHeroEnable();
        SoundManager.PlaySoundWeapon("weapon_1000");
        Assert.Equal(["mount_3000_run", "weapon_1000"], Heard);
    }

    [Fact]
    public void The_heros_steps_tremble_at_their_own_pace_whatever_the_game_speed()
    {
        Time.Scale = 0;
        for (var i = 0; i < 120; i++)
        {
            HapticService.PlayHeroMoveHaptic();
            Host.Step();
        }
        Assert.Equal(4, HapticService.Played(HapticKind.LightImpact));
        HapticService.IsHapticEnabled = false;
        HapticService.PlayLight();
        Assert.Equal(4, HapticService.Played(HapticKind.LightImpact));
    }
}
