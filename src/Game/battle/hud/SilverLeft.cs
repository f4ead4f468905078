namespace Lanternhold;

/// <summary>
/// A press on the button of the night while something could still be paid only says so at first, and the signs that could have it beckon; the button then says that
/// the next press starts the night. Once a day at the most, and about no silver that the player has kept before: he saves.
/// </summary>
sealed class SilverLeft(Button button)
{
    /// <summary>How a sign beckons.</summary>
    const float swelling = 1.5f, beckoning = .8f;

    /// <summary>For so many seconds he may think that the night comes.</summary>
    const float falls = 2.5f;

    /// <summary>With so much he went on all the same.</summary>
    float kept;
    bool isAsked;
    double beckons, asked = double.MinValue;

    /// <summary>What the button says when it doesn't ask; null while it says that.</summary>
    string? usual;

    /// <summary>A new day begins.</summary>
    public void Begin() => isAsked = false;

    /// <summary>Whether this press of the button only asks.</summary>
    public bool Asks()
    {
        var silver = EconomyInGameService.coinInGamePlay;
        var matters = silver > kept && EconomyInGameService.PaysToKeep?.Invoke() != true && BuildingService.IsAnythingToBuild();
        // the second press of two that come together has not read it
        if (!isAsked || !FirstSight.IsNew(asked))
        {
            if (isAsked && matters) kept = silver;
            if (isAsked || !matters) return false;
            (isAsked, asked) = (true, Time.UnscaledNow);
        }
        (usual, button.text) = (usual ?? button.text, Texts.Get("battle", "silver_left_go"));
        Ask().Forget("The question about silver");
        return true;
    }

    /// <summary>Not over a building's sheet: that is put away first, as the night would do.</summary>
    async Task Ask()
    {
        if (UILoader.TopModal is PickStraitManager sheet) await sheet.OnPressPop();
        // the next press may have come meanwhile
        if (usual == null) return;
        Tell();
        foreach (var sign in BuildingService.SignsToPay) sign.price.Beckon(swelling, beckoning);
    }

    void Tell()
    {
        TooltipView.Show(button, Texts.Get("battle", "silver_left", (int)EconomyInGameService.coinInGamePlay), Texts.Get("battle", "silver_left_des"), TooltipView.UntilPressed);
        button.Refuse();
    }

    /// <summary>Who strikes already has not read the question: he is asked again, and builds nothing by it.</summary>
    public bool TakesKey()
    {
        if (usual == null || !FirstSight.IsNew(asked, falls) && !FirstSight.IsUnseen(asked)) return false;
        Tell();
        return true;
    }

    /// <summary>What it has asked is over.</summary>
    public void Hush()
    {
        if (usual != null) (button.text, usual) = (usual, null);
    }

    /// <summary>When it is spent, only the night is left to be called; and before there is a keep, that is what is missing.</summary>
    public void Beckon()
    {
        if (Time.UnscaledNow < beckons) return;
        beckons = Time.UnscaledNow + 2;
        if (!button.Object.ActiveInHierarchy) CallForKeep();
        else if (!BuildingService.IsAnythingToBuild()) button.Object.Swell(1.08f, .5f);
    }

    static void CallForKeep()
    {
        if (BattleManager.IsNight || BattleManager.mainBuilding is not { Level: 0 }) return;
        foreach (var sign in BuildingService.SignsToPay) sign.price.Beckon(swelling, beckoning);
    }
}
