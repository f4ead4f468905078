namespace Lanternhold;

/// <summary>The hero comes home. All ways to ride are right: by stick, mouse or keys.</summary>
sealed class TutorialLogic1() : TutorialData(TutorialStep.tut_1_try_move)
{
    /// <summary>World units: so near to the lantern he is home.</summary>
    const float near = 4.5f;

    public override bool IsTime => FirstBattle.IsEvening && BattleManager.IsNight && UILoader.IsNoModalShowed() && Ui.TakesInput;

    public override async Task Execute(CancellationToken end)
    {
        var keep = BattleManager.mainBuilding!.UnitTransform.Position;
        var arrow = TutorialArrowIndicator.Show(keep);
        try
        {
            Layer.ShowWay(keep);
            Layer.words.Say(Words());
            await Wait.Until(static () => Joystick.IsAsked || HaveCome, end);
            Layer.Hide();
            Layer.words.Say(Words("_quest_des"), stays: true);
            await Wait.Until(() => HaveCome || Rider.Position is { } rider && Vector2.Distance(rider, keep) < near, end);
        }
        finally { if (!TutorialContainer.IsSceneOver) PoolService.Despawn(arrow); }
    }

    static bool HaveCome => !FirstBattle.IsEvening || BattleManager.enemyList.Count > 0;
}

/// <summary>The first guests. All of them are marked; to ride near is enough.</summary>
sealed class TutorialLogic2() : TutorialData(TutorialStep.tut_2_try_attack, TutorialStep.tut_1_try_move)
{
    public override bool IsTime => FirstBattle.IsEvening && BattleManager.IsNight && BattleManager.enemyList.Count > 0;

    public override async Task Execute(CancellationToken end)
    {
        TutorialContainer.Pass(Type);
        var marks = new Dictionary<EnemyDataContainer, TutorialHeroAttackTargetIndicator?>();
        Layer.words.Say(Words());
        try
        {
            while (BattleManager.IsNight && !BattleManager.IsWinWave)
            {
                foreach (var enemy in BattleManager.enemyList) if (!marks.ContainsKey(enemy)) marks[enemy] = TutorialHeroAttackTargetIndicator.Show(enemy);
                if (!Layer.words.IsActive) Layer.words.Say(Words("_quest_des"), stays: true);
                await Wait.Frames(1, end);
            }
        }
        finally { if (!TutorialContainer.IsSceneOver) foreach (var mark in marks.Values) mark?.Object.SetActive(false); }
    }
}
