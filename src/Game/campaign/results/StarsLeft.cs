namespace Lanternhold;

/// <summary>Which stars can still be won, beside the light of the keep while a boss is there. One goes out as soon as too little is left of keep or town, and the player reads of which; once he is warned of the ruin that would cost it.</summary>
public sealed class StarsLeft : Component
{
    /// <summary>Steps from one look at the town to the next.</summary>
    const int look = 15;

    [Field(Required = true)] public List<Image> stars = [];
    int left;
    bool isWarned;

    public override void OnEnable()
    {
        isWarned = false;
        Show(ScreenVictory.StarsNow);
    }

    public override void OnFrame()
    {
        if (Time.Frame % look != 0) return;
        var now = ScreenVictory.StarsNow;
        if (!isWarned && ScreenVictory.TownNow.Fallen > 0 && ScreenVictory.StarsAfter(1) < now)
        {
            isWarned = true;
            BossWords.Tell(Texts.Get("battle", "star_next"), BossTrick.lost);
        }
        if (now == left) return;
        if (now < left) BossWords.Tell(Texts.Get("battle", KeepLight.Left < ScreenVictory.StandingPart ? "star_out_keep" : "star_out_town"), BossTrick.lost);
        // light may come home, and the star with it
        stars[Math.Max(now, left) - 1].Object.Swell(2, .5f);
        Show(now);
    }

    void Show(int now)
    {
        left = now;
        for (var i = 0; i < stars.Count; i++) stars[i].colours = i < now ? "" : "trim=grey";
    }
}
