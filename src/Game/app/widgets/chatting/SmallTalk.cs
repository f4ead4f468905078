namespace Lanternhold;

/// <summary>
/// Whoever lives in the country has a word for the hero when he comes by: the texts "NAME_1" and on, by the name of his figure, each in its turn. Who is pressed answers at once.
/// What is large and strange there has some, too, by the name of its picture, and in a battle as well. All else that is pressed only shakes.
/// </summary>
public sealed class SmallTalk : Component
{
    /// <summary>How near somebody is spoken to; how high above the speaker's feet his words begin.</summary>
    const float near = 3.2f, high = 1.25f;

    /// <summary>How far around the middle of somebody a press means him, and how high that is.</summary>
    const float wide = .8f, middle = .6f;

    /// <summary>Seconds for which it can be read, until he has something else to say, and in which nobody talks into it.</summary>
    const float shown = 3.6f, pause = 11, turn = 4.2f;

    /// <summary>Until then somebody else has the word.</summary>
    static double taken;
    static readonly List<SmallTalk> all = [];

    static SmallTalk() => Host.AtEnd(static () =>
    {
        taken = 0;
        all.Clear();
    });

    /// <summary>Of what stands there, its words begin in the upper part, and a press on most of it means it.</summary>
    const float upper = .7f, most = .4f;

    SceneObject mouth = null!;
    /// <summary>How high it is, if it is no figure.</summary>
    float tall;
    string name = "";
    int said;
    double next;

    public override void OnStart()
    {
        if (Object.GetBelow<Animator>()?.rig is { } rig) name = rig;
        else if (Object.Get<PictureView>() is { } view) (name, tall) = (view.picture, -(Pictures.Get(view.picture)?.Box.Top ?? 0) / 100);
        mouth = new("Words", Object) { LocalPosition = new(0, Math.Max(high, tall * upper)) };
    }

    /// <summary>How far off its middle that is: 1 where a press means it no more.</summary>
    public float Off(Vector2 place) => Vector2.Distance(place, Object.Position + new Vector2(0, Math.Max(middle, High / 2))) / Math.Max(wide, High * most);
    float High => tall * MathF.Abs(Object.Scale.Y);

    public override void OnEnable() => all.Add(this);
    public override void OnDisable() => all.Remove(this);

    /// <summary>Who has something to say there, the one that was met best.</summary>
    public static SmallTalk? At(Vector2 place) => all.Where(one => one.Off(place) < 1 && one.Has(1)).MinBy(one => one.Off(place));

    /// <summary>Whoever stands at a place of the world says something. False where nobody has anything to say.</summary>
    /// <param name="before">Where the hero is to go: to somebody, or before something behind which nobody would see him.</param>
    public static bool Ask(Vector2 place, out Vector2 before)
    {
        var (asked, thing) = (At(place), ThingAt(place));
        // who is only near to it is not meant
        if (thing.Off < asked?.Off(place)) asked = thing.Object!.Get<SmallTalk>();
        before = asked is { tall: > 0 } ? asked.Object.Position - new Vector2(0, middle) : place;
        if (asked == null) thing.Object?.Shake(.4f, new(.08f, 8, 0));
        // what he says already goes on
        else if (Time.UnscaledNow >= asked.next - pause + shown && asked.Speak() is { } answer) answer.IsAnswer = true;
        return asked != null;
    }

    /// <summary>What stands there, and how far off its middle that is, up to 1: of several the one that was met best, since corners are empty.</summary>
    public static (SceneObject? Object, float Off) ThingAt(Vector2 place)
    {
        var (met, best) = (default(SceneObject), 1f);
        foreach (var thing in Scenes.FindAll<PictureView>())
        {
            if (thing.shade != Shade.Nature || Pictures.Get(thing.picture) is not { Box: { Height: > 40 } box }) continue;
            var off = (((place - thing.Object.Position) / thing.Object.Scale * new Vector2(100, -100) - box.Centre) / box.Size).Length() * 2;
            if (off < best) (met, best) = (thing.Object, off);
        }
        return (met, best);
    }

    /// <summary>What stands on a land learns to speak, if it has words.</summary>
    public static void Teach(SceneObject land)
    {
        foreach (var thing in land.GetAll<PictureView>())
            if (Texts.Find("chatting", $"{thing.picture}_1") != null) thing.Object.Add<SmallTalk>();
    }

    /// <summary>Who has not spoken for a while does when the hero comes by.</summary>
    public static void Greet(Vector2 hero)
    {
        if (Time.UnscaledNow < taken || !UILoader.IsNoModalShowed()) return;
        foreach (var one in all)
        {
            if (Time.UnscaledNow < one.next || Vector2.Distance(hero, one.Object.Position) > near) continue;
            one.Speak();
            return;
        }
    }

    ChattingDialog? Speak()
    {
        said = Has(said + 1) ? said + 1 : 1;
        if (Has(said)) return Say(Line(said));
        // animals of feasts and the like are silent
        Enabled = false;
        return null;
    }

    /// <summary>What he has to say now, by its key in the table "chatting".</summary>
    public ChattingDialog? Say(string line)
    {
        (next, taken) = (Time.UnscaledNow + pause, Time.UnscaledNow + turn);
        var words = ChattingService.ShowDialog(mouth, line, View.Over + 50, shown);
        words?.MakeRoom();
        return words;
    }

    string Line(int number) => $"{name}_{number}";
    bool Has(int number) => Texts.Find("chatting", Line(number)) != null;
}
