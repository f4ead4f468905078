namespace Lanternhold;

/// <summary>
/// A pet on the farm. It walks about, has its jokes and its naps, and lets itself be carried. On a stand it waits for the next battle.
/// </summary>
public sealed class PetInFarm
{
    const float dragOffsetY = 70, dragMoveTime = .1f, fallDownTime = .5f;

    /// <summary>Seconds that a walk and a pause take, and how often a pause comes before a walk, and a nap for a pause.</summary>
    static readonly (float From, float To) walkTime = (2.5f, 5), lobbyTime = (2, 5), napTime = (6, 12);
    const float lobbyRate = .7f, napRate = .25f;

    /// <summary>How often a walk leads to the bowl, how long a meal takes, and how far from the bowl a pet stands.</summary>
    const float mealRate = .15f, mealTime = 3, table = 105;

    /// <summary>Units a second for which steps are drawn, and with which a friend comes along.</summary>
    const float pace = 150, tracingSpeed = 320;

    /// <summary>Two who share a pot or a boat: on the farm each has legs of his own.</summary>
    static readonly Dictionary<int, (string First, string Second)> pairs = new() { [60022] = ("pet-hob", "pet-nob"), [60024] = ("pet-captain", "pet-crumb") };
    static readonly Vector2 beside = new(-78, 8);

    Vector2 from, to;
    float passed, lasts;
    bool isWalking, isHungry;

    public PetData petData { get; }
    public FarmFigure Body { get; }
    public FarmFigure? Friend { get; }

    public bool IsDragging { get; private set; }

    /// <summary>The stand that it waits on.</summary>
    public PetSlotContainer? currentSlot { get; private set; }

    public PetInFarm(PetData petData, Vector2 at)
    {
        this.petData = petData;
        var isPair = pairs.TryGetValue(petData.petId, out var pair);
        Body = new(isPair ? pair.First : PetListService.GetRig(petData.petId));
        if (isPair) Friend = new(pair.Second);
        Appear(at);
    }

    /// <summary>Is somewhere else at once.</summary>
    public void Appear(Vector2 at)
    {
        Body.At = at;
        Friend?.At = at + beside;
        Wait(Rng.Game.Range(0, lobbyTime.From));
    }

    bool IsFalling => !IsDragging && Body.Height > 0;

    /// <summary>It has time for a talk.</summary>
    public bool IsFree => !IsDragging && !IsFalling;

    // ---- what it does by itself

    /// <param name="ground">Where it may walk.</param>
    /// <param name="bowl">Where there is something to eat.</param>
    /// <param name="isPaused">It waits, and looks on.</param>
    /// <param name="isTaken">Somebody else is there.</param>
    public void Step(float seconds, Rect ground, Vector2 bowl, bool isPaused, Func<Vector2, bool> isTaken)
    {
        Body.Step(seconds);
        if (IsDragging) Body.Height = Math.Min(dragOffsetY, Body.Height + dragOffsetY * seconds / dragMoveTime);
        else if (IsFalling) Fall(seconds);
        else if (currentSlot != null) Body.At = currentSlot.Top;
        else if (isPaused) LookOn();
        else Live(seconds, ground, bowl, isTaken);
        if (Friend != null) Follow(Friend, seconds);
    }

    void Fall(float seconds)
    {
        Body.Height = Math.Max(0, Body.Height - dragOffsetY * seconds / fallDownTime * 2);
        if (Body.Height == 0) OnDoneDrag();
    }

    /// <summary>Where it will be.</summary>
    public Vector2 Goal => isWalking ? to : Body.At;

    /// <summary>One of some places that nobody has; in a crowd any.</summary>
    public static Vector2 Choose(Func<Vector2> some, Func<Vector2, bool> isTaken)
    {
        const int looks = 12;
        var place = some();
        for (var look = 1; look < looks && isTaken(place); look++) place = some();
        return place;
    }

    void Live(float seconds, Rect ground, Vector2 bowl, Func<Vector2, bool> isTaken)
    {
        passed += seconds;
        if (isWalking) Body.At = Vector2.Lerp(from, to, Math.Min(1, passed / lasts));
        // it pecks at its meal as at an enemy
        else if (isHungry && Body.State == "idle") Body.Play("attack");
        if (passed < lasts) return;
        if (isWalking && isHungry) Eat(bowl);
        else if (isWalking && Rng.Game.Chance(lobbyRate)) Rest();
        else
        {
            var seat = bowl + new Vector2(Body.At.X < bowl.X ? -table : table, 0);
            isHungry = Rng.Game.Chance(mealRate) && !isTaken(seat);
            // nobody else stands before the bowl
            Walk(isHungry ? seat : Choose(() => new(Rng.Game.Range(ground.Left, ground.Right), Rng.Game.Range(ground.Top, ground.Bottom)), place => isTaken(place) || Vector2.Distance(place, bowl) < table),
                Rng.Game.Range(walkTime.From, walkTime.To));
        }
    }

    void Eat(Vector2 bowl)
    {
        Wait(mealTime);
        (isHungry, Body.Left) = (true, bowl.X < Body.At.X);
    }

    void Rest()
    {
        var naps = Rng.Game.Chance(napRate);
        Wait(naps ? Rng.Game.Range(napTime.From, napTime.To) : Rng.Game.Range(lobbyTime.From, lobbyTime.To));
        if (naps) Body.Play("sleep", "lobby"); else Body.Play("lobby_start", "lobby");
    }

    void LookOn()
    {
        if (isWalking) Wait(0);
    }

    /// <summary>Walks there, however far it is.</summary>
    public void Walk(Vector2 to, float seconds)
    {
        (from, this.to, passed, lasts, isWalking) = (Body.At, to, 0, seconds, true);
        Body.Left = to.X < from.X;
        Body.Pace = Math.Clamp(Vector2.Distance(from, to) / seconds / pace, .5f, 2);
        Body.Play("move_walk");
    }

    /// <summary>Stays where it is for so long.</summary>
    public void Wait(float seconds)
    {
        (passed, lasts, isWalking, isHungry, Body.Pace) = (0, seconds, false, false, 1);
        Body.Play("idle");
    }

    /// <summary>A friend is always a little late.</summary>
    void Follow(FarmFigure friend, float seconds)
    {
        friend.Step(seconds);
        var place = Body.At + (Body.Left ? beside * new Vector2(-1, 1) : beside);
        if (friend.Go(place, tracingSpeed * seconds))
        {
            friend.Left = Body.Left;
            if (friend.State == "move_walk") friend.Play("idle");
        }
        else friend.Play("move_walk");
    }

    // ---- in the hand of the player

    public void OnDrag()
    {
        (IsDragging, Body.Pace) = (true, 1);
        Body.Play("drag_start", "drag");
    }

    /// <summary>It is let go, and falls.</summary>
    public void OnEndDrag()
    {
        IsDragging = false;
        Body.Play("drag_end", "drag");
    }

    void OnDoneDrag()
    {
        if (currentSlot != null) OnEquip(currentSlot);
        else Wait(Rng.Game.Range(.3f, 1));
    }

    /// <summary>Takes its place on a stand, or with none goes back to its walks.</summary>
    public void OnEquip(PetSlotContainer? slot)
    {
        if (currentSlot != null && slot == null && IsFree) Wait(0);
        currentSlot = slot;
        if (slot != null && IsFree) Body.Play("lobby_start", "lobby");
    }
}
