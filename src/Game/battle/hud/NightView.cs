namespace Lanternhold;

/// <summary>
/// Where the camera looks in a wide night, and how far out it is: the hero with all who fight him, or will next, lies well inside of what is free of buttons.
/// While that is so and he stands, nothing moves, since somebody aims.
/// </summary>
sealed class NightView(HudRoom controls)
{
    /// <summary>Shares of half of the free part: so far from its middle a fight may go before the picture does, so far it lies then at the most, and so far lies the edge of the wood.</summary>
    const float inner = .8f, settled = .76f, land = .6f;

    /// <summary>Half the height that is seen, beside that of a day. For a boss, or a trick, it is more, as long as the hero is a tenth of it; then it comes back by such a part in a second.</summary>
    const float close = .95f, largest = 10.8f, comesBack = .3f;

    /// <summary>Who is so near fights him next, in world units; and so much room there is towards whoever comes from farther away.</summary>
    const float near = 8.5f, ahead = 6.5f;

    /// <summary>A few steps are no ride: he takes them by himself, too.</summary>
    const float steps = 3;

    /// <summary>Such a part of the way from the fight to the keep the picture goes, and such a share of half of it a rider before it follows him.</summary>
    const float toKeep = .35f, slack = .1f;

    /// <summary>Seconds from one look around to the next, and which part of its way it goes in one; many times as quickly as the night falls.</summary>
    const float pause = .25f, hurry = 2.2f, dusk = 6;

    /// <summary>So near to its goal it rests.</summary>
    const float rest = .15f;

    /// <summary>Around the feet of a guest, and of a boss with his lamps.</summary>
    static readonly Rect guest = Rect.Between(new(-.6f, -.4f), new(.6f, 1.4f)), boss = Rect.Between(new(-1.5f, -.5f), new(1.5f, BossTally.High + .5f));

    /// <summary>The middle of the free part: where it rests or will, and where it is.</summary>
    Vector2 goal, middle;

    /// <summary>Half of what the buttons take beside it, and the bar of a boss above, in heights of half a window: it stays free as long as he is there, so that nothing moves when more is read below it for a moment.</summary>
    Vector2 buttons;
    const float shines = .05f;
    double next;

    /// <summary>Half the height that it shows.</summary>
    public float Half { get; private set; }

    /// <param name="sender">Whoever sends the hero somewhere is seen with him, and what he draws on the ground.</param>
    /// <param name="usual">Half the height of a day.</param>
    /// <param name="zoom">How much farther out the player is.</param>
    /// <returns>The middle of the window.</returns>
    public Vector2 Look(Vector2 hero, UnitBattleInterface? sender, float usual, float zoom)
    {
        var begins = !BattleManager.IsNight;
        // one that grows while it shines moves nothing
        if (controls.Buttons / Camera.Window.Height is var taken && Math.Abs(taken - buttons.X) > shines) buttons.X = taken;
        if (!BattleManager.IsBossThere) buttons.Y = 0;
        else if (buttons.Y == 0 && sender != null) buttons.Y = controls.Bar / Camera.Window.Height;
        var free = new Vector2(Camera.Aspect, 1) - buttons;
        if (next == 0) (middle, goal, Half) = (Camera.Position - buttons * Camera.Size, Camera.Position - buttons * Camera.Size, usual * close);
        if (Time.Now >= next)
        {
            next = Time.Now + pause;
            LookAround();
        }
        if (Vector2.Distance(goal, middle) > rest) middle += (goal - middle) * Math.Min(1, Time.Delta * hurry * (begins ? dusk : 1));
        middle = Over(middle, free * Half * zoom * inner, CameraFollow.Figure(hero));
        return middle + buttons * Half * zoom;

        void LookAround()
        {
            var to = Joystick.Goal ?? hero;
            var isRiding = Joystick.IsLed || Vector2.Distance(to, hero) > steps;
            CameraFollow.Most = free * largest * zoom * inner;
            var asked = Asked(CameraFollow.Figure(hero).Join(CameraFollow.Figure(to)), hero);
            // whoever rides home, or waits there for a crowd, sees what he defends
            if (sender == null && (Siege.Next != null || isRiding && Siege.First != null) && Castle is { } castle && castle.Grow(home).Contains(to) && asked.Join(castle) is var both && both.Size.X < 2 * free.X * usual * inner && both.Size.Y < 2 * free.Y * usual * inner) asked = both;
            var fight = asked;
            foreach (var enemy in BattleManager.enemyList) if (enemy.UnitTransform.Position is var place && Vector2.Distance(place, to) < near) fight = fight.Join(At(place, guest));
            var needed = usual * close;
            // rather the two of them than the crowd; who is too far away to be seen with him has to come nearer
            if (sender != null && At(sender.UnitTransform.Position, boss) is var by) _ = Shows(fight.Join(by), inner) || Shows(asked.Join(by), 1) || Shows(fight, 1) || Shows(asked, 1);
            Half = Math.Max(needed, sender == null && !isRiding ? Half : float.Lerp(Half, needed, comesBack * pause));
            var half = free * Half * zoom;
            // where all of them hardly fit, a boss may stand at its edge
            var room = sender == null ? half * inner : Vector2.Clamp(fight.Size / 2, half * inner, half);
            if (!begins && !isRiding && Over(Over(goal, room, fight), half * inner, asked) == goal) return;
            var best = Over(Vector2.Lerp(fight.Centre, Keep ?? fight.Centre, toKeep), half * land, Land(fight));
            if (!begins) best -= Vector2.Clamp(best - goal, -half * slack, half * slack);
            foreach (var part in (ReadOnlySpan<Rect>)[fight.Join(Next(to)), fight]) best = Over(best, Vector2.Clamp(part.Size / 2, half * settled, room), part);
            goal = Over(best, half * inner, asked);
            // in the lower left corner there is more land, and a stick over it
            var (stick, low) = (controls.Stick / Camera.Window.Height * 2 * Half * zoom, asked.Min - goal + half);
            if (low.X < stick && low.Y < stick) goal.X -= Math.Clamp(goal.X + half.X * inner - asked.Max.X, 0, stick - low.X);
            // and in the upper one what is to be read
            var (corner, high) = ((controls.Corner / Camera.Window.Height - new Vector2(0, buttons.Y)) * 2 * Half * zoom, new Vector2(asked.Min.X - goal.X + half.X, goal.Y + half.Y - asked.Max.Y));
            if (high.X < corner.X && high.Y < corner.Y) goal.X -= Math.Clamp(goal.X + half.X * inner - asked.Max.X, 0, corner.X - high.X);

            bool Shows(Rect duel, float edge)
            {
                var size = Math.Max(duel.Height, duel.Width / free.X) / 2;
                if (size > largest * edge) return false;
                (fight, needed) = (duel, Math.Clamp(size / inner / Math.Max(1, zoom), needed, largest));
                return true;
            }
        }
    }

    /// <summary>It begins anew from what is seen then.</summary>
    public void Forget() => next = 0;

    /// <summary>The keep with its lantern, and so near to it somebody defends it.</summary>
    static Rect? Castle => BattleManager.mainBuilding is { } keep ? At(keep.UnitTransform.Position, tower) : null;
    static readonly Rect tower = Rect.Between(new(-1.3f, -.5f), new(1.3f, 4.6f));
    const float home = 4.5f;

    static Vector2? Keep => BattleManager.mainBuilding?.UnitTransform.Position + new Vector2(0, 2);

    /// <summary>With what somebody has to get out of, or to come to: the nearest first, as long as all of it fits.</summary>
    public static Rect Asked(Rect own, Vector2 hero)
    {
        if (BossMark.Shown.Count == 0) return own;
        foreach (var mark in BossMark.Shown.OrderBy(mark => Vector2.DistanceSquared(mark.Place, hero)))
            if (own.Join(BossMark.Around(mark.Place, mark.Asks)) is var more && CameraFollow.Fits(more)) own = more;
        return own;
    }

    /// <summary>Whoever is nearest, or the road from which the first will come.</summary>
    static Rect Next(Vector2 hero)
    {
        var next = BattleManager.enemyList.Count > 0 ? BattleManager.enemyList.MinBy(enemy => Vector2.Distance(enemy.UnitTransform.Position, hero))!.UnitTransform.Position
            : EnemyIndicatorService.Waiting.MinBy(static road => road.GetIndicatorTime())?.centerPosition ?? hero;
        return At(hero + (next - hero).UpTo(ahead), guest);
    }

    /// <summary>With all houses, roads and fighters: beyond lies only wood.</summary>
    static Rect Land(Rect fight)
    {
        foreach (var building in BuildingService.buildingDict.Values) if (building.IsStanding && !building.Is(UnitTag.Wall)) fight = fight.Join(At(building.UnitTransform.Position, guest));
        foreach (var enemy in BattleManager.enemyList) fight = fight.Join(At(enemy.UnitTransform.Position, guest));
        foreach (var road in EnemyIndicatorService.Waiting) fight = fight.Join(At(road.centerPosition, guest));
        return fight;
    }

    static Rect At(Vector2 feet, Rect figure) => figure with { X = feet.X + figure.X, Y = feet.Y + figure.Y };

    /// <summary>The nearest middle of a picture that shows all of it, or nothing else where it is larger.</summary>
    public static Vector2 Over(Vector2 look, Vector2 half, Rect all) => Vector2.Clamp(look, Vector2.Min(all.Min + half, all.Max - half), Vector2.Max(all.Min + half, all.Max - half));
}
