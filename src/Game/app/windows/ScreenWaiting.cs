namespace Lanternhold;

/// <summary>Keeps the player waiting until all answers are there. It takes all presses at once, but is only seen when one takes its time.</summary>
public sealed class ScreenWaiting : Panel
{
    const float patience = .4f;

    /// <summary>Something is asked of somebody, and nobody waits for it any longer than this.</summary>
    sealed class Question(ScreenWaiting screen, double until) : IDisposable
    {
        internal bool IsOver => Time.UnscaledNow >= until;

        public void Dispose() => screen.End(this);
    }

    readonly List<Question> open = [];

    double since;

    public ScreenWaiting() => stretch = 0;

    public override void OnEnable()
    {
        base.OnEnable();
        (since, opacity) = (Time.UnscaledNow, .005f);
        new Listeners { { EventName.Ui.CloseWaiting, Return }, { EventName.Ui.LoginCloseWaiting, Return } }.Begin(EventManager, WhileActive);
    }

    internal IDisposable Await(float seconds)
    {
        var question = new Question(this, Time.UnscaledNow + seconds);
        open.Add(question);
        return question;
    }

    void End(Question question)
    {
        if (open.Remove(question) && open.Count == 0) Object.SetActive(false);
    }

    public override void OnDisable()
    {
        open.Clear();
        base.OnDisable();
    }

    /// <summary>One of the answers is there; who asked holds no question that he could end.</summary>
    void Return()
    {
        if (open.Count > 0) End(open[0]);
    }

    public override void OnFrame()
    {
        opacity = Math.Clamp((float)(Time.UnscaledNow - since - patience) / .12f, .005f, 1);
        foreach (var question in open.FindAll(static question => question.IsOver)) End(question);
    }
}

/// <summary>Eight sparks that run around a lamp, the newest one brightest.</summary>
public sealed class Sparks : Element
{
    static readonly Tint light = Tint.Parse("#FFD27A"), glow = Tint.Parse("#FFA23C");

    protected override void Draw(Brush brush, Vector2 size)
    {
        brush.Part(Pictures.Light, new Rect(0, 0, size.X, size.Y).Grow(60), Vector2.Zero, Vector2.One, glow, 1);
        var newest = (int)(Time.UnscaledNow * 8);
        for (var i = 0; i < 8; i++)
        {
            var (sin, cos) = MathF.SinCos((newest + i) * MathF.PI / 4);
            var (at, radius) = (size / 2 + new Vector2(sin, -cos) * (size.X / 2 - 18), 7 + i * 1.3f);
            brush.Fit(Pictures.Disc, Rect.Around(at, new Vector2(radius)), light.Fade((40 + i * 30) / 255f));
        }
    }
}
