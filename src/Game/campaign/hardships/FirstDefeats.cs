namespace Lanternhold;

/// <summary>
/// Whoever has lost a battle that he has yet to win finds fewer guests at his gate the next time: in Easy at once, so that everybody wins the very first battle, whatever he builds;
/// in harder nights a little less at first. So nights may be hard without holding anybody up for long.
/// </summary>
static class FirstDefeats
{
    /// <summary>Part of each wave that stays in bed after one defeat, after two, and so on: in the very first battle, in Easy, and in Hard and Nightmare.</summary>
    static readonly float[] asleepAtFirst = [0, .35f, .65f], asleep = [0, .2f, .36f, .48f, .55f], asleepInHard = [0, .06f, .3f, .42f, .52f, .6f, .65f];

    static readonly Listeners easy = new()
    {
        { EventName.GamePlay.Lose, static () => Player.Change<PlayerWorldMap>().firstDefeats++ },
        { EventName.GamePlay.Win, static () => Player.Change<PlayerWorldMap>().firstDefeats = 0 },
    };

    /// <summary>Who has lost a stage's last night is helped with his choices there until he has won it.</summary>
    static readonly Listeners endings = new()
    {
        { EventName.GamePlay.LoseInNight, static () => { if (ModeService.IsMaxWave()) Player.Change<PlayerWorldMap>().lostEndings.Add(ModeService.CurrentStage); } },
        { EventName.GamePlay.Win, static () => Player.Change<PlayerWorldMap>().lostEndings.Remove(ModeService.CurrentStage) },
    };

    static readonly Listeners hard = new() { { EventName.GamePlay.Lose, Count } };

    [After(typeof(CharacterService.Service))]
    sealed class Service() : BattleService(Begin, End);

    static void Begin()
    {
        if (ModeService.ModeType == ModeType.Campaign) endings.Begin(EventGamePlayManager);
        if (!Counts) return;
        (IsEasy ? easy : hard).Begin(EventGamePlayManager);
        CharacterService.PercentReduceEnemySpawn += Asleep;
    }

    static bool Counts => ModeService.ModeType == ModeType.Campaign && !WorldMapService.IsPassed(ModeService.CurrentStage);
    static bool IsEasy => WorldMapService.GetDifficulty(ModeService.CurrentStage) == Difficulty.Easy;

    /// <summary>Part of each wave that stays in bed when this battle begins, or begins again.</summary>
    public static float Asleep => Player.Get<PlayerWorldMap>().allCome ? 0 : Offered;

    /// <summary>The same for whoever accepts it.</summary>
    public static float Offered
    {
        get
        {
            if (!Counts) return 0;
            var map = Player.Get<PlayerWorldMap>();
            var (parts, defeats) = IsEasy ? (FirstBattle.IsOn ? asleepAtFirst : asleep, map.firstDefeats) : (asleepInHard, map.defeats.GetValueOrDefault(ModeService.CurrentStage));
            return parts[Math.Min(defeats, parts.Length - 1)];
        }
    }

    static void Count()
    {
        var defeats = Player.Change<PlayerWorldMap>().defeats;
        defeats[ModeService.CurrentStage] = defeats.GetValueOrDefault(ModeService.CurrentStage) + 1;
    }

    static void End()
    {
        endings.End();
        easy.End();
        hard.End();
    }
}

/// <summary>After a defeat: how many fewer will come, so that whoever wins then knows why; with a switch for who wants to show it to all of them.</summary>
public sealed class FewerGuests : Group
{
    [Field(Required = true)] public Text words = null!;
    [Field(Required = true)] public Toggle accepts = null!;

    public override void OnCreate()
    {
        base.OnCreate();
        words.text = Texts.Get("battle", "in_bed_next", MathF.Round(100 * FirstDefeats.Offered));
        accepts.on = !Player.Get<PlayerWorldMap>().allCome;
        accepts.Changed = static isOn => Player.Change<PlayerWorldMap>().allCome = !isOn;
        Object.SetActive(FirstDefeats.Offered > 0);
    }
}
