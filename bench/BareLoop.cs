namespace Lanternhold.Bench;

/// <summary>
/// The same fight with nothing around it: plain arrays, in which each unit finds its nearest opponent, walks there and strikes once a second,
/// and arrows fly to whom they were sent. What the battle costs is told in multiples of this.
/// </summary>
sealed class BareLoop
{
    struct Fighter
    {
        public Vector2 At;
        public float Speed, Range, Damage, Cooldown, Health;
    }

    struct Arrow
    {
        public Vector2 At;
        public int From, To;
    }

    const float Step = 1 / 60f;
    readonly Fighter[] enemies, defenders;
    readonly Arrow[] arrows;

    public BareLoop(int enemies, int troops, int towers, int shots)
    {
        var random = new Random(1);
        Vector2 Around(float from, float to)
        {
            var (sin, cos) = MathF.SinCos(random.NextSingle() * MathF.Tau);
            return new Vector2(cos, sin) * (from + (to - from) * random.NextSingle());
        }
        this.enemies = [.. Enumerable.Range(0, enemies).Select(i => new Fighter { At = Around(9.5f, 16), Speed = 1, Range = i % 4 == 3 ? 4 : 1, Damage = 1, Health = 1e9f })];
        defenders = [.. Enumerable.Range(0, towers + troops).Select(i => i < towers
            ? new Fighter { At = Around(4.5f, 6.5f), Range = 5, Damage = 1, Health = 1e9f }
            : new Fighter { At = Around(7.5f, 8.5f), Speed = 1, Range = 1, Damage = 1, Health = 1e9f })];
        arrows = [.. Enumerable.Range(0, shots).Select(i => new Arrow { At = defenders[i % towers].At, From = i % towers, To = random.Next(enemies) })];
    }

    public void Run()
    {
        Fight(enemies, defenders);
        Fight(defenders, enemies);
        for (var i = 0; i < arrows.Length; i++)
        {
            ref var arrow = ref arrows[i];
            var way = enemies[arrow.To].At - arrow.At;
            var distance = way.Length();
            if (distance > 10 * Step) { arrow.At += way * (10 * Step / distance); continue; }
            enemies[arrow.To].Health -= 1;
            arrow.At = defenders[arrow.From].At;
            arrow.To = (arrow.To + 7) % enemies.Length;
        }
    }

    static void Fight(Fighter[] own, Fighter[] others)
    {
        for (var i = 0; i < own.Length; i++)
        {
            ref var self = ref own[i];
            var target = Nearest(self.At, others);
            var way = others[target].At - self.At;
            var distance = way.Length();
            self.Cooldown -= Step;
            if (distance > self.Range) self.At += way * (self.Speed * Step / distance);
            else if (self.Cooldown <= 0)
            {
                others[target].Health -= self.Damage;
                self.Cooldown = 1;
            }
        }
    }

    static int Nearest(Vector2 at, Fighter[] others)
    {
        var (nearest, least) = (0, float.PositiveInfinity);
        for (var i = 0; i < others.Length; i++)
        {
            if (others[i].Health <= 0) continue;
            var distance = Vector2.DistanceSquared(at, others[i].At);
            if (distance < least) (nearest, least) = (i, distance);
        }
        return nearest;
    }
}
