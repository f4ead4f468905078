namespace Lanternhold;

/// <summary>
/// In Easy, and in most camps of the Long Walk, the night is kind to who rides to and fro and loses all the same: the less is left of keep and town, the less a blow takes from the keep, and the fewer come of those who are still on their way.
/// It wears off over the nights that follow, so that these climb back step by step, also when the battle was left and goes on. Slow hands, or a town that was built at random, win by a hair. Who stays where he is has none of this; who rides well hardly needs it.
/// </summary>
static class RidersLuck
{
    /// <summary>Units that the hero rides in a second of the night: up to the first he counts as standing, also if he changes from one side of the keep to the other; from the second on as riding.</summary>
    const float slow = 1.2f, brisk = 1.6f;

    /// <summary>What is taken off a blow, and from the guests to come, once much of the keep or the town is lost; which part of that is left a night later; what everybody may lose before there is any, and what is much.</summary>
    const float most = .8f, lasting = .9f, scratch = .15f, much = .4f;

    /// <summary>A town of fewer buildings counts as if it had so many: one hut of two is no disaster.</summary>
    const int village = 6;

    /// <summary>What a fallen house counts beside the keep: less from map 3 on, where a town is large, and who has built badly is to feel it.</summary>
    static float House => ModeService.ModeType == ModeType.Campaign && U.GetMap(ModeService.CurrentStage) < 3 ? 1 : .5f;

    /// <summary>Seconds from one look to the next, and those for which the night before speaks.</summary>
    const float look = .25f, before = 5;

    static readonly Listeners battle = new() { { EventName.GamePlay.StartNight, Begin }, { EventName.GamePlay.WinWave, Dawn }, { EventName.GamePlay.TrickAnswered, static _ => hasAnswered = true } };
    static readonly Listeners keep = new() { { UnitEventName.PreTakeDamage, static hit => hit.reduceDamagePercent += most * luck } };
    static CancellationTokenSource night = new();

    /// <summary>The luck of this moment, and the most of this night: from 0 to 1.</summary>
    static float luck, greatest;

    /// <summary>What the day has counted with: no more come than it has told. And the part of them that stays in bed at this moment.</summary>
    static float promised, asleep;

    /// <summary>What the nights before have left of it.</summary>
    static float Left { get => ResumeCampaignService.Luck; set => ResumeCampaignService.Luck = value; }

    static float pace;

    /// <summary>Which part of what a boss has drunk is no bad luck: else who lets him drink would have nothing to fear from his guests.</summary>
    const float announced = .5f;

    /// <summary>Who answers a boss rides as he is asked to, which is never far: for the rest of that night it counts so much.</summary>
    const float asked = .7f;
    static bool hasAnswered;

    /// <summary>Who leaves where he is now and then guards his town, however slowly he rides: so far in world units, and for so many seconds after that it stands the longer.</summary>
    const float leaves = 7, guards = 35;
    static Vector2 post;
    static double left;

    /// <summary>From 0 to 1, how much a town holds out for him; and the keep, also if he has fought on one road for long since his last ride.</summary>
    internal static float Holds => hasAnswered || Time.Now < left + guards ? 1 : Ride;
    internal static float KeepHolds => rides > 1 ? 1 : Holds;

    /// <summary>How often he has set out in this night: once everybody does. On one ride he leaves several places within so many seconds.</summary>
    static int rides;
    const float apart = 6;

    /// <summary>He rides, has answered a boss, or has gone to another place within so many seconds.</summary>
    internal static bool IsAbout(float seconds) => Ride > 0 || Time.Now < left + seconds;

    /// <summary>From 0 for who stands to 1 for who rides.</summary>
    internal static float Ride => Math.Clamp((pace - slow) / (brisk - slow), hasAnswered ? asked : 0, 1);

    [After(typeof(CharacterService.Service))]
    sealed class Service() : BattleService(Open, Close);

    static void Open()
    {
        (luck, greatest, promised, asleep) = (0, 0, 0, 0);
        Remember();
        if (!ModeService.ModeGamePlay.Rules.HasLuck) return;
        battle.Begin(EventGamePlayManager);
        Change(lost: 0);
    }

    static void Close()
    {
        battle.End();
        Left = 0;
        Rest();
    }

    static void Begin()
    {
        Rest();
        promised = luck;
        if (BattleManager.mainBuilding is not { } lantern || BattleManager.mainHero is not { } hero) return;
        keep.Begin(lantern.Observer);
        Watch(lantern, hero, (night = new()).Token).Forget("The ride of a night");
    }

    static async Task Watch(UnitBattleInterface lantern, HeroDataContainer hero, CancellationToken end)
    {
        var (ridden, seconds) = (pace * before, before);
        (post, left) = (hero.UnitTransform.Position, double.NegativeInfinity);
        for (var last = hero.UnitTransform.Position; ; last = hero.UnitTransform.Position)
        {
            await Wait.Seconds(look, Clock.Scaled, end);
            // who has fallen neither rides nor stands
            if (!hero.isDie) pace = (ridden += Vector2.Distance(last, hero.UnitTransform.Position)) / (seconds += look);
            if (Vector2.Distance(post, hero.UnitTransform.Position) > leaves)
            {
                if (Time.Now > left + apart) rides++;
                (post, left) = (hero.UnitTransform.Position, Time.Now);
            }
            var (houses, fallen) = VictoryStars.TownNow;
            Change(Math.Max(1 - (lantern.CurrentHealth + announced * LastNight.DrunkLight) / lantern.MaxHealth, House * fallen / Math.Max(houses, village)));
        }
    }

    /// <summary>Who has some has ridden.</summary>
    static void Remember() => pace = Left > 0 ? brisk : 0;

    static void Dawn()
    {
        (Left, greatest) = (lasting * greatest, 0);
        Remember();
        Rest();
    }

    /// <summary>By day the small map already shows how many will come.</summary>
    static void Rest()
    {
        night.Cancel();
        keep.End();
        (promised, hasAnswered, left, rides) = (0, false, double.NegativeInfinity, 0);
        Change(lost: 0);
    }

    static void Change(float lost)
    {
        var now = Ride * Math.Max(Left, Math.Clamp((lost - scratch) / (much - scratch), 0, 1));
        var stay = Math.Max(now, promised);
        CharacterService.PercentReduceEnemySpawn += most * (stay - asleep);
        (luck, greatest, asleep) = (now, Math.Max(now, greatest), stay);
    }
}
