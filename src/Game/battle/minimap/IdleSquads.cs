namespace Lanternhold;

/// <summary>On a button beside that of the night: the faces of soldiers who stand nowhere, and how many they could stop. A press sends them.</summary>
public sealed class IdleSquads : Component
{
    /// <summary>So many faces have room; seconds from one look at them to the next.</summary>
    const int most = 3;
    const float look = .5f;

    [Field(Required = true)] public Row faces = null!;
    [Field(Required = true)] public Text words = null!;

    double next;

    public override void OnCreate() => Get<Button>()!.Clicked = () =>
    {
        PostSign.Help();
        SoundManager.PlaySoundGamePlay("map_flag");
    };

    public override void OnEnable()
    {
        next = 0;
        Object.Swell(1.15f, .5f);
        Places.Asked += KeepRoom;
    }

    public override void OnDisable() => Places.Asked -= KeepRoom;

    void KeepRoom() => Places.Keep(Get<Button>()!.OnWindow);

    /// <summary>They may be sent from elsewhere meanwhile.</summary>
    public override void OnFrame()
    {
        if (Time.UnscaledNow < next) return;
        next = Time.UnscaledNow + look;
        var more = RoadForecast.Idle;
        if (more <= 0)
        {
            Object.SetActive(false);
            return;
        }
        var all = RoadForecast.AllSent;
        words.text = ModeService.Bosses.FirstOrDefault() is > 0 and var boss ? Choice(boss, more, all) : Texts.Get("battle", "soldiers_idle", more);
        faces.Fill<PostSquad, BuildingDataContainer>("GamePlay/Hud/post_squad", [.. all.sent.Keys.Take(most)], static (face, hall) =>
        {
            face.Show(hall, false);
            face.blocks = false;
        });
    }

    /// <summary>Both in light, since either is for that; where they would only hold houses, whom they stop.</summary>
    /// <param name="more">So many more are stopped if all are sent.</param>
    public static string Choice(int boss, int more, RoadForecast all)
    {
        var light = RoadForecast.Now.Percent - all.Percent;
        return Texts.Get("battle", light > 0 ? "send_or_stay" : "soldiers_fresh", light > 0 ? U.FormatPercent(light / 100.0) : more, RoadForecast.AtHome.Count, U.FormatPercent(BossActs.TollOf(boss)));
    }
}
