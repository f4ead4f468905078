namespace Lanternhold;

/// <summary>What a press on the country means: whoever stands there, or the place itself, to which the hero rides. A held one leads him.</summary>
public sealed class HomePresses : Component
{
    /// <summary>Seconds in which he is not told twice of clouds, and how near he comes to them.</summary>
    const double again = 8;
    const float near = 1;

    HomeUnits units = null!;
    HomeUnlockAreaController area = null!;
    HomeMapBaseUnit? pressed;
    Vector2 place;
    double since, toldAt = -again;

    /// <summary>When it was last shown where a finger leads him, which is no way to look around, and seconds until the next time.</summary>
    double marked;
    const float marks = .35f;

    /// <summary>Seconds from what the player sees to his press: while the picture glides, he means what lay under his finger then.</summary>
    const float reaction = .25f;

    /// <summary>Where the picture was in these seconds.</summary>
    readonly Queue<(double At, Vector2 Middle)> seen = [];

    public override void OnCreate()
    {
        (units, area) = (Get<HomeUnits>()!, Get<HomeUnlockAreaController>()!);
        WorldPointer.Pressed += Begin;
        WorldPointer.Released += End;
        Input.Happened += OnKey;
        Joystick.IsTaken = () => pressed != null;
    }

    public override void OnDestroy()
    {
        WorldPointer.Pressed -= Begin;
        WorldPointer.Released -= End;
        Input.Happened -= OnKey;
        Joystick.IsTaken = null;
    }

    public override void OnLateFrame()
    {
        seen.Enqueue((Time.UnscaledNow, Camera.Position));
        while (seen.Peek().At < Time.UnscaledNow - reaction) seen.Dequeue();
        if (Rider.Position is not { } hero) return;
        SmallTalk.Greet(hero);
        if (Joystick.Pointed is { } finger && Time.UnscaledNow > marked + marks)
        {
            marked = Time.UnscaledNow;
            PoolService.Spawn("GamePlay/Misc/pressed", finger);
        }
        if (Joystick.IsLed) LookAhead(hero + Joystick.Direction(hero).Direction() * near);
    }

    void Begin(WorldPress press)
    {
        var now = Camera.ToWorld(press.Position);
        var then = seen.TryPeek(out var before) ? now + before.Middle - Camera.Position : now;
        // who rides has the picture with him, and aims ahead
        place = Joystick.IsRiding ? now : then;
        (pressed, since) = (null, Time.UnscaledNow);
        foreach (var at in (ReadOnlySpan<Vector2>)[place, now, then])
        {
            if (units.At(at) is not { } unit) continue;
            if (!IsOther(at, unit)) pressed = unit;
            return;
        }
    }

    /// <summary>Who has something for the player is meant from farther off than he is seen, but not where somebody else who has something to say is nearer to the finger.</summary>
    static bool IsOther(Vector2 place, HomeMapBaseUnit unit) => unit.Off(place) is > HomeMapBaseUnit.Himself and var off && SmallTalk.At(place) is { } other && other.Object != unit.Object && other.Off(place) < off;

    void End(WorldPress press)
    {
        var unit = pressed;
        pressed = null;
        if (!UILoader.IsNoModalShowed()) return;
        // a finger that slips still means him whom it lies on
        if (unit.Exists() && (press.IsTap || unit.IsAt(Camera.ToWorld(press.Position)))) units.Press(unit);
        else if (press.IsTap && Time.UnscaledNow < since + BuildingPresses.Hold) Ride(place);
    }

    /// <summary>Space means whoever stands nearest in the picture, and thanks who has something to tell beside it.</summary>
    void OnKey(InputEvent e)
    {
        if (e is not { Kind: InputKind.KeyDown, Key: Key.Space, Repeats: false } || UILoader.IsCovered || Rider.Position is not { } hero) return;
        if (!UILoader.IsNoModalShowed())
        {
            if (UILoader.TopModal?.thanks is { CanReact: true } thanks) thanks.Press();
        }
        else if (units.Nearest(hero) is { } unit) units.Press(unit);
        else UILoader.ShowNotification("home", "nobody_near");
    }

    void Ride(Vector2 place)
    {
        if (!SmallTalk.Ask(place, out place)) LookAhead(place);
        place = PathGrid.Current?.NearestFree(place) ?? place;
        PoolService.Spawn("GamePlay/Misc/pressed", place);
        Joystick.RideTo(place);
    }

    /// <summary>Beyond the clouds there is more to come, but not by riding.</summary>
    void LookAhead(Vector2 place)
    {
        if (Time.UnscaledNow < toldAt + again || !IsLand(place) || !area.IsClouded(place)) return;
        toldAt = Time.UnscaledNow;
        SignAhead.Tell();
    }

    static bool IsLand(Vector2 place)
    {
        foreach (var island in Assets.Load<HomeMapData>()!.islands) if (RegionSplitter.IsPointInPolygon(place, island.coast)) return true;
        return false;
    }
}
