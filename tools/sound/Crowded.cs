using System.Diagnostics;
using Lanternhold.Engine.Synth;

namespace Lanternhold.Tools;

/// <summary>A battle of 60 blows a second, of all weapons and helpers, over music, rain and all three loops, through the game's own mixer.</summary>
static class Crowded
{
    const int Seconds = 20;
    static readonly string[] common = ["coin_generate", "enemy_nod_off", "hero_hit", "fire", "poison", "freeze", "lightning", "explosion", "lucky_hit", "block", "creature_11001", "creature_11003"];

    static string[] Named(string start, string end) => [.. Mixer.Names.Where(name => name.StartsWith(start) && name.EndsWith(end)).Order()];

    public static Rendering Battle()
    {
        Host.Start();
        Mixer.Open();
        SoundManager.Initialize();
        SoundManager.Play(MusicType.battle_night, 0, 0.1f, isLoop: true);
        SoundManager.PlayBossCampaignAppearLoop("environment_1", isStop: false, isLoop: true);
        string[] strikes = Named("weapon_", ""), blows = [.. common, .. Named("pet_", "_attack")];
        Thread.Sleep(3000);         // until all is rendered

        float[] left = new float[Seconds * Voice.Rate], right = new float[left.Length];
        var random = new Random(1);
        var clock = new Stopwatch();
        const int step = Voice.Rate / 60;
        long before = 0;
        for (int i = 0; i < Seconds * 60; i++)
        {
            if (i == 120) before = GC.GetAllocatedBytesForCurrentThread();
            Host.Step();
            SoundManager.SoundCombatLoopClearCondition();
            for (int unit = 0; unit < 12; unit++)
            {
                SoundManager.SoundCombatLoopAddCondition(21001);
                SoundManager.SoundCombatLoopAddCondition(12005);
            }
            SoundManager.SoundCombatLoopCheckPlay();
            if (random.Next(3) == 0) SoundManager.PlaySoundWeaponImpact(strikes[random.Next(strikes.Length)]);
            else SoundManager.PlaySoundGamePlay(blows[random.Next(blows.Length)]);
            SoundManager.PlayTowerAttack("tower_arrow_atk_sfx");
            clock.Start();
            Mixer.Fill(left.AsSpan(i * step, step), right.AsSpan(i * step, step));
            clock.Stop();
        }
        var clip = new Rendering(left, right);
        Console.WriteLine($"{Mixer.Played.Count()} of {Seconds * 120} played, loudness {clip.Loudness(0.4f):0.0}, peak {clip.Peak:0.0} dB, " +
            $"{clock.Elapsed.TotalSeconds / Seconds * 100:0.0} % of a core, {(GC.GetAllocatedBytesForCurrentThread() - before) / (Seconds * 60 - 120)} bytes a step");
        Mixer.Close();
        Host.End();
        return clip;
    }
}
