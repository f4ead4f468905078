namespace Lanternhold;

/// <summary>The points of an outing, and whoever is beaten next: his face fills as they come near his. Below that is what they win next.</summary>
public sealed class FishingPoints : Group
{
    /// <summary>Seconds for which somebody who is beaten is seen.</summary>
    const float seen = 1.1f;

    [Field(Required = true)] public Text textTotalPoint = null!, next = null!, beatenName = null!;
    [Field(Required = true)] public Image iconHolderPoint = null!, iconTotalPoint = null!, backGroundTotalPoint = null!, beatenFrame = null!, beatenFace = null!;
    [Field(Required = true)] public Element beaten = null!, step = null!;
    [Field(Required = true)] public IconView stepReward = null!;
    [Field(Required = true)] public Bar stepProgress = null!;

    int place, rank, reached;

    public static string Face(int rank) => $"Graphics/IconPoint/icon_point_minigame_{rank}";
    public static string Frame(int rank) => $"Graphics/IconHolderPoint/icon_holder_point_{rank}";
    public static string Name(int rank) => Texts.Get("mini_game_fishing", MiniGameFishingService.Rivals[rank - 1].stringDesRarity);

    /// <summary>Nobody has fished yet.</summary>
    public void Begin(int place)
    {
        this.place = place;
        (rank, reached) = (0, 0);
        Show(0);
    }

    /// <summary>Something was landed.</summary>
    public void Add()
    {
        var (before, steps) = (rank, reached);
        var points = MiniGameFishingService.GetTotalFishPoint();
        (rank, reached) = (MiniGameFishingService.GetCurrentPointRanking(), MiniGameFishingService.Steps.Count(step => points >= step.pointUnlock));
        Show(points);
        textTotalPoint.Object.Swell(1.25f, .35f);
        if (reached > steps && step.IsActive)
        {
            SoundManager.Play("fund_step");
            step.Object.Swell(1.15f, .35f);
        }
        if (rank > before) ShowBeaten().Forget("Somebody is beaten");
    }

    void Show(float points)
    {
        var (rivals, steps) = (MiniGameFishingService.Rivals, MiniGameFishingService.Steps);
        var other = Math.Min(rank + 1, rivals.Length);
        var goal = rivals[other - 1].pointUnlock;
        (textTotalPoint.text, next.text) = ($"{points:0.#}", $"{Name(other)}: {goal}");
        (iconTotalPoint.picture, backGroundTotalPoint.picture, iconHolderPoint.picture) = (Face(other), Face(other), Frame(rank));
        iconTotalPoint.fill = Math.Min(1, points / goal);

        // what was paid before is nothing to look forward to
        var wanted = Array.FindIndex(steps, step => step.pointUnlock > points && !MiniGameCampainService.CheckMiniGameCampainRewardClaim(place, Array.IndexOf(steps, step)));
        step.Object.SetActive(wanted >= 0);
        if (wanted < 0) return;
        stepReward.SetData(steps[wanted].reward.GetResource(), removeIfNumberEqualOne: false);
        (stepProgress.value, stepProgress.text) = (points / steps[wanted].pointUnlock, $"{points:0.#}/{steps[wanted].pointUnlock}");
    }

    /// <summary>His face is large for a moment.</summary>
    async Task ShowBeaten()
    {
        (beatenFace.picture, beatenFrame.picture, beatenName.text) = (Face(rank), Frame(rank), Name(rank));
        SoundManager.Play("star_gained");
        Tween.KillAll(beaten.Object);
        beaten.Object.SetActive(true);
        beaten.Object.LocalScale = new(.2f);
        beaten.Object.ScaleTo(1, .35f).With(Ease.OutBack);
        var shown = rank;
        await Wait.Seconds(seen, cancel: WhileAlive);
        if (shown != rank) return;
        beaten.Object.ScaleTo(0, .25f).With(Ease.InQuad).Then(() => beaten.Object.SetActive(false));
    }
}
