namespace Lanternhold;

/// <summary>
/// A press on the button of the night while something could still be paid only asks at first, where the finger is: on the button itself, in another colour. The signs that
/// could have it beckon, and the next press starts the night. Whoever has bought something since, sent soldiers or ridden off is asked anew; about no silver that a card counts or that he has kept before, and never again once he has twice gone on all the same: he saves.
/// On the last day a road on which nobody fights matters more.
/// Where soldiers stand nowhere who would stop somebody, it asks about them, too: a press beside it says where they could go.
/// </summary>
/// <param name="idle">Is there while that is asked.</param>
public sealed class NightQuestion(Button button, Element? idle = null)
{
    /// <summary>How a sign beckons.</summary>
    const float swelling = 1.5f, beckoning = .8f;

    /// <summary>For so many seconds he may think that the night comes.</summary>
    const float falls = 2.5f;

    /// <summary>How often he went on all the same, and last with how much.</summary>
    int saved;
    float kept;

    /// <summary>So little nobody has forgotten, and before a boss, when purses are large, so much.</summary>
    const int crumb = 1, crumbs = 3;

    /// <summary>So often, and it is known that he means it.</summary>
    const int saves = 2;

    /// <summary>Which road it has asked about.</summary>
    IndicatorCluster? road;

    double beckons, asked = double.MinValue;

    /// <summary>What had changed in the town until then, and where the hero was or was already on his way to; and so far from there he has turned to something else.</summary>
    (int Changes, Vector2? Hero) then;
    const float off = 3;
    static Vector2? Hero => Joystick.Goal ?? Rider.Position;

    /// <summary>What stands on the button when it doesn't ask; null while that is there.</summary>
    (string Text, string Icon, string Price, string Colours)? usual;

    bool isWorthTold;

    /// <summary>A new day begins.</summary>
    public void Begin() => isWorthTold = false;

    /// <summary>Whether this press of the button only asks.</summary>
    public bool Asks()
    {
        var counted = EconomyInGameService.Liked();
        var silver = WishList.Left - counted;
        var matters = saved < saves && silver > Math.Max(kept, BattleManager.IsForetold ? crumbs : crumb) && BuildingService.IsAnythingToBuild(counted);
        // it means what can be read on the button
        var (isIdle, isNew) = (idle != null && RoadForecast.Idle > 0, usual == null);
        road = (ModeService.IsMaxWave() || BattleManager.IsForetold) && !isIdle ? EnemyIndicatorService.Waiting.Find(Sentries.IsGap) : null;
        // the second press of two that come together has not read it
        if (isNew || !FirstSight.IsNew(asked, FirstSight.Reaction))
        {
            if (!isNew && matters) (kept, saved) = (silver, saved + 1);
            if (!isNew || !matters && road == null && !isIdle) return false;
            (asked, then) = (Time.UnscaledNow, (RoadForecast.Changes, Hero));
            idle?.Object.SetActive(isIdle);
        }
        usual ??= (button.text, button.icon, button.price, button.colours);
        (button.text, button.icon, button.price, button.colours) =
            (road != null ? Texts.Get("battle", "road_left", EnemyIndicatorService.NumberOf(road)) : matters ? Texts.Get("battle", counted > 0 ? "silver_spare" : "silver_left", (int)silver, (int)WishList.Left) : Texts.Get("battle", "start_anyway"), "", "", "main=orange");
        Ask().Forget("The question before the night");
        return true;
    }

    /// <summary>Not over a building's sheet: that is put away first, as the night would do.</summary>
    async Task Ask()
    {
        if (UILoader.TopModal is PickStraitManager sheet) await sheet.OnPressPop();
        // the next press may have come meanwhile
        if (usual == null) return;
        button.Refuse();
        foreach (var sign in BuildingService.SignsToPay) sign.price.Beckon(swelling, beckoning);
        foreach (var mark in Scenes.FindAll<WaveMarker>()) if (mark.alone.IsActive) mark.alone.Object.Swell(swelling, beckoning);
    }

    /// <summary>Who strikes already has not read the question: he is asked again, and builds nothing by it.</summary>
    public bool TakesKey()
    {
        if (usual == null || !FirstSight.IsNew(asked, falls) && !FirstSight.IsUnseen(asked)) return false;
        button.Refuse();
        return true;
    }

    /// <summary>What it has asked is over.</summary>
    public void Hush()
    {
        if (usual is { } before) (button.text, button.icon, button.price, button.colours) = before;
        usual = null;
        idle?.Object.SetActive(false);
    }

    /// <summary>Who only rides about while he presses again has not.</summary>
    bool HasLeft => !FirstSight.IsNew(asked, falls) && (Hero, then.Hero) is ({ } now, { } before) && Vector2.Distance(now, before) > off;

    /// <summary>When it is spent, only the night is left to be called; and before there is a keep, that is what is missing.</summary>
    public void Beckon()
    {
        if (usual != null && (RoadForecast.Changes != then.Changes || road != null && !Sentries.IsGap(road) || HasLeft)) Hush();
        if (Time.UnscaledNow < beckons) return;
        beckons = Time.UnscaledNow + 2;
        if (!button.Object.ActiveInHierarchy) CallForKeep();
        else if (!BuildingService.IsAnythingToBuild())
        {
            button.Object.Swell(1.08f, .5f);
            TellWorth();
        }
    }

    /// <summary>No other morning comes that could use what is left, or it brings more for it: who makes something of it says so, once.</summary>
    void TellWorth()
    {
        if (isWorthTold || WishList.Left < 1 || Boon.Keeper is not { } keeper || !ModeService.IsMaxWave() && keeper.NextMorning <= 0) return;
        isWorthTold = true;
        UILoader.ShowNotificationWithIcon(Texts.Get("battle", "silver_worth", keeper.GetLocalizeName(), keeper.Kept), keeper.GetIconPath());
    }

    static void CallForKeep()
    {
        if (BattleManager.IsNight || BattleManager.mainBuilding is not { Level: 0 }) return;
        foreach (var sign in BuildingService.SignsToPay) sign.price.Beckon(swelling, beckoning);
    }
}
