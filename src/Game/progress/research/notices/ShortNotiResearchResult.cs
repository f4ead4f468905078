namespace Lanternhold;

/// <summary>Lies over everything, counts from the old values to the new ones, and fades. The template is "Prefabs/short_noti_research_result".</summary>
public sealed class ShortNotiResearchResult : PassingNews
{
    const float before = 1.3f, counting = .3f, after = .6f, fading = .4f, twofold = 700, single = 430, newsHeight = 140, resultHeight = 100, border = 40;

    [Field(Required = true)] public Element results = null!, news = null!;

    /// <summary>What was opened.</summary>
    public void Show(List<BuildingResearchConfig> nodes)
    {
        news.Fill<NotiResearchResultUnlockViewItem, BuildingResearchConfig>("Prefabs/research_news", nodes, (view, node) => view.SetData(node));
        width = twofold;
        Run(news, nodes.Count * newsHeight).Forget("News of research");
    }

    /// <summary>Who is stronger.</summary>
    public void Show(List<ResearchResult> units)
    {
        results.Fill<NotiResearchResultViewItem, ResearchResult>("Prefabs/research_result", units, (view, unit) => view.SetData(unit));
        // mostly only one value has changed; where there are two, equal ones stand below each other
        var isTwofold = Object.GetAll<NotiResearchResultViewItem>().Any(row => row.textAtkModified.IsChanged && row.textHpModified.IsChanged);
        width = isTwofold ? twofold : single;
        foreach (var value in Object.GetAll<TextStatModified>(inactive: true)) value.Object.SetActive(isTwofold || value.IsChanged);
        Run(results, units.Count * resultHeight).Forget("Results of research");
    }

    async Task Run(Element shown, float rows)
    {
        foreach (var list in (Element[])[results, news]) list.Object.SetActive(list == shown);
        height = rows + border;
        await Begin();
        SoundManager.Play("research_done");
        await Wait.Seconds(before, Clock.Unscaled, WhileActive);
        foreach (var row in Object.GetAll<NotiResearchResultViewItem>()) Tween.Run(row, 0f, 1f, counting, row.Count).On(Clock.Unscaled);
        await Wait.Seconds(counting + after, Clock.Unscaled, WhileActive);
        await Fade(fading);
    }
}

/// <summary>Something that can be built from now on.</summary>
public sealed class NotiResearchResultUnlockViewItem : Group
{
    [Field(Required = true)] public Image researchTargetIcon = null!;
    [Field(Required = true)] public Text textUnlocked = null!, textDes = null!;

    public void SetData(BuildingResearchConfig node)
    {
        researchTargetIcon.picture = node.GetTroopId() is > 0 and var troop ? $"Graphics/IconTroop/unit_{troop}" : node.GetIcon();
        (textUnlocked.text, textDes.text) = (Texts.Get("building_research", "title_noti_unlocked", node.GetNameLocalize()), node.GetDesLocalize());
    }
}

/// <summary>A unit, with those of its values that have changed.</summary>
public sealed class NotiResearchResultViewItem : Group
{
    [Field(Required = true)] public Image researchTargetIcon = null!;
    [Field(Required = true)] public TextStatModified textAtkModified = null!, textHpModified = null!;

    public void SetData(ResearchResult unit)
    {
        researchTargetIcon.picture = ResearchNotices.GetPicture(unit.UnitId);
        textAtkModified.SetData(unit.Old.Attack, unit.Now.Attack);
        textHpModified.SetData(unit.Old.Health, unit.Now.Health);
    }

    public void Count(float part)
    {
        textAtkModified.Count(part);
        textHpModified.Count(part);
    }
}

/// <summary>A value with what is added to it; not seen when that is nothing.</summary>
public sealed class TextStatModified : Group
{
    [Field(Required = true)] public Text textStatValue = null!, textModifyValue = null!;

    float old, now;

    public bool IsChanged => MathF.Abs(now - old) > .01f;

    public void SetData(float oldValue, float newValue)
    {
        (old, now) = (oldValue, newValue);
        opacity = IsChanged ? 1 : 0;
        Count(0);
    }

    public void Count(float part)
    {
        textStatValue.text = U.FormatStrength(float.Lerp(old, now, part));
        var rest = U.FormatStrength(MathF.Abs(now - old) * (1 - part));
        textModifyValue.text = rest == "0" ? "" : $"{(now > old ? "+" : "−")}{rest}";
    }
}
