namespace Lanternhold;

public static partial class ModalKey { public const string ScreenEnemyWaveInfo = "screen_enemy_wave_info"; }

/// <summary>All who come in this night, bosses first, then who walks past everybody, and each before those whom he brings: what they are like, and but for bosses how strong.</summary>
public sealed class ScreenEnemyWaveInfo() : BattleList<EnemyInfoViewItem, EnemyData>("Prefabs/enemy_row")
{
    /// <summary>By day, where the attack is announced at all. Presses of the night are for the field.</summary>
    public static bool IsTold => NightAndDayManager.Instance is not { isStartNight: true } && ModeService.CheckCondition(ModeCondition.ShowEnemyIndicator);

    public static void Ask(PointerEvent press) => UILoader.ShowModal(ModalKey.ScreenEnemyWaveInfo).Forget("Who comes tonight");

    protected override IReadOnlyList<EnemyData> All =>
        [.. EnemyIndicatorService.GetListActiveCluster().SelectMany(static road => road.Coming).SelectMany(WithFriends).DistinctBy(static entry => entry.enemyId)
            .OrderByDescending(static entry => U.IsBoss(entry.enemyId)).ThenByDescending(static entry => entry.IsStraight)];

    static IEnumerable<EnemyData> WithFriends(EnemyData entry) =>
        Entourage.Friends(entry.enemyId).Select(friend => new EnemyData { enemyId = friend, enemyLevel = entry.enemyLevel }).Prepend(entry);

    protected override void Show(EnemyInfoViewItem view, EnemyData one) => view.SetData(one.enemyId, one.enemyLevel);
}

public sealed class EnemyInfoViewItem : Panel
{
    [Field(Required = true)] public Portrait icon = null!;
    [Field(Required = true)] public Text title = null!, des = null!, textHp = null!, textAttack = null!;

    /// <summary>Of a boss, who has three acts and a trick, numbers would say little.</summary>
    [Field(Required = true)] public Element strength = null!;

    public void SetData(int enemy, int level)
    {
        (icon.rig, icon.colours) = ($"unit-{enemy}", U.IsBoss(enemy) ? "main=red" : "main=straw");
        (title.text, des.text) = (Texts.Get("unit", $"unit_{enemy}"), Dreaded.About(enemy));
        strength.Object.SetActive(!U.IsBoss(enemy));
        var stats = BattleManager.GetStatUnit(enemy, level);
        (textHp.text, textAttack.text) = (U.FormatStrength(stats.health), U.FormatStrength(CharacterService.GetStatAttack(stats)));
    }
}
