namespace Lanternhold;

/// <summary>Walks to the nearest opponent and strikes; who falls comes back at the edge of the field.</summary>
public sealed class FieldFighter : Component
{
    static readonly List<Collider> near = [];

    [Field(Required = true)] public FieldScene field = null!;
    [Field] public bool friend;

    Animator animator = null!;
    HealthBar? bar;
    FieldFighter? target;
    Vector2 home;
    float health = 1, reach, pace;
    bool Falling => health <= 0;

    public override void OnStart()
    {
        animator = Get<Animator>()!;
        bar = Get<HealthBar>();
        home = Object.Position;
        reach = animator.rig.StartsWith("unit-22", StringComparison.Ordinal) || animator.rig.StartsWith("unit-12", StringComparison.Ordinal) ? 3.5f : .8f;
        pace = Rng.Game.Range(.8f, 1.2f);
        animator.Marked += OnMark;
    }

    public override void OnFrame()
    {
        if (Falling) return;
        if ((Time.Frame + Object.Id) % 20 == 0) Look();
        var to = target is { Falling: false } ? target.Object.Position : home;
        var way = to - Object.Position;
        var distance = way.Length();
        if (MathF.Abs(way.X) > .05f) Object.LocalScale = new Vector2(way.X < 0 ? -1 : 1, 1);
        if (target is { Falling: false } && distance <= reach) animator.Play("Attack");
        else if (distance > .1f)
        {
            Object.LocalPosition += way / distance * (pace * Time.Delta);
            animator.Play("Move");
        }
        else animator.Play("Idle");
    }

    void Look()
    {
        Physics.OverlapCircle(Object.Position, 4, 1 << (friend ? 2 : 1), near, 1);
        target = near.Count > 0 ? near[0].Get<FieldFighter>() : null;
    }

    void OnMark(string mark)
    {
        if (mark == "DoAttack" && target is { Falling: false } whom) whom.Hurt(friend ? .09f : .02f);
        if (mark == "DieEnd") Return();
    }

    public void Hurt(float damage)
    {
        if (Falling) return;
        health -= damage;
        // friends of the player catch their breath instead of falling
        if (Falling && friend) health = 1;
        if (bar != null) bar.value = health;
        field.Hit(animator);
        if (Falling) animator.Play("Die");
    }

    void Return()
    {
        health = 1;
        if (bar != null) bar.value = 1;
        Object.Position = home with { Y = MathF.Sign(home.Y) * 18 };
        animator.Play("Move");
    }
}

/// <summary>An arrow from a tower to somebody near it, again and again.</summary>
public sealed class FieldShot : Component
{
    static readonly List<Collider> near = [];

    [Field(Required = true)] public Animator tower = null!;
    [Field] public float delay;

    Vector2 from, to;
    float way, length;
    FieldFighter? target;

    public override void OnFrame()
    {
        way += Time.Delta * 10;
        if (delay > 0) { delay -= Time.Delta; way = length = 0; }
        else if (way >= length) Shoot();
        var part = length == 0 ? 0 : Math.Min(way / length, 1);
        var arc = length * .18f;
        Object.LocalPosition = Vector2.Lerp(from, to, part) + new Vector2(0, 4 * arc * part * (1 - part));
        Object.LocalRotation = MathF.Atan2(to.Y - from.Y + 4 * arc * (1 - 2 * part), to.X - from.X) * (180 / MathF.PI);
        Object.LocalScale = new Vector2(length == 0 ? 0 : .8f);
    }

    void Shoot()
    {
        if (target.Exists() && length > 0) target.Hurt(.03f);
        from = tower.Object.Position + new Vector2(0, tower.Top * .8f);
        var side = tower.Object.Position.Y > 0 ? 1 : -1;
        var aim = new Vector2(tower.Object.Position.X + Rng.Game.Range(-2f, 2f), side * Rng.Game.Range(10f, 15f));
        Physics.OverlapCircle(aim, 3, 1 << 2, near, 1);
        target = near.Count > 0 ? near[0].Get<FieldFighter>() : null;
        to = (target.Exists() ? target.Object.Position : aim) + new Vector2(0, .4f);
        (way, length) = (0, Vector2.Distance(from, to));
        tower.Play("Attack");
    }
}
