namespace Lanternhold;

/// <summary>Turns its object round and round.</summary>
public sealed class Spin : Component
{
    /// <summary>Degrees a step.</summary>
    [Field] public float spinStrength = 1;

    float bonus;

    public override void OnEnable() => bonus = 0;
    public void AddBonusSpeed(float degrees) => bonus = degrees;
    public override void OnFrame() => Object.LocalRotation += (spinStrength + bonus) * Time.Delta / Time.Step;
}

/// <summary>Orbs around the skill object; with a <see cref="Spin"/> beside it they circle.</summary>
public sealed class SpinChildMechanic : MechanicBase
{
    [Field(Required = true)] public Template? part;
    [Field] public float spinCount = 3, spinRadius = 1;

    /// <summary>From time to time they swing out and back, so many seconds apart.</summary>
    [Field] public bool spinMove;
    [Field] public float spinCooldownMove = 3;

    readonly List<SceneObject> orbs = [];

    protected override void OnExecute()
    {
        orbs.Clear();
        for (var i = 0; i < (int)spinCount; i++)
            if (StartPart(part, Object.Position, Object) is { } orb) orbs.Add(orb);
        Move(1, .2f);
        if (spinMove) Swing().Forget($"The orbs of {Object}");
    }

    void Move(float way, float seconds, float delay = 0)
    {
        for (var i = 0; i < orbs.Count; i++)
        {
            var (sin, cos) = Exact.SinCos(i * MathF.Tau / orbs.Count);
            orbs[i].MoveLocalTo(new Vector2(cos, sin) * (spinRadius * way), seconds).After(delay);
        }
    }

    async Task Swing()
    {
        while (true)
        {
            await Wait.Seconds(spinCooldownMove < 1 ? 3 : spinCooldownMove, Clock.Scaled, WhileActive);
            Move(3, 1);
            Move(1, 1, delay: 2);
        }
    }
}

/// <summary>Shots that fly out in all directions, one shortly after the other.</summary>
public sealed class RingShotMechanic : MechanicBase
{
    [Field(Required = true)] public Template? part;
    [Field] public int ringCount = 8;

    /// <summary>Five units a second each.</summary>
    [Field] public float ringSpeed = 1;

    readonly MoveToVector mover = new();

    protected override void OnExecute() => Shoot().Forget($"The shots of {Object}");

    async Task Shoot()
    {
        var from = battleComponent.defaultConfig.castPoint ?? battleComponent.defaultConfig.unit?.Object ?? Object;
        for (var i = 0; i < ringCount; i++)
        {
            var (sin, cos) = Exact.SinCos(i * MathF.Tau / ringCount);
            if (StartPart(part, from.Position) is { } shot) mover.Execute(shot, new Vector2(cos, sin) * 5, ringSpeed);
            await Wait.Frames(3, WhileActive);
        }
    }
}

/// <summary>Bullets that leave the hero one after the other and dive into the target from both sides.</summary>
public sealed class BezierMoveMechanic : MechanicBase
{
    [Field(Required = true)] public Template? part;
    [Field] public int bulletCount = 4;
    [Field] public float bezierSpeed = 2;

    readonly MoveToVector.BezierSkill skill = new();

    protected override void OnExecute() => Shoot().Forget($"The bullets of {Object}");

    async Task Shoot()
    {
        if (battleComponent.defaultConfig.target is not { } target) return;
        for (var i = 0; i < bulletCount; i++)
        {
            var from = BattleManager.mainHero?.UnitTransform ?? Object;
            if (StartPart(part, from.Position) is { } bullet)
            {
                void Hide() => bullet.SetActive(false);
                skill.ExecuteTarget(target, bullet, bezierSpeed + 3, Hide, Hide, i % 2 == 0);
            }
            await Wait.Frames(2, WhileActive);
        }
    }
}

/// <summary>Shows its parts one after the other, as lightning strikes here and there.</summary>
public sealed class LightingMechanic : MechanicBase
{
    /// <summary>Seconds between two parts, whatever the game speed.</summary>
    [Field] public float delayTime = .1f;
    [Field] public List<SceneObject> childList = [];

    protected override void OnExecute() => Strike().Forget($"The lightning of {Object}");

    async Task Strike()
    {
        foreach (var part in childList) part.SetActive(false);
        foreach (var part in childList)
        {
            part.SetActive(true);
            await Wait.Seconds(delayTime, Clock.Unscaled, WhileActive);
        }
    }
}
