namespace Lanternhold;

/// <summary>
/// Who bites the keep or a house as the last boss of a night falls has not noticed it: he goes on until somebody puts him to bed, or until he nods off, too. One blow of the hero's is enough for it, and for all around, who look up then.
/// From then on nothing puts out the keep's last light.
/// </summary>
static class Unaware
{
    /// <summary>So near to a house they are busy with it; so near to whoever falls everybody sees it.</summary>
    const float near = 3.5f, beside = 4;

    /// <summary>What is left of their blows at the keep: they are tired, too.</summary>
    const float drowsy = .4f;

    /// <summary>Seconds for which they stay up, most of them after the slow moment.</summary>
    const float lasts = 9.5f;

    static readonly List<EnemyDataContainer> all = [];
    static readonly Listeners hero = new() { { UnitEventName.CalculateSuccessFinalDamage, PutToBed } }, keep = new() { { UnitEventName.OnTakeDamage, Soften } };

    public static bool Is(EnemyDataContainer guest) => all.Contains(guest);

    /// <summary>To whom somebody at that place rides first.</summary>
    public static UnitBattleInterface? Next(Vector2 from)
    {
        EnemyDataContainer? next = null;
        foreach (var guest in all)
            if (next == null || Vector2.Distance(guest.UnitTransform.Position, from) < Vector2.Distance(next.UnitTransform.Position, from)) next = guest;
        return next;
    }

    public static void Begin(Vector2 fell)
    {
        if (BattleManager.mainBuilding is { } castle) keep.Begin(castle.Observer);
        if (BattleManager.mainHero is { } rider) hero.Begin(rider.Observer);
        all.AddRange(BattleManager.enemyList.Where(guest => !BattleManager.IsDie(guest) && !IsNear(guest, fell, beside) && IsBusy(guest)));
        if (all.Count > 0) StayUp().Forget("Those who have not noticed that a boss has fallen");
    }

    public static void End()
    {
        all.Clear();
        hero.End();
        keep.End();
    }

    static bool IsNear(UnitBattleInterface guest, Vector2 place, float far) => Vector2.Distance(guest.UnitTransform.Position, place) < far;

    /// <summary>With the keep, or a house.</summary>
    public static bool IsBusy(EnemyDataContainer guest) =>
        IsWorthIt(guest.GetTargetToAttack()) || BattleManager.buildings.Any(house => IsWorthIt(house) && IsNear(guest, house.UnitTransform.Position, near));

    /// <summary>Fences and fields are there to be trampled.</summary>
    static bool IsWorthIt(UnitBattleInterface? house) => house is UnitContainer { IsStanding: true } && !house.Is(UnitTag.Wall) && !house.Is(UnitTag.Farm);

    static async Task StayUp()
    {
        BossWords.Cry(Texts.Get("battle", all.Exists(static guest => guest.GetTargetToAttack() == BattleManager.mainBuilding) ? "still_at_keep" : "still_in_town"), static () => all.Count > 0);
        foreach (var guest in all) guest.IsWanted = true;
        for (var until = Time.Now + lasts; all.Count > 0 && Time.Now < until; await Wait.Frames(1, SceneLoadAsync.WhileScene))
        {
            all.RemoveAll(BattleManager.IsDie);
            foreach (var guest in all) guest.Unit.Get<Animator>()?.Shine(BossTrick.saved);
        }
        foreach (var tired in all.ToArray()) tired.HealthChange(float.MinValue);
        all.Clear();
    }

    static void Soften(TakeDamageBaseDelivery hit)
    {
        hit.finalDamage *= drowsy;
        LastTenth.Spare(hit);
    }

    static void PutToBed(TakeDamageBaseDelivery hit)
    {
        if (hit.defender is not EnemyDataContainer guest || !Is(guest)) return;
        hit.finalDamage = guest.MaxHealth;
        all.RemoveAll(other => IsNear(other, guest.UnitTransform.Position, beside));
    }
}
