namespace Lanternhold;

// At last he calls those who work for him: they run after him along a wider lane, and into his back when he stops, until he stays lying there, with his head on a rock.
partial class ChargeTrick
{
    /// <summary>So much wider the lane is for all of them.</summary>
    const float wider = 1.3f;

    protected override Task<bool> Twist() => Stampede();

    /// <summary>He counts nothing: each of his bricks is as much of his health as a rock costs him, up to where he sleeps. A hair more is none.</summary>
    public override int Left => Math.Clamp((int)MathF.Ceiling((boss!.CurrentHealth / boss.MaxHealth - BossActs.Tired) / bangs - hair), 0, Steps + Owed);
    const float hair = .05f;

    public override void Help() => Get<BossActs>()?.Hurt(bangs);

    public override void Owe(int more)
    {
        base.Owe(more);
        for (; more < 0; more++) Help();
    }

    async Task<bool> Stampede()
    {
        runs++;
        var wasAnswered = IsAnswered;
        Get<BossActs>()!.CallCrew();
        // the last time they all turn round with him
        var isFound = await Charge(wider * width) || stampedes == finale - 1 && Goes && await ComeBack();
        // nobody dawdles who only watches
        IsAwaited = true;
        if (!isFound && IsUp) await Get<BossActs>()!.Pile(Bump);
        IsAwaited = false;
        // who was run down has not put him to bed, but is not asked for ever
        if (!isFound || !wasAnswered) stampedes++;
        return isFound;
    }

    /// <summary>One of his own people runs into his back.</summary>
    void Bump(Vector2 at)
    {
        Show(at);
        SoundManager.PlaySoundGamePlay(sound);
        Say(Texts.Get("battle", "bump"), at + 2 * Vector2.UnitY, Tint.White);
        boss!.Unit.Get<Animator>()?.Jolt(Object.Position - at);
        Hurt(bumps);
    }
}
