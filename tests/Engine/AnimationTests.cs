/*
 * Checks when an Animator reports the marks of its clips, which clip follows which, and how rigs
 * change with what is worn. Make builds an animator for a rig and collects its marks in a list;
 * the tests play a clip, step the host and compare that list with the order expected. The last
 * test asks the rigs directly, without an animator.
 */
namespace Lanternhold.Tests;

public class AnimationTests : IDisposable
{
    public AnimationTests() => Host.Start();
    public void Dispose() => Host.End();

    static (Animator, List<string>) Make(string rig, string wear = "")
    {
        var animator = new SceneObject().Add<Animator>();
        (animator.rig, animator.wear) = (rig, wear);
        var marks = new List<string>();
        // The list is the first to hear of a mark, so a handler that a test adds later runs when
        // the mark is already noted.
        animator.Marked += marks.Add;
        return (animator, marks);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(7.3)]
    [InlineData(90)]
    public void A_blow_that_is_asked_for_every_step_lands_once_a_clip_at_any_speed(float speed)
    {
        var (animator, marks) = Make("unit-21001");
        animator.Speed = speed;
        for (var step = 0; step < 600; step++)
        {
            // Asking again for the clip that is running must not restart it, or the blow would
            // never be reached.
            animator.Play("Attack");
            Host.Step();
        }
        // ten seconds; above one clip a step there can be no more than one
        var clips = Math.Min(10 * speed / animator.Length("Attack"), 600);
        // With a clip of 0.8 seconds at speed 1 this would be 12.5 clips, hence 11 to 14 blows.
        // The 1.5 leaves room for a clip that is cut by the beginning or the end.
        Assert.InRange(marks.Count(m => m == "DoAttack"), clips - 1.5, clips + 1.5);
        var pass = marks.Take(4);
        Assert.Equal(["OnStartAtk", "OnStartAnimAttack", "DoAttack", "OnEndAtk"], pass);
    }

    [Fact]
    public void Who_dies_says_so_once_and_stays_down()
    {
        var (animator, marks) = Make("unit-11001");
        animator.Play("Die");
        Host.Run(5);
        // In five seconds the end is told just once, and unlike an attack this clip does not go
        // back to idle.
        Assert.Equal(["DieEnd"], marks);
        Assert.Equal("Die", animator.State);
        Assert.True(animator.Ended);
    }

    [Fact]
    public void An_attack_falls_back_to_idle_by_itself()
    {
        var (animator, marks) = Make("unit-22009");
        animator.Play("Attack");
        Host.Run(3);
        Assert.Equal("idle", animator.State);
        Assert.Single(marks, "DoAttack");
    }

    [Fact]
    public void Another_weapon_brings_its_own_blow_and_keeps_the_mount()
    {
        var (animator, _) = Make("unit-41001", "weapon-1000+mount-3003");
        var before = animator.Length("Attack");
        animator.wear = "weapon-1007+mount-3003";
        // The length is asked for without a step in between, so a change of wear has to show at
        // once.
        Assert.NotEqual(before, animator.Length("Attack"));
        Assert.Contains("mount-3003", animator.Rig!.Name);
    }

    [Fact]
    public void A_mark_may_ask_for_another_clip_and_ends_the_old_one()
    {
        var (animator, marks) = Make("unit-21001");
        animator.Marked += mark => { if (mark == "DoAttack") animator.Play("Die"); };
        animator.Play("Attack");
        Host.Run(3);
        // OnEndAtk is missing: once a handler has asked for another clip, the marks left in the
        // old one are dropped.
        Assert.Equal(["OnStartAtk", "OnStartAnimAttack", "DoAttack", "DieEnd"], marks);
    }

    /// <summary>An old lady who looks over her shoulder, and a pet that spins.</summary>
    [Theory, InlineData("unit-100003", "body"), InlineData("unit-60017", "hip"), InlineData("unit-29999", "hip")]
    public void Who_turns_round_is_seen_on_both_sides_and_never_edge_on(string rig, string slot)
    {
        var (shown, clip) = (Rigs.Get(rig)!, Rigs.Get(rig)!.Clip("Skill")!);
        // 500 moments spread over one clip. The width is the distance from the left to the right
        // side of the slot and turns negative when it faces the other way.
        var widths = Enumerable.Range(0, 500).Select(i => Width(i * clip.Length / 500)).ToList();
        Assert.True(widths.Min() < 0 && widths.Max() > 0);
        // If the width were 40 at the start, none might lie between -20 and 20. The figure thus
        // has to jump from one side to the other instead of passing through 0.
        Assert.All(widths, wide => Assert.True(MathF.Abs(wide) > Width(0) / 2));

        float Width(float time) => Find(1, time) - Find(-1, time);
        float Find(float x, float time) => shown.Find(slot, new(x, 0), Matrix3x2.Identity, new(clip, time)).X;
    }
}
