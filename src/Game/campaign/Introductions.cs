namespace Lanternhold;

/// <summary>By day, a battle introduces whom the player will meet for the first time in the coming night, and announces each boss.</summary>
public static class Introductions
{
    /// <summary>Enemies who behave alike have numbers of the same thousand: those who walk up, who shoot, who go for houses or for the lantern.</summary>
    const int kind = 1000;

    public static void Begin()
    {
        // a boss before the answers to him, which come with the favors; all others in the last hour of a morning: what is asked of the player lies there by then. A saved battle has its morning, too
        BattleDay.At(Morning.Cards, Announce);
        BattleDay.At(Morning.Save, Introduce);
        if (!ResumeCampaignService.IsResumed)
        {
            BattleDay.At(Beginning.Boons, Announce);
            BattleDay.At(Beginning.Buildings, Introduce);
        }
        BattleDay.At(Nightfall.Troops, Meet);
    }

    /// <summary>Whoever was fought is nobody new any more.</summary>
    static void Meet()
    {
        foreach (var enemy in Coming) WorldMapService.AddUnlockEnemyNew(enemy.enemyId);
    }

    static void Announce() => ShowBosses().Forget("Announcing the boss of the coming night");

    static async Task ShowBosses()
    {
        var bosses = Bosses;
        foreach (var boss in bosses)
        {
            var twin = Array.FindIndex(bosses, one => one.enemyId == BossActs.TwinOf(boss.enemyId));
            // one window is for both
            if (twin >= 0 && twin < Array.IndexOf(bosses, boss)) continue;
            // a battle goes on that morning: he was announced then, and the choice of cards is open already
            if (ResumeCampaignService.IsSameMorning && WorldMapService.CheckUnlockEnemyNew(boss.enemyId)) continue;
            if (!await IsDay()) return;
            WorldMapService.AddUnlockEnemyNew(boss.enemyId);
            if (twin >= 0) WorldMapService.AddUnlockEnemyNew(bosses[twin].enemyId);
            await UILoader.ShowModal(ModalKey.ScreenBossInfo, new BossInfoProperty(boss.enemyId, boss.enemyLevel));
        }
    }

    static void Introduce()
    {
        // one is read after the other, and his name first
        Foretell().Forget("Telling of a boss to come");
        Show().Forget("Introducing the coming night");
    }

    /// <summary>In passing, some mornings before: what he dreads wants to be saved for.</summary>
    static async Task Foretell()
    {
        if (Dreaded.Foretold is not var (words, boss)) return;
        await Wait.Until(static () => !BattleDay.IsTelling, SceneLoadAsync.WhileScene);
        UILoader.ShowNotificationWithIcon(words, $"Graphics/IconEnemy/unit_{boss}", (Texts.Get("unit", $"unit_{boss}"), Dreaded.Manner(boss)));
        if (Dreaded.Next.Nights != 1) return;
        await Wait.Seconds(reads, Clock.Unscaled, SceneLoadAsync.WhileScene);
        // it would lie on the window of whoever has come to the gate
        await Wait.Until(static () => BattleManager.IsNight || UILoader.IsNoModalShowed(), SceneLoadAsync.WhileScene);
        if (!BattleManager.IsNight) UILoader.ShowNotificationWithIcon(Texts.Get("battle", "hard_night"), "home");
    }

    /// <summary>Seconds after which comes what the night before him can cost: it is the hardest until then, and nobody holds all of it.</summary>
    const float reads = 5;

    /// <summary>Before anything can be built: as the morning's favors go, or as the day begins. Nobody comes over a hand that builds.</summary>
    static async Task Show()
    {
        // whoever still learns to build has enough to read
        if (ModeService.IsFirstBattle && ModeService.CurrentWave == 0) Meet();
        // the window of a boss leads on to the others
        else if (Bosses.Length == 0 && await IsDay()) await ShowNewEnemy();
    }

    static async Task<bool> IsDay()
    {
        await Wait.Until(static () => UILoader.TopModal == null, SceneLoadAsync.WhileScene);
        return NightAndDayManager.Instance is not { isStartNight: true } && !ModeService.IsShowBattleResult;
    }

    static EnemyData[] Bosses => [.. Coming.Where(static enemy => U.IsBoss(enemy.enemyId)).DistinctBy(static boss => boss.enemyId)];
    static EnemyData[] Coming => ModeService.GetSpawnDataByWave()?.enemies ?? [];

    /// <summary>Introduces the first enemy of the coming wave that the player does not know: before the first night in a window who is the first of his kind. All others, and who comes on a morning that has asked for a favor already, in passing: one window is enough before one builds.</summary>
    public static async Task ShowNewEnemy()
    {
        if (Coming.FirstOrDefault(entry => !WorldMapService.CheckUnlockEnemyNew(entry.enemyId)) is not { } enemy) return;
        var isFirst = !Player.Get<PlayerUnlockEnemyNew>().listEnemyUnlock.Exists(known => known / kind == enemy.enemyId / kind);
        WorldMapService.AddUnlockEnemyNew(enemy.enemyId);
        if (isFirst && ModeService.CurrentWave == 0)
        {
            await UILoader.ShowModal(ModalKey.ScreenEnemyNewInfo, new EnemyNewInfoProperty(enemy.enemyId, enemy.enemyLevel));
            return;
        }
        // the cards of the morning are read alone
        await Wait.Until(static () => !BattleDay.IsTelling, SceneLoadAsync.WhileScene);
        var name = $"unit_{enemy.enemyId}";
        UILoader.ShowNotificationWithIcon($"{Texts.Get("unit", name)}: {Texts.Get("unit", name + "_des")}", $"Graphics/IconEnemy/{name}");
    }
}
