namespace Lanternhold;

/// <summary>In the middle of his fight he wants a tower. He counts, as one does before thunder, and takes a deep breath for it. Then the hero's skill hushes him: he hiccups, and his thunder goes off in his pocket.</summary>
partial class StormTrick
{
    /// <summary>How far he counts, and how slowly: meanwhile one sees which tower it is.</summary>
    const int counts = 3;
    const float slowly = .6f;

    /// <summary>Seconds until he thunders, how much he swells meanwhile, and how often it bangs in his pocket, so many seconds apart.</summary>
    const float inhales = 4.6f, swells = .35f, bangs = .7f;
    const int hiccups = 4;

    const string breath = "GamePlay/VFX/VFX_ability/boss_breath";

    async Task<bool> Thunder()
    {
        var (clock, him) = (PoolService.Spawn<SkillTime>(breath, Object.Position), boss!.UnitTransform);
        var (size, counted, seconds) = (him.LocalScale, 0, counts * slowly + inhales);
        var opens = counts * slowly / seconds;
        clock?.Opens = opens;
        var isHushed = await AwaitSkill("hush_him", seconds, part =>
        {
            if (counted < counts && part * seconds >= counted * slowly) Say($"{++counted} …", Object.Position + 4 * Vector2.UnitY, Tint.White, isAlone: false);
            // one sees what he wants before anything can be done about it
            if (part < opens) BossWords.Ask(Texts.Get("battle", "hush_at_three"));
            clock?.Age = part;
            him.LocalScale = size * (1 + swells * part);
        }, opens);
        him.LocalScale = size;
        Forget(ref clock);
        if (!Goes) return false;
        if (!isHushed)
        {
            Find(hits: false);
            return true;
        }
        // that was it: one sees and reads so at once
        Tick(Object.Position);
        if (Get<BossWish>() is { IsOn: true } wish) wish.Save(HasSavedHouse); else BossWords.Tell(Texts.Get("battle", "hushed"), saved);
        for (var i = 0; i < hiccups; i++)
        {
            Burst(Object.Position);
            boss.Unit.Get<Animator>()?.Jolt(Vector2.UnitY);
            await SkillClock.Wait(bangs);
        }
        Backfire();
        return false;
    }
}
