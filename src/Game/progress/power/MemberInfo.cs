namespace Lanternhold;

public static partial class ModalKey { public const string MemberInfo = "screen_member_info"; }

/// <summary>
/// A player as others see him: his name, his power, and his things as the texts that <see cref="HeroStatViewService.GetOnlineCode"/> makes of them.
/// They come from other machines and may hold anything.
/// </summary>
public record MemberInfoProperty(string Name, long Power, string? ItemCode, string? CardCode, string? PetCode) : IModalProperty
{
    /// <summary>No true text is as long, and nobody as powerful.</summary>
    const int longest = 4000;
    const long strongest = 100_000_000_000;

    public string Name { get; } = U.Plain(Name);
    public long Power { get; } = Math.Clamp(Power, 0, strongest);
    public string ItemCode { get; } = Cut(ItemCode);
    public string CardCode { get; } = Cut(CardCode);
    public string PetCode { get; } = Cut(PetCode);

    static string Cut(string? code) => code is { Length: > longest } ? code[..longest] : code ?? "";

    /// <summary>The player himself.</summary>
    public static MemberInfoProperty GetOwn() => new(Texts.Get("home", "player"), HeroStatViewService.GetHeroPower(),
        HeroStatViewService.GetOnlineCode(StatProviderType.Item), HeroStatViewService.GetOnlineCode(StatProviderType.Card), HeroStatViewService.GetOnlineCode(StatProviderType.Pet));
}

/// <summary>What a feature shows of another player. It reads what it can of its text, and leaves out the rest.</summary>
public abstract class MemberInfoPart : Group
{
    public abstract void SetData(MemberInfoProperty member);
}

/// <summary>Another player with all that others may see of him. Each <see cref="MemberInfoPart"/> in its template shows something.</summary>
public sealed class ScreenMemberInfo : ModalGeneric<MemberInfoProperty>
{
    /// <summary>As many letters of a name are shown; of a longer one its beginning and its end.</summary>
    const int longestName = 20, ends = 3;

    [Field(Required = true)] public Text title = null!;

    protected override void OnPropertySet()
    {
        title.text = U.TrimString(Property.Name, longestName, ends, ends);
        foreach (var part in Object.GetAll<MemberInfoPart>()) part.SetData(Property);
    }
}

sealed class MemberInfoFeature : Feature
{
    public MemberInfoFeature()
    {
        Window = ModalKey.MemberInfo;
        Preview(MemberInfoProperty.GetOwn);
    }

    public override Task AtStart()
    {
        SaveSummary.Telling += static game => (game.place, game.power) = (WorldMapService.GetFullLocalize(WorldMapService.stagePlaying), HeroStatViewService.GetHeroPower());
        return Task.CompletedTask;
    }
}
