namespace Lanternhold;

/// <summary>One crowd out of sight.</summary>
public sealed class FrontMarker() : EdgeMark(Floats.Crowd)
{
    [Field(Required = true)] public Text number = null!;
    [Field(Required = true)] public Element alarm = null!;
    [Field(Required = true)] public Image icon = null!;

    /// <summary>The house that they beat, below them, with what is left of it; and how high the mark is with that.</summary>
    [Field(Required = true)] public Image prey = null!;
    [Field(Required = true)] public HPBarController health = null!;
    [Field] public float tall;
    float low;

    const float follows = 3;

    /// <summary>Seconds in which it fades where it lies when nobody needs it any more: somebody may be aiming at it, and for so long he surely is.</summary>
    const float lingers = 1.3f, aimed = .5f;

    /// <summary>How large it gets, and for how many seconds, when it calls somebody.</summary>
    const float swells = 1.5f, swellsFor = .6f;

    const float faint = .45f;

    Vector2 shown;
    double? left;

    /// <summary>Of whom it told last.</summary>
    Front? meant;

    (int Count, int Face, int Cost, (int Percent, int Houses) Call, BuildingDataContainer? House) written;

    /// <summary>Of whom it tells; it is gone while there is nobody.</summary>
    public Front? Front { get; private set; }

    public override void OnCreate()
    {
        (place.Stays, low) = (stays, height);
        // it moves with the land, and may be gone before the finger is
        Touch.Down = _ => { meant?.Meet(); };
        // who is hurt wants to where he sees nobody, and not to whom one tells that fades
        Touch.Wants = _ => left is not { } since || Time.Now < since + aimed || BattleManager.mainHero is { } hero && !SeenEnemies.IsHurt(hero);
    }

    /// <summary>Right above the hero it would lie where one looks for him: so far beside him it keeps, but not so far that it would have to go when he rides past below it.</summary>
    const float beside = stays / 2 - 10;

    static Vector2 BesideHero(Vector2 at)
    {
        if (BattleManager.mainHero is not { } rider || at.X - Camera.ToWindow(rider.UnitTransform.Position).X / Screen.Scale is var way && MathF.Abs(way) >= beside) return at;
        return at with { X = at.X - way + (way < 0 ? -beside : beside) };
    }

    public bool IsLeaving => left != null;

    /// <summary>The hero is wanted there, and nowhere else.</summary>
    public bool IsCalling { get => !IsQuiet; set => IsQuiet = !value; }

    /// <summary>The player sees for himself of whom it tells.</summary>
    public void Leave()
    {
        left ??= Time.Now;
        if (Time.Now >= left + lingers) SetData(null);
    }

    public void SetData(Front? front)
    {
        (left, meant) = (null, front ?? meant);
        if (Front != front)
        {
            (Front, opacity) = (front, 0);
            place.Forget();
            Object.SetActive(front != null);
            if (front != null) shown = front.Place;
        }
        var house = front is { IsAlarm: true } ? front.Prey : null;
        if (front == null || (front.Count, front.Face, front.Cost, front.Call, house) is var now && now == written) return;
        if (house != written.House) Show(house);
        written = now;
        var light = front.Cost > 0 ? front.Cost : now.Call.Percent;
        (number.text, icon.picture) = light > 0 ? ($"−{U.FormatPercent(light / 100.0)}", Face()) : now.Call.Houses > 0 ? ($"−{now.Call.Houses}", "home-cracked") : ($"×{front.Count}", Face());

        string Face() => $"Graphics/IconEnemy/unit_{front.Face}";
    }

    void Show(BuildingDataContainer? house)
    {
        prey.Object.SetActive(house != null);
        health.Object.SetActive(house != null);
        health.ResetValue();
        height = house != null ? tall : low;
        if (house == null) return;
        prey.picture = $"{BuildingService.GetIconBuildingPath()}{house.UnitId}_{house.Level - 1}";
        // of the keep, and of all beside a boss, others tell
        if (house != BattleManager.mainBuilding && !BattleManager.IsBossThere) BossWords.Cry(Texts.Get("battle", "houses_cry", Compass.NameOf(house)), () => Front is { IsAlarm: true });
    }

    /// <summary>When the picture last showed somebody far from the hero, and seconds in which it comes back: until then nobody knows where he will be seen.</summary>
    double elsewhere = double.MinValue;
    const float back = 1;

    public void Place(Front front)
    {
        if (CameraFollow.Instance is { isElsewhere: true }) elsewhere = Time.UnscaledNow;
        if (Time.UnscaledNow < elsewhere + back)
        {
            place.Forget();
            opacity = 0;
            return;
        }
        if (left is { } since)
        {
            opacity = Math.Min(opacity, 1 - (float)(Time.Now - since) / lingers);
            return;
        }
        health.UpdateValue(front.Left);
        shown += (front.Place - shown) * Math.Min(1, Time.UnscaledDelta * follows);
        var at = Camera.ToWindow(shown) / Screen.Scale;
        // upright there is no room between the banners
        Lie(Wide.IsNow ? BesideHero(at) : at with { Y = Math.Max(at.Y, Ui.Size.Y * FrontMarkers.banners + Inside.Size.Y) }, at);
        // whom a boss keeps busy can't go there
        opacity = BossTrick.HoldsHero ? place.Seen * faint : place.Seen;
        if ((front.IsGrave && IsCalling ? "main=red" : "main=violet") is var colour && colours != colour) colours = colour;
        var isAlarm = front.IsHit && IsCalling;
        if (alarm.Object.ActiveSelf == isAlarm) return;
        alarm.Object.SetActive(isAlarm);
        if (!isAlarm || !front.Rings()) return;
        SoundManager.PlaySoundGamePlay("houses_attacked");
        Object.Swell(swells, swellsFor);
    }
}
