namespace Lanternhold.Tools;

/// <summary>
/// What the bosses that a circle fights take from somebody with all that he owned at a stage, and whether he stands to the end. He steps out of what he sees.
/// <code>dotnet run --project tools/balance -c Release -- boss FOLDER [stages] [difficulty] [seconds until he sees a warning] [seeds]</code>
/// The folder is that of <see cref="Days"/>. Difficulty 9 is the one on Evening Hill.
/// </summary>
static class BossNights
{
    sealed class Told : BossFightTerms
    {
        public BossFightResult? Result;

        public override Task End(BossFightResult result)
        {
            Result = result;
            return Task.CompletedTask;
        }
    }

    /// <summary>The bed, and how far apart the places are that he thinks of.</summary>
    const float side = 5.4f, foot = -10, apart = .6f;

    /// <summary>Seconds for which a tail hurts, and for which a mark is shown at most: who sees one later stands still.</summary>
    const float slam = .3f, longest = 2.8f;

    static readonly Dictionary<BattleComponent, (Use Use, double At)> seen = [];
    static SkillButton skill = null!;

    static Vector2 Hero => BattleManager.mainHero!.UnitTransform.Position;

    public static void Run(string folder, string wish, int difficulty, float reaction, int seeds)
    {
        foreach (var stage in Balance.Stages(wish))
        {
            var save = Days.Place(folder, stage);
            if (!Directory.Exists(save)) continue;
            var told = new List<string>();
            for (var seed = 1; seed <= seeds; seed++)
            {
                Host.Start((ulong)seed);
                try { told.Add(Fight(save, difficulty, reaction)); }
                finally { Host.End(); }
            }
            Console.WriteLine($"{Table.Name(stage)}, difficulty {difficulty}, sees after {reaction} s: {string.Join("; ", told)}");
        }
    }

    static string Fight(string save, int difficulty, float reaction)
    {
        Owned.Borrow(save);
        var told = new Told();
        ModeService.SetModeGamePlay(difficulty == 9 ? new BossWorldModeInterface() : new BossGuildModeInterface((GuildBossDifficulty)difficulty, told));
        BattleSceneInit.Register();
        Scenes.Load(SceneConstant.BossGuild).Forget();
        Host.Run(5);
        Town.Spend();
        skill = Scenes.FindAll<SkillButton>(inactive: true)[0];
        Scenes.FindAll<HoldContainer>(inactive: true)[0].GoNight();
        Host.Run(1.5f);
        seen.Clear();
        var (begin, phases, worst) = (Time.Now, new List<string>(), 1f);
        EventGamePlayManager.Listen(EventName.BossGuild.ChangePhase, () => phases.Add($"{Time.Now - begin:0}"));
        var hits = 0;
        new Listeners { { UnitEventName.OnTakeDamage, _ => hits++ } }.Begin(BattleManager.mainHero!.Observer);
        while (BossFight.IsOn)
        {
            Host.Step();
            if (Time.Frame % 6 == 0) Move(reaction);
            worst = Math.Min(worst, BattleManager.mainHero!.CurrentHealth / BattleManager.mainHero.MaxHealth);
            if (Time.Frame % 30 == 0) skill.OnCastSkill(default);
        }
        Joystick.Stick = default;
        var hero = BattleManager.mainHero!;
        var end = hero.isDie ? $"hit {hits} times, fell at {Time.Now - begin:0} s" : $"hit {hits} times, never below {worst:0%}";
        Host.Run(6);
        return $"{BossFight.Damage:0}, {end} {told.Result?.Description.Split(':')[0]}, phases at {string.Join(" ", phases)}";
    }

    /// <summary>Near the boss, unless something is coming there.</summary>
    static void Move(float reaction)
    {
        var things = Scenes.FindAll<BattleComponent>();
        foreach (var thing in things) if (!seen.TryGetValue(thing, out var last) || !last.Use.Lasts) seen[thing] = (new(thing.Object), Time.Now);
        // who has seen the mark expects the blow
        var known = things.Where(thing => Time.Now >= seen[thing].At + (reaction < longest && !IsMark(thing) ? 0 : reaction)).ToList();
        var dangers = known.Select(Covers).OfType<Func<Vector2, bool>>().ToList();
        // he looks where he steps
        var beds = known.FindAll(static thing => thing.Object.Name.StartsWith("ability_10019_1", StringComparison.Ordinal)).Select(Covers).OfType<Func<Vector2, bool>>().ToList();
        bool IsSafe(Vector2 place) => !dangers.Exists(covers => covers(place)) && !Enumerable.Range(1, 7).Any(part => beds.Exists(covers => covers(Vector2.Lerp(Hero, place, part / 8f))));
        var goal = new Vector2(Math.Clamp(Hero.X, -1.2f, 1.2f), 2.1f);
        if (!IsSafe(goal) || !IsSafe(Hero))
            goal = (from x in Enumerable.Range(0, 19) from y in Enumerable.Range(0, 21) select new Vector2(x * apart - side, y * apart + foot)).Where(IsSafe)
                .DefaultIfEmpty(Hero).MinBy(place => Vector2.Distance(place, Hero) + .35f * Vector2.Distance(place, goal));
        Joystick.Stick = Vector2.Distance(goal, Hero) < .25f ? default : (goal - Hero).Direction();
    }

    static bool IsMark(BattleComponent thing) => thing.Object.Name.Contains("_indicator");

    /// <summary>The places that something of the boss's is about to hurt, or does; none for what is harmless.</summary>
    static Func<Vector2, bool>? Covers(BattleComponent thing)
    {
        if (!thing.Object.Name.StartsWith("ability_100", StringComparison.Ordinal) || !int.TryParse(thing.Object.Name.AsSpan(8, 5), out var skill)) return null;
        var (at, width, warns) = (thing.Object.Position, MathF.Abs(thing.Object.LocalScale.X), IsMark(thing));
        Func<Vector2, bool> Round(float radius) => place => Vector2.Distance(place, at) < radius + .3f;
        return (BossGuildAbilityType)skill switch
        {
            BossGuildAbilityType.PoisonBreath or BossGuildAbilityType.PoisonBreath2 => place => place.Y < at.Y && MathF.Abs(place.X - at.X) < width * (.7f + (at.Y - place.Y) * .18f) + .3f,
            BossGuildAbilityType.IronTail or BossGuildAbilityType.IronTail2 => warns || Time.Now < seen[thing].At + slam ? place => MathF.Abs(place.Y - at.Y) < 1.8f : null,
            BossGuildAbilityType.Predator or BossGuildAbilityType.Predator2 => Round(1.7f),
            BossGuildAbilityType.VenomSwamp => warns || thing.Object.Name.Contains("_poison") ? Round(1.5f) : null,
            BossGuildAbilityType.PoisonMist => place => Vector2.Distance(place, at) > 2.4f,
            BossGuildAbilityType.AbyssGate => Round(1.2f),
            BossGuildAbilityType.SwampBlossom => Round(.6f),
            _ => null,
        };
    }
}
