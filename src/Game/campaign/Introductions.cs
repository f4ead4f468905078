namespace Lanternhold;

/// <summary>By day, a battle introduces whom the player will meet for the first time in the coming night, and announces each boss.</summary>
public static class Introductions
{
    /// <summary>So long nothing has happened before a window comes: it never stops a ride. Right after the morning's favor nothing has begun yet.</summary>
    const float pause = 1.5f, afterFavor = .15f;

    /// <summary>Enemies who behave alike have numbers of the same thousand: those who walk up, who shoot, who go for houses or for the lantern.</summary>
    const int kind = 1000;

    /// <summary>So long it also waits for the mouse to rest, which may be on its way to press something.</summary>
    const float restless = 8;

    /// <summary>The first day begins behind the loading screen; it is told later.</summary>
    static readonly Listeners battle = new() { { EventName.GamePlay.AfterInitGamePlayDelaySecond, NewDay }, { EventName.GamePlay.NextWave, NewDay } };

    public static void Begin() => battle.Begin(EventGamePlayManager);

    static void NewDay() => Show().Forget("Introducing the coming night");

    static async Task Show()
    {
        // whoever still learns to build has enough to read
        if (ModeService.IsFirstBattle && ModeService.CurrentWave == 0)
        {
            foreach (var enemy in Coming) WorldMapService.AddUnlockEnemyNew(enemy.enemyId);
            return;
        }
        await Wait.Until(static () => !BattleManager.IsNight, SceneLoadAsync.WhileScene);
        var bosses = Coming.Where(enemy => U.IsBoss(enemy.enemyId)).DistinctBy(boss => boss.enemyId).ToArray();
        foreach (var boss in bosses)
        {
            if (!await IsMorning()) return;
            WorldMapService.AddUnlockEnemyNew(boss.enemyId);
            await UILoader.ShowModal(ModalKey.ScreenBossInfo, new BossInfoProperty(boss.enemyId, boss.enemyLevel));
        }
        if (bosses.Length == 0 && await IsCalm()) await ShowNewEnemy();
    }

    /// <summary>
    /// The moment after the morning's favor, before any press can be meant for the hold. False once the player has begun with something else:
    /// a boss also says who he is when he comes.
    /// </summary>
    static async Task<bool> IsMorning()
    {
        var (calm, busy, wasReading) = (0f, 0f, false);
        while (calm < (wasReading ? afterFavor : pause / 2))
        {
            await Wait.Frames(1, SceneLoadAsync.WhileScene);
            if (NightAndDayManager.Instance is not { isStartNight: false } || ModeService.IsShowBattleResult) return false;
            var isReading = !UILoader.IsNoModalShowed();
            wasReading |= isReading;
            // the press that has picked the favor may still be down
            if (isReading) (calm, busy) = (0, 0);
            else if (Presses.Count == 0 && !Joystick.IsRiding) calm += Time.Step;
            else if (calm > 0 || (busy += Time.Step) > pause / 4) return false;
        }
        return true;
    }

    /// <summary>Waits until nothing has happened for a while; false when the day has ended, and it is too late for words.</summary>
    static async Task<bool> IsCalm()
    {
        var (calm, pointer, isMorning) = (0f, Input.Pointer, false);
        for (var waited = 0f; calm < (isMorning ? afterFavor : pause); waited += Time.Step)
        {
            await Wait.Frames(1, SceneLoadAsync.WhileScene);
            var isBusy = Presses.Count > 0 || Joystick.IsRiding;
            isMorning = UILoader.IsShowModal(ModalKey.PickFavor) || isMorning && !isBusy;
            var rests = isMorning || Input.Pointer == pointer || waited > restless;
            calm = rests && !isBusy && UILoader.IsNoModalShowed() ? calm + Time.Step : 0;
            pointer = Input.Pointer;
            if (NightAndDayManager.Instance is not { isStartNight: false } || ModeService.IsShowBattleResult) return false;
        }
        return true;
    }

    static EnemyData[] Coming => ModeService.GetSpawnDataByWave()?.enemies ?? [];

    /// <summary>Introduces the first enemy of the coming wave that the player does not know: in a window who is the first of his kind and wants an answer, others in passing.</summary>
    public static async Task ShowNewEnemy()
    {
        if (Coming.FirstOrDefault(entry => !WorldMapService.CheckUnlockEnemyNew(entry.enemyId)) is not { } enemy) return;
        var isFirst = !Player.Get<PlayerUnlockEnemyNew>().listEnemyUnlock.Exists(known => known / kind == enemy.enemyId / kind);
        WorldMapService.AddUnlockEnemyNew(enemy.enemyId);
        if (isFirst)
        {
            await UILoader.ShowModal(ModalKey.ScreenEnemyNewInfo, new EnemyNewInfoProperty(enemy.enemyId, enemy.enemyLevel));
            return;
        }
        var name = $"unit_{enemy.enemyId}";
        UILoader.ShowNotificationWithIcon($"{Texts.Get("unit", name)}: {Texts.Get("unit", name + "_des")}", $"Graphics/IconEnemy/{name}");
    }
}
