namespace Lanternhold;

/// <summary>By day, a battle introduces whom the player will meet for the first time in the coming night, and announces each boss.</summary>
public static class Introductions
{
    /// <summary>So long nobody has pressed anything: a window comes under no hand that clicks.</summary>
    const float pause = .75f;

    /// <summary>Enemies who behave alike have numbers of the same thousand: those who walk up, who shoot, who go for houses or for the lantern.</summary>
    const int kind = 1000;

    /// <summary>The first day begins behind the loading screen; it is told later.</summary>
    static readonly Listeners battle = new() { { EventName.GamePlay.AfterInitGamePlayDelaySecond, NewDay }, { EventName.GamePlay.NextWave, NewDay } };

    public static void Begin()
    {
        battle.Begin(EventGamePlayManager);
        // the last hour of a morning: what is asked of the player lies there by then. A saved battle has its morning, too
        BattleDay.At(Morning.Save, Announce);
        if (!ResumeCampaignService.IsResumed) BattleDay.At(Beginning.Buildings, Announce);
    }

    static void NewDay() => Show().Forget("Introducing the coming night");
    static void Announce() => ShowBosses().Forget("Announcing a boss");

    /// <summary>Before anything can be built: as the morning's favors go, or as the day begins. He comes over no hand that builds.</summary>
    static async Task ShowBosses()
    {
        foreach (var boss in Bosses.DistinctBy(static boss => boss.enemyId).ToArray())
        {
            await Wait.Until(static () => UILoader.TopModal == null, SceneLoadAsync.WhileScene);
            if (NightAndDayManager.Instance is { isStartNight: true } || ModeService.IsShowBattleResult) return;
            WorldMapService.AddUnlockEnemyNew(boss.enemyId);
            await UILoader.ShowModal(ModalKey.ScreenBossInfo, new BossInfoProperty(boss.enemyId, boss.enemyLevel));
        }
    }

    static async Task Show()
    {
        // whoever still learns to build has enough to read
        if (ModeService.IsFirstBattle && ModeService.CurrentWave == 0)
        {
            foreach (var enemy in Coming) WorldMapService.AddUnlockEnemyNew(enemy.enemyId);
            return;
        }
        await Wait.Until(static () => !BattleManager.IsNight, SceneLoadAsync.WhileScene);
        // his window leads on to them
        if (Bosses.Any()) return;
        var isMorning = await IsMorning();
        if (NightAndDayManager.Instance is { isStartNight: false } && !ModeService.IsShowBattleResult) await ShowNewEnemy(inPassing: !isMorning);
    }

    /// <summary>The moment in which the morning's favors go, or one without any press. False once the player has begun with something else.</summary>
    static async Task<bool> IsMorning()
    {
        var (calm, busy, hasRead) = (0f, 0f, false);
        while (calm < pause)
        {
            await Wait.Frames(1, SceneLoadAsync.WhileScene);
            if (NightAndDayManager.Instance is not { isStartNight: false } || ModeService.IsShowBattleResult) return false;
            // what opened by itself comes first, and the next one as it goes; what he has opened is his own business
            if (UILoader.TopModal is { } window)
            {
                if (!window.surprises) return false;
                hasRead = true;
            }
            else if (hasRead) return true;
            else if (Presses.Count == 0 && !Joystick.IsRiding) calm += Time.Step;
            else if (calm > 0 || (busy += Time.Step) > pause / 2) return false;
        }
        return true;
    }

    static EnemyData[] Coming => ModeService.GetSpawnDataByWave()?.enemies ?? [];
    static IEnumerable<EnemyData> Bosses => Coming.Where(static enemy => U.IsBoss(enemy.enemyId));

    /// <summary>Introduces the first enemy of the coming wave that the player does not know: in a window who is the first of his kind and wants an answer, others in passing.</summary>
    /// <param name="inPassing">The player has already begun something.</param>
    public static async Task ShowNewEnemy(bool inPassing = false)
    {
        if (Coming.FirstOrDefault(entry => !WorldMapService.CheckUnlockEnemyNew(entry.enemyId)) is not { } enemy) return;
        var isFirst = !Player.Get<PlayerUnlockEnemyNew>().listEnemyUnlock.Exists(known => known / kind == enemy.enemyId / kind);
        WorldMapService.AddUnlockEnemyNew(enemy.enemyId);
        if (isFirst && !inPassing)
        {
            await UILoader.ShowModal(ModalKey.ScreenEnemyNewInfo, new EnemyNewInfoProperty(enemy.enemyId, enemy.enemyLevel));
            return;
        }
        var name = $"unit_{enemy.enemyId}";
        UILoader.ShowNotificationWithIcon($"{Texts.Get("unit", name)}: {Texts.Get("unit", name + "_des")}", $"Graphics/IconEnemy/{name}");
    }
}
