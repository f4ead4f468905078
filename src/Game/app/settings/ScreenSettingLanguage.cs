namespace Lanternhold;

/// <summary>All languages, the current one marked. Another one begins the home scene anew, so that every text is written in it.</summary>
public sealed class ScreenSettingLanguage : ModalCommon
{
    protected override void OnPrepareSet()
    {
        var (current, all) = (SettingService.setting.language, LanguageService.systemSupportList);
        panel!.height = 134 + (all.Count + 1) / 2 * 128;
        foreach (var code in all)
        {
            var button = Assets.Load<Template>("Prefabs/language_button")!.Create<Button>(container!.Object);
            button.text = LanguageService.NameOf(code);
            if (code == current) (button.colours, button.icon) = ("main=orange", "check");
            button.Clicked += () => Choose(code).Forget("Changing the language");
        }
    }

    async Task Choose(int code)
    {
        if (code == SettingService.setting.language)
        {
            UILoader.ShowNotification("common", "picked");
            return;
        }
        var before = Texts.Language;
        SettingService.setting.SetLanguage(code);
        // nobody loses a night to a word
        if (SceneConstant.IsInAnyBattle)
        {
            Rewording.From(before);
            await UILoader.PopModal(Object.Name);
            return;
        }
        UILoader.RemoveAll();
        await SceneLoadAsync.LoadAndShowLoading(SceneConstant.HomeScene, isFade: false);
    }
}
