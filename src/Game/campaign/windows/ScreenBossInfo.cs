namespace Lanternhold;

public sealed record BossInfoProperty(int enemyId, int level) : EnemyNewInfoProperty(enemyId, level);

/// <summary>Announces a boss: what to do against it, and what it dreads, which is a riddle at first, or one thing that it can do. The first new enemy of the wave follows it.</summary>
public sealed class ScreenBossInfo : EnemyWindow<BossInfoProperty>
{
    const string music = "boss_warning_toss";

    [Field(Required = true)] public Column abilities = null!;
    [Field(Required = true)] public Image drawing = null!;
    [Field(Required = true)] public Text answer = null!;

    /// <summary>Between what he dreads: the silver is for one of the two.</summary>
    [Field(Required = true)] public Element either = null!;
    const float apart = 40;

    /// <summary>What the town has to do with him, if it has: the thing of his that he gets from a ruin.</summary>
    [Field(Required = true)] public Element spoils = null!;
    [Field(Required = true)] public Image spoil = null!;

    /// <summary>Beside him, where two come, so far from the middle of the picture.</summary>
    [Field(Required = true)] public Figure other = null!;
    const float beside = 130;

    protected override float Reads => 4;

    protected override void OnPropertySet()
    {
        base.OnPropertySet();
        nameText.text = BossActs.NameOf(Property.enemyId);
        if (BossActs.TwinOf(Property.enemyId) is > 0 and var twin) (other.rig, figure.width, figure.x) = ($"unit-{twin}", other.width, -beside);
        spoil.picture = BossActs.SpoilOf(Property.enemyId);
        spoils.Object.SetActive(spoil.picture != "");
        SoundManager.PlayBossCampaignAppearLoop(music, isStop: false, isLoop: true);
        // what helps against him has its own places below
        des.text = Texts.Get("unit", $"unit_{Property.enemyId}_des");
        (drawing.picture, answer.text) = (BossTrick.Drawing(Property.enemyId), BossTrick.Answer(Property.enemyId));
        ShowFacts();
        Riddles.TellOwned(Property.enemyId);
        // a wide one has room for them beside him
        if (!Wide.IsNow) panel!.height += abilities.Object.GetAll<BossFactView>().Skip(1).Sum(fact => fact.height + abilities.gap);
    }

    void ShowFacts()
    {
        // the first ability is what his blow is called
        BossFact[] known = [.. Dreaded.Facts(Property.enemyId)];
        if (known is []) known = [.. UnitAbilityService.GetBossAbilityShowData(Property.enemyId).Skip(1).Take(1).Select(BossFact.Of)];
        abilities.Fill<BossFactView, BossFact>("Prefabs/boss_ability", known, (view, fact) => view.SetData(fact, ShowFacts));
        either.Object.SetActive(Dreaded.IsEitherOr(Property.enemyId));
        if (either.Object.ActiveSelf) abilities.gap = apart;
    }

    public override async Task OnPressPop()
    {
        await base.OnPressPop();
        Introductions.ShowNewEnemy().Forget("Introducing an enemy");
    }

    public override void OnDestroy()
    {
        SoundManager.PlayBossCampaignAppearLoop(music, isStop: true, isLoop: true);
        base.OnDestroy();
    }
}

public sealed class BossFactView : Panel
{
    [Field(Required = true)] public Image drawing = null!, sign = null!, silver = null!;
    [Field(Required = true)] public Text name = null!, words = null!, price = null!;
    [Field(Required = true)] public Element cost = null!;

    /// <summary>Lies where the answer to a riddle will be seen.</summary>
    [Field(Required = true)] public Button ask = null!;

    /// <summary>How pale a price is for which the silver is missing.</summary>
    const float tooDear = .45f;

    /// <param name="told">The answer is known now.</param>
    public void SetData(BossFact fact, Action told)
    {
        ask.Object.SetActive(fact.Answer != null);
        ask.Clicked = () =>
        {
            fact.Answer!();
            told();
            drawing.Object.Swell(1.4f, .4f).On(Clock.Unscaled);
        };
        (drawing.picture, name.text, words.text, price.text, sign.picture) = (fact.Picture, fact.Name, fact.Words, $"{fact.Price}", fact.Sign);
        sign.Object.SetActive(fact.Sign != "");
        silver.Object.SetActive(fact.Price > 0);
        price.Object.SetActive(fact.Price > 0);
        cost.Object.SetActive(fact.Sign != "" || fact.Price > 0);
        cost.opacity = fact.Price > WishList.Left ? tooDear : 1;
        name.width = words.width - (cost.Object.ActiveSelf ? cost.width : 0);
    }
}
