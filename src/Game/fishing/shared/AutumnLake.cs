namespace Lanternhold;

/// <summary>The lake behind the fishing, in its light of day or evening. Who was landed before swims there as he looks, the others are shadows.</summary>
public sealed class AutumnLake : Group
{
    const int evening = 18, morning = 6;
    static readonly Tint stranger = Tint.Parse("#583A2140"), dim = Tint.Parse("#A8FFFFFF"), dusk = Tint.Parse("#C8B4E6");

    [Field(Required = true)] public Figure view = null!, king = null!;
    [Field(Required = true)] public List<Figure> fish = [];
    /// <summary>How far they swim to both sides.</summary>
    [Field] public float roam = 110;

    readonly Dictionary<Figure, float> home = [];

    static bool IsEvening => TimeService.GetCurrentTime() / TimeUtils.Hour % 24 is >= evening or < morning;

    /// <summary>Of whoever stands beside it.</summary>
    public static Tint Light => IsEvening ? dusk : Tint.White;

    /// <param name="here">Who swims there, and the king, if he is up.</param>
    public void Show(int lake, IReadOnlyList<int> here, int king, Func<int, bool> isKnown)
    {
        var rig = $"lake-{lake}" + (IsEvening ? "-dusk" : "");
        if (view.rig != rig)
        {
            view.rig = rig;
            opacity = 0;
            this.FadeTo(1, .5f).On(Clock.Unscaled);
        }
        for (var i = 0; i < fish.Count; i++) Put(fish[i], i < here.Count ? here[i] : 0);
        Put(this.king, king);

        void Put(Figure who, int id)
        {
            who.Object.SetActive(id > 0);
            home.TryAdd(who, who.x);
            (who.rig, who.tint) = (id > 0 ? $"fish-{id}" : "", isKnown(id) ? dim : stranger);
        }
    }

    public override void OnFrame()
    {
        base.OnFrame();
        foreach (var (who, place) in home)
        {
            // everybody in his own time
            var time = (float)(Time.UnscaledNow * (.25 + Math.Abs(place) % 7 * .03) % Math.Tau);
            who.Object.LocalPosition = new(MathF.Sin(time) * roam, MathF.Sin(time * 2) * 9);
            who.left = MathF.Cos(time) < 0;
        }
    }
}
