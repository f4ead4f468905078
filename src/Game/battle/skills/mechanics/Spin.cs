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

/// <summary>Orbs that circle around the skill object. Each is a skill object of its own, below a pivot that has a <see cref="Spin"/>.</summary>
public sealed class SpinChildMechanic : MechanicBase
{
    /// <summary>How many of the orbs are used, and how far from the middle they circle.</summary>
    [Field] public float spinCount = 1, spinRadius = 1;
    [Field] public List<SceneObject> spinViews = [];

    /// <summary>From time to time they swing out and back, so many seconds apart.</summary>
    [Field] public bool spinMove;
    [Field] public float spinCooldownMove = 3;

    int Count => Math.Clamp((int)spinCount, 0, spinViews.Count);
    Vector2 Place(int orb) => Vector2.Transform(new Vector2(spinRadius, 0), Matrix3x2.CreateRotation(orb * MathF.Tau / Count));

    protected override void OnExecute()
    {
        for (var i = 0; i < spinViews.Count; i++)
        {
            spinViews[i].SetActive(false);
            if (i >= Count) continue;
            spinViews[i].LocalPosition = Vector2.Zero;
            StartPart(spinViews[i]);
            spinViews[i].MoveLocalTo(Place(i), .2f);
        }
        if (spinMove) Swing().Forget($"The orbs of {Object}");
    }

    async Task Swing()
    {
        while (true)
        {
            await Wait.Seconds(spinCooldownMove < 1 ? 3 : spinCooldownMove, Clock.Scaled, WhileActive);
            for (var i = 0; i < Count; i++)
            {
                var orb = spinViews[i];
                orb.MoveLocalTo(Place(i) * 3, 1);
                orb.MoveLocalTo(Place(i), 1).After(2);
            }
        }
    }
}

/// <summary>Shots that fly out in all directions, one shortly after the other. Each is a skill object of its own.</summary>
public sealed class RingShotMechanic : MechanicBase
{
    /// <summary>Fifths of a unit per second.</summary>
    [Field] public float ringSpeed = 1;
    [Field] public int ringCount = 8;
    [Field] public List<SceneObject> ringViews = [];

    readonly MoveToVector mover = new();

    protected override void OnExecute() => Shoot().Forget($"The shots of {Object}");

    async Task Shoot()
    {
        foreach (var shot in ringViews) shot.SetActive(false);
        var from = battleComponent.defaultConfig.castPoint ?? battleComponent.defaultConfig.unit?.Object ?? Object;
        for (var i = 0; i < Math.Min(ringCount, ringViews.Count); i++)
        {
            var shot = ringViews[i];
            StartPart(shot);
            shot.Position = from.Position;
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / ringCount);
            mover.Execute(shot, new Vector2(cos, sin) * 5, ringSpeed);
            await Wait.Frames(3, WhileActive);
        }
    }
}

/// <summary>Bullets that leave the hero one after the other and dive into the target from both sides.</summary>
public sealed class BezierMoveMechanic : MechanicBase
{
    [Field] public float bezierSpeed = 2;
    [Field] public List<SceneObject> bezierBullets = [];

    readonly MoveToVector.BezierSkill skill = new();

    protected override void OnExecute() => Shoot().Forget($"The bullets of {Object}");

    async Task Shoot()
    {
        foreach (var bullet in bezierBullets) bullet.SetActive(false);
        if (battleComponent.defaultConfig.target is not { } target) return;
        for (var i = 0; i < bezierBullets.Count; i++)
        {
            var bullet = bezierBullets[i];
            StartPart(bullet, target);
            if (BattleManager.mainHero is { } hero) bullet.Position = hero.UnitTransform.Position;
            void Hide() => bullet.SetActive(false);
            skill.ExecuteTarget(target, bullet, bezierSpeed + 3, Hide, Hide, i % 2 == 0);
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
