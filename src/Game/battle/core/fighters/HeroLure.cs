namespace Lanternhold;

/// <summary>
/// The hero's call: until it ends each soldier is his who has no post, wherever he is, and who comes later, too. They follow him, and fight where he lets them loose.
/// Who was told to stay somewhere does so until a press calls him by night.
/// </summary>
public sealed class HeroLure : Component
{
    [Field(Required = true)] public CallView view = null!;

    /// <summary>Those who follow stand in rings around him: so far out the first that he is seen among them, so far from one to the next, and so much room for each.</summary>
    const float nearest = 1.7f, between = .9f, room = 1;

    /// <summary>So near to him all of them are there, and so near the Gloam is a fight, whomever it wants.</summary>
    const float there = 3.5f, near = 4;

    /// <summary>So near to him they fight beside him, and from so far they come back to a boss out of whose ring he has led them.</summary>
    const float reach = 7;

    /// <summary>Where he was when one of them last came into his fight; and whoever sees him no more, so far away, and is left so much farther behind, comes after him.</summary>
    static Vector2 fights;
    const float sees = 13, leaves = 5;

    static readonly List<UnitBattleInterface> lureList = [];
    Listeners? game;
    UnitBattleInterface hero = null!;
    bool isLure;

    static HeroLure() => Host.AtEnd(static () => { lureList.Clear(); sent.Clear(); (IsLoose, PostOf, HasLeftPost, HeldBy, fights, called) = (false, nowhere, never, none, default, double.MinValue); });

    /// <summary>Where a troop that follows the hero has its place: on his side of a fence.</summary>
    public static Vector2 PlaceOf(UnitBattleInterface troop, Vector2 hero) => sent.TryGetValue(troop, out var place) ? place : OnHisSide(hero, hero + InRing(troop));

    /// <summary>Who is needed somewhere for a moment, whatever order he has; that one he obeys again afterwards.</summary>
    static readonly Dictionary<UnitBattleInterface, Vector2> sent = [];

    public static void Send(UnitBattleInterface troop, Vector2 place)
    {
        sent[troop] = place;
        Command(troop);
    }

    public static bool IsSent(UnitBattleInterface troop) => sent.ContainsKey(troop);

    public static void Return(UnitBattleInterface troop) { if (sent.Remove(troop) && (IsLoose || !IsHis(troop))) troop.Observer.Emit(UnitEventName.EndLure); }

    public static Vector2 OnHisSide(Vector2 hero, Vector2 place) => FenceLine.Before(hero, place) ?? place;

    static Vector2 InRing(UnitBattleInterface troop)
    {
        var (place, far) = (Math.Max(0, lureList.IndexOf(troop)), nearest);
        for (; ; far += between)
        {
            var all = (int)(MathF.Tau * far / room);
            if (place < all) return Exact.Turn(new(far, 0), 360f * place / all);
            place -= all;
        }
    }

    /// <summary>Somebody who goes where he is sent.</summary>
    public static bool IsSoldier(UnitBattleInterface troop) => !(BattleManager.IsNight && BattleManager.IsDie(troop) || BattleManager.listTroopNotAbleToLure.Contains(troop));

    /// <summary>He comes when he is called: by night who has nothing to do where he stands. By day who has a post stays there, since what was planned for the night is to stay so.</summary>
    public static bool Hears(UnitBattleInterface troop) => BattleManager.IsNight ? HeldBy(troop) == 0 : PostOf(troop) == null;

    static readonly Func<UnitBattleInterface, Vector2?> nowhere = static _ => null;

    /// <summary>Where the player has told somebody to stay; who was only let go of comes again.</summary>
    public static Func<UnitBattleInterface, Vector2?> PostOf { get; set; } = nowhere;

    static readonly Func<UnitBattleInterface, bool> never = static _ => false;
    static readonly Func<UnitBattleInterface, int> none = static _ => 0;

    /// <summary>By night the number of the road by which somebody is still to come, and that would be open without him; 0 for none.</summary>
    public static Func<UnitBattleInterface, int> HeldBy { get; set; } = none;

    /// <summary>He was called away from a post, and goes back there when he is let go of.</summary>
    public static Func<UnitBattleInterface, bool> HasLeftPost { get; set; } = never;

    /// <summary>Some who follow go back to a post, and not home.</summary>
    public static bool IsAnyPostLeft
    {
        get
        {
            foreach (var troop in lureList) if (HasLeftPost(troop)) return true;
            return false;
        }
    }

    /// <summary>It has heard him, also while it fights.</summary>
    public static bool IsHis(UnitBattleInterface troop) => lureList.Contains(troop);

    /// <summary>Those who are his fight as soon as they are with him, and do not follow.</summary>
    public static bool IsLoose
    {
        get;
        set
        {
            field = value;
            if (!value) foreach (var troop in lureList) Command(troop);
        }
    }

    /// <summary>Each step of a fight. Who is still on his way comes first, whomever he passes; and whom the hero leaves far behind breaks off.</summary>
    /// <param name="open">Whoever is near that one stays there.</param>
    public static void Fight(UnitBattleInterface hero, UnitBattleInterface? open)
    {
        var (at, isAlone) = (hero.UnitTransform.Position, BattleManager.IsDie(hero));
        foreach (var troop in lureList)
        {
            if (IsSent(troop)) continue;
            var place = troop.UnitTransform.Position;
            var (far, isBusy) = (Vector2.Distance(place, at), isAlone || open != null && Vector2.Distance(place, open.UnitTransform.Position) < reach);
            if (troop is not TroopsDataContainer { move.IsLuring: true })
            {
                if (!isBusy && !BattleManager.IsLastFew && far > Math.Max(sees, Vector2.Distance(place, fights) + leaves)) Command(troop);
            }
            else if (isBusy || far < reach)
            {
                troop.Observer.Emit(UnitEventName.EndLure);
                fights = at;
            }
        }
    }

    /// <summary>The horn has just been blown: who fights too far away to do so beside him breaks off, and each one shows for a while that he has heard it.</summary>
    public static void Gather()
    {
        called = Time.Now;
        if (BattleManager.mainHero is not { } hero) return;
        foreach (var troop in lureList)
            if (!IsSent(troop) && troop is not TroopsDataContainer { move.IsLuring: true } && Vector2.Distance(troop.UnitTransform.Position, hero.UnitTransform.Position) > reach) Command(troop);
    }
    static double called = double.MinValue;

    /// <summary>Seconds for which each of them shows that he comes, and for which he does so who is still on his way.</summary>
    const float answers = 1, comes = 6;

    /// <summary>He has heard the horn, and is not there yet.</summary>
    public static bool IsComing(UnitBattleInterface troop) => Time.Now < called + comes && IsHis(troop) && !IsSent(troop) && !BattleManager.IsDie(troop) && BattleManager.mainHero is { } hero
        && (Time.Now < called + answers || Vector2.Distance(troop.UnitTransform.Position, hero.UnitTransform.Position) > reach);

    /// <summary>All who follow him have gathered.</summary>
    public static bool AreThere(UnitBattleInterface hero)
    {
        foreach (var troop in lureList)
            if (!BattleManager.IsDie(troop) && Vector2.Distance(troop.UnitTransform.Position, hero.UnitTransform.Position) > there) return false;
        return true;
    }

    /// <summary>Some who follow him are within reach of somebody.</summary>
    public static bool IsAt(UnitBattleInterface enemy)
    {
        foreach (var troop in lureList)
            if (!BattleManager.IsDie(troop) && Vector2.Distance(troop.UnitTransform.Position, enemy.UnitTransform.Position) < reach) return true;
        return false;
    }

    /// <summary>He is up, and no shield keeps everybody from him.</summary>
    public static bool CanBeHurt(UnitBattleInterface? enemy) => enemy != null && !BattleManager.IsDie(enemy) && !EffectInGameService.HasEffect(enemy, EnumBase.EffectID.InvincibleShield2);

    /// <summary>He strikes, somebody is upon him, or he, one of his or a house is beaten. Who stands behind a shield is nobody to fight.</summary>
    public static bool IsFight(UnitBattleInterface hero)
    {
        if (CanBeHurt(hero.GetTargetToAttack())) return true;
        foreach (var enemy in BattleManager.enemyList)
        {
            if (!CanBeHurt(enemy)) continue;
            if (BattleManager.IsLastFew) return true;
            if (enemy.GetTargetToAttack() is { } target && (Whom.IsBuilding(target) || target == hero || IsHis(target)) || Vector2.Distance(enemy.UnitTransform.Position, hero.UnitTransform.Position) < near) return true;
        }
        return false;
    }

    public void SetUnit(UnitBattleInterface hero)
    {
        this.hero = hero;
        Switch(false);
        (game ??= new()
        {
            { EventName.GamePlay.OnLure, () => Switch(true) }, { EventName.GamePlay.EndLure, () => Switch(false) }, { EventName.GamePlay.ShowLure, () => view.Show() },
            { EventName.GamePlay.TroopsSpawn, troop => { if (isLure) Join(troop); } },
        }).Begin(Buses.EventGamePlayManager);
    }

    public void RemoveUnit()
    {
        ResetAllLure();
        game?.End();
    }

    void Switch(bool on)
    {
        isLure = on;
        view.Turn(on);
        if (!on)
        {
            ResetAllLure();
            return;
        }
        IsLoose = false;
        foreach (var troop in BattleManager.allyList) if (IsSoldier(troop)) Join(troop);
    }

    void ResetAllLure()
    {
        foreach (var troop in lureList) if (!IsSent(troop)) troop.Observer.Emit(UnitEventName.EndLure);
        lureList.Clear();
    }

    public override void OnFrame()
    {
        if (isLure && BattleManager.lurePoint is { } point) point.Position = hero.UnitTransform.Position;
    }

    /// <summary>Who has a post comes for a press, and not by himself. Bodies are used again: whoever has fallen must not let go of the next one.</summary>
    static void Join(UnitBattleInterface troop)
    {
        lureList.RemoveAll(static one => BattleManager.IsNight && BattleManager.IsDie(one));
        if (BattleManager.listTroopNotAbleToLure.Contains(troop) || PostOf(troop) != null || !IsHis(troop) && !Hears(troop)) return;
        if (!IsHis(troop)) lureList.Add(troop);
        // who has just come does not take part yet
        if (!IsLoose && BattleManager.mainHero is { } hero) troop.Observer.Emit(UnitEventName.OnLure, hero);
    }

    /// <summary>Whatever he was told before.</summary>
    public static void Call(UnitBattleInterface troop)
    {
        if (!IsHis(troop)) lureList.Add(troop);
        Command(troop);
    }

    /// <summary>He has got another order.</summary>
    public static void LetGo(UnitBattleInterface troop) { if (lureList.Remove(troop) && !IsSent(troop)) troop.Observer.Emit(UnitEventName.EndLure); }

    static void Command(UnitBattleInterface troop) { if (BattleManager.mainHero is { } hero && !(BattleManager.IsNight && BattleManager.IsDie(troop))) troop.Observer.Emit(UnitEventName.OnLure, hero); }
}
