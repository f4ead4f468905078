namespace Lanternhold;

/// <summary>What can come out of something, each with its weight.</summary>
public sealed record ChancesProperty(string title, IReadOnlyList<(Reward Reward, float Weight)> things) : IModalProperty;

/// <summary>Shows everything that can come out, and how likely each of it is. The best is last in most lists, so the rarest stands first.</summary>
public sealed class ScreenChances : ModalGeneric<ChancesProperty>
{
    [Field(Required = true)] public Text title = null!;
    [Field(Required = true)] public Grid things = null!;

    /// <summary>Of the panel, around its list.</summary>
    const float around = 170;

    protected override void OnPropertySet()
    {
        title.text = Property.title;
        var all = Property.things.Sum(thing => thing.Weight);
        things.Fill<ChanceView, (Reward Reward, float Weight)>("Prefabs/chance_view",
            [.. Property.things.Where(thing => thing.Weight > 0).OrderBy(thing => thing.Weight)], (view, thing) => view.SetData(thing.Reward, thing.Weight / all));
        panel!.height = Math.Min(panel.height, things.Inside.Height + around);
    }
}

/// <summary>One thing and how likely it is. The template is "Prefabs/chance_view".</summary>
public sealed class ChanceView : Group
{
    [Field(Required = true)] public IconView icon = null!;
    [Field(Required = true)] public Text rate = null!;

    public void SetData(Reward reward, float chance)
    {
        icon.SetData(reward.GetResource(), removeIfNumberEqualOne: false, rarity: reward.resRarity);
        rate.text = U.FormatPercent(chance, "0.##");
    }
}
