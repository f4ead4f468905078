namespace Lanternhold;

/// <summary>
/// He lays his fire all around the hero, and it closes in on him wherever he rides. There is no gap in it: his skill blows it out, back into the boss's face.
/// </summary>
partial class TrailTrick
{
    /// <summary>Of how many flames it consists, how far from the hero they are at first and at last, seconds until all of them are there, and until it has closed; and how fast they fly back.</summary>
    const int flames = 14;
    const float hoop = 4, tightest = 1, spreads = .9f, closes = 5, hurls = 14;

    const string ring = "GamePlay/VFX/VFX_ability/boss_hoop", flame = "GamePlay/VFX/VFX_ability/boss_flame";

    /// <summary>He is in the middle of it.</summary>
    bool isHooped;

    async Task<bool> Hoop()
    {
        isHooped = true;
        Prepare(spreads);
        List<EffectView> fire = [];
        for (var began = SkillClock.Now; Goes && SkillClock.Now < began + spreads; await Wait.Frames(1, SceneLoadAsync.WhileScene))
        {
            while (fire.Count < flames * (SkillClock.Now - began) / spreads && PoolService.Spawn<EffectView>(flame, HeroPlace) is { } next) fire.Add(next);
            Close(0);
        }
        var people = Gather();
        var rim = PoolService.Spawn<SkillTime>(ring, HeroPlace);
        var isBlown = Goes && await AwaitSkill("blow_it_out", closes, part =>
        {
            rim?.Object.Position = HeroPlace;
            rim?.Age = part * (1 - tightest / hoop);
            Close(part);
        });
        Forget(ref rim);
        if (isBlown && people is { IsOver: false } && HasComeTo(people.Place, people.Radius)) Singe(people);
        if (isBlown) await BlowBack(fire);
        else foreach (var one in fire) PoolService.Despawn(one);
        var isFound = Goes && !isBlown;
        if (isFound)
        {
            Burst(HeroPlace);
            Find();
        }
        isHooped = false;
        return isFound;

        void Close(float part) { foreach (var (i, one) in fire.Index()) one.Object.Position = HeroPlace + Exact.Turn(new(float.Lerp(hoop, tightest, part), 0), i * 360f / flames); }
    }

    async Task BlowBack(List<EffectView> fire)
    {
        var left = fire.Count;
        foreach (var one in fire) flight.Run(boss, one.Object, hurls, () => Land(one), () => Land(one));
        while (left > 0) await Wait.Frames(1, SceneLoadAsync.WhileScene);
        if (Goes) Backfire();

        void Land(EffectView one)
        {
            PoolService.Despawn(one);
            left--;
        }
    }
}
