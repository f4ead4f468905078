namespace Lanternhold;

/// <summary>An emblem to press: "Prefabs/guild_emblem".</summary>
public sealed class GuildAvatarItem : Button
{
    [Field(Required = true)] public Image avatar = null!;
    [Field] public Element? highlightObject, lockObject;

    public void SetData(int emblem, bool isPremium, Action click, bool isChosen = false, bool isLocked = false)
    {
        (avatar.picture, Clicked) = (GuildService.Emblem(emblem, isPremium), click);
        highlightObject?.Object.SetActive(isChosen);
        lockObject?.Object.SetActive(isLocked);
    }
}

/// <param name="OffersGold">Shows those of a premium circle, too, and the way to them.</param>
public sealed record EmblemProperty(int Current, bool IsPremium, Action<int> Choose, bool OffersGold = false) : IModalProperty;

/// <summary>Emblems to choose from.</summary>
public sealed class ScreenSelectGuildAvatar : ModalGeneric<EmblemProperty>
{
    /// <summary>They are numbered from 1.</summary>
    const int emblems = 24;

    [Field(Required = true)] public Image currentAvatar = null!;
    [Field(Required = true)] public Element rows = null!;
    [Field(Required = true)] public Button confirmChangeAvatar = null!;

    int chosen;

    protected override void OnPropertySet()
    {
        confirmChangeAvatar.Clicked = () =>
        {
            Property.Choose(chosen);
            OnPressPop().Forget();
        };
        Choose(Math.Max(1, Property.Current));
    }

    void Choose(int emblem)
    {
        chosen = emblem;
        currentAvatar.picture = GuildService.Emblem(emblem, Property.IsPremium);
        var own = Enumerable.Range(1, emblems).Select(id => (Id: id, Property.IsPremium, IsLocked: false));
        var gold = Enumerable.Range(1, Property.OffersGold ? emblems : 0).Select(static id => (Id: id, IsPremium: true, IsLocked: true));
        rows.Fill<GuildAvatarItem, (int Id, bool IsPremium, bool IsLocked)>("Prefabs/guild_emblem", [.. own, .. gold], (view, one) =>
            view.SetData(one.Id, one.IsPremium, one.IsLocked ? static () => UILoader.ShowModal(ModalKey.GuildExtendPack).Forget() : () => Choose(one.Id), !one.IsLocked && one.Id == chosen, one.IsLocked));
    }
}
