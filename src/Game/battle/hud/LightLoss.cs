namespace Lanternhold;

/// <summary>
/// Beside the bar of the keep: whose face it is that has just taken some of its light, and how much. What is taken while that is read is added to it.
/// Bosses have one place and their people another, so that each is read where it was before.
/// </summary>
public sealed class LightLoss : BattleListener
{
    /// <summary>Seconds for which it is read after the last bite, and after which it begins anew however many bite: meanwhile light also comes back.</summary>
    const float read = 2.2f, lately = 5;

    /// <summary>Whose place it is.</summary>
    [Field] public bool ofBosses;

    [Field(Required = true)] public Image face = null!;
    [Field(Required = true)] public Text much = null!;

    /// <summary>What each kind has taken since it was empty; how much the greediest has, whose face it is, and all of them.</summary>
    readonly Dictionary<int, float> taken = [];
    Element view = null!;
    float most, all;
    int percent;
    double began, until;

    public override void OnCreate()
    {
        view = Get<Element>()!;
        Clear();
        Hear(EventName.GamePlay.LightTaken, loss => { if (U.IsBoss(loss.Enemy) == ofBosses) Add(loss.Enemy, loss.Health); });
        Hear(EventName.GamePlay.FinishNight, Clear);
    }

    void Clear()
    {
        taken.Clear();
        (most, all, percent, view.opacity) = (0, 0, 0, 0);
    }

    void Add(int enemy, float health)
    {
        if (health <= 0 || BattleManager.mainBuilding is not { } keep) return;
        if (most > 0 && Time.Now > began + lately) Clear();
        if (most == 0) began = Time.Now;
        until = Time.Now + read;
        all += health / keep.MaxHealth;
        var own = taken[enemy] = taken.GetValueOrDefault(enemy) + health / keep.MaxHealth;
        if (own > most) (most, face.picture) = (own, $"Graphics/IconEnemy/unit_{enemy}");
        if ((int)MathF.Round(100 * all) is var now && now == percent) return;
        if (percent == 0) view.Object.Swell(1.25f, .25f);
        (percent, much.text, view.opacity) = (now, $"−{U.FormatPercent(now / 100.0)}", 1);
    }

    public override void OnFrame() { if (most > 0 && Time.Now > until) Clear(); }
}
