/*
 * Checks the order in which component hooks run and how scene objects switch on and off, are
 * destroyed, move between parents and outlive a change of scene. Recorder writes its hook calls,
 * with its Mark, into the static list seen, and most tests compare that list with an expected
 * sequence. The constructor runs before each test, starts the host and empties the list, since a
 * static list would carry entries over. Frames come only when a test calls Host.Step, so what
 * stands in the list before a step was caused by the switching itself.
 */
namespace Lanternhold.Tests.Engine;

public class LifecycleTests
{
    static readonly List<string> seen = [];

    sealed class Recorder : Component
    {
        public string Mark = "";
        public Action? Frame;

        void Note(string hook) => seen.Add($"{hook} {Mark}");
        public override void OnCreate() => Note("create");
        public override void OnEnable() => Note("enable");
        public override void OnStart() => Note("start");
        /// <summary>
        /// The note comes before the callback, so the frame is on record even when Frame throws or
        /// destroys something.
        /// </summary>
        public override void OnFrame() { Note("frame"); Frame?.Invoke(); }
        public override void OnLateFrame() => Note("late");
        public override void OnDisable() => Note("disable");
        public override void OnDestroy() => Note("destroy");
    }

    public LifecycleTests()
    {
        Host.Start();
        seen.Clear();
    }

    /// <summary>
    /// The parent is inactive while the tree is put together, so adding components runs no hook yet
    /// and the caller decides when creation begins.
    /// </summary>
    static (SceneObject Parent, SceneObject Child) Tree()
    {
        var parent = new SceneObject("parent", active: false);
        parent.Add(new Recorder { Mark = "p" });
        var child = new SceneObject("child", parent);
        child.Add(new Recorder { Mark = "c" });
        return (parent, child);
    }

    [Fact]
    public void A_tree_is_created_whole_before_any_of_it_is_enabled_and_starts_with_the_next_step()
    {
        var (parent, _) = Tree();
        Assert.Empty(seen);
        parent.SetActive(true);
        // Both creates come before the first enable, so OnEnable of the parent can already rely on
        // a created child. Start is not in the list: it waits for the step.
        Assert.Equal(["create p", "create c", "enable p", "enable c"], seen);
        seen.Clear();
        Host.Step();
        Assert.Equal(["start p", "start c", "frame p", "frame c", "late p", "late c"], seen);
    }

    [Fact]
    public void Switching_a_parent_off_ends_the_hooks_below_it_and_on_again_runs_enable_only()
    {
        var (parent, child) = Tree();
        parent.SetActive(true);
        Host.Step();
        seen.Clear();
        parent.SetActive(false);
        // A step while the parent is off must add nothing, which the exact list at the end proves.
        // The child keeps its own switch on, and is inactive only through its parent.
        Host.Step();
        Assert.True(child.ActiveSelf && !child.ActiveInHierarchy);
        parent.SetActive(true);
        Assert.Equal(["disable p", "disable c", "enable p", "enable c"], seen);
    }

    /// <summary>Takes another object along when it goes.</summary>
    sealed class TakesAlong : Component
    {
        public SceneObject? light;
        public override void OnDisable() => light?.SetActive(false);
    }

    [Fact]
    public void What_a_parents_hook_switches_off_is_off()
    {
        Host.Start();
        var parent = new SceneObject("lamp");
        var lamp = parent.Add<TakesAlong>();
        var light = lamp.light = new SceneObject("light", parent);
        var (glow, told) = (light.Add<TakesAlong>(), 0);
        light.Deactivated = _ => told++;
        // Switching the parent off runs the lamp's OnDisable, which switches the light off while
        // the parent's change is still under way. The light must report this once, not twice.
        parent.SetActive(false);
        Assert.Equal((false, 1), (glow.IsActive, told));
        // The light's own switch is off now, so the parent coming back does not wake it; it needs
        // its own SetActive.
        parent.SetActive(true);
        Assert.False(glow.IsActive);
        light.SetActive(true);
        Assert.True(glow.IsActive);
        Host.End();
    }

    [Fact]
    public void A_component_may_destroy_its_neighbour_in_the_middle_of_a_step()
    {
        var victim = new SceneObject("victim");
        var first = new SceneObject("first").Add<Recorder>();
        // The victim object is older, but its component is added second. That lets the first
        // component's frame run earlier and destroy the second before its turn.
        var second = victim.Add<Recorder>();
        (first.Mark, second.Mark) = ("1", "2");
        first.Frame = victim.Destroy;
        Host.Step();
        Assert.DoesNotContain("frame 2", seen);
        Assert.Contains("destroy 2", seen);
        Assert.False(second.Exists());
        Assert.False(victim.Exists());
        seen.Clear();
        first.Frame = null;
        Host.Step();
        Assert.Equal(["frame 1", "late 1"], seen);
    }

    [Fact]
    public void A_failing_hook_is_logged_and_stops_nobody_else()
    {
        var errors = new List<string>();
        void Hear(LogLevel level, string text) => errors.Add(text);
        // Log.Written is static, so the handler is taken off in the finally block; otherwise it
        // would go on hearing the logs of later tests.
        Log.Written += Hear;
        try
        {
            new SceneObject("bad").Add<Recorder>().Frame = () => throw new InvalidOperationException("cross");
            new SceneObject("good").Add<Recorder>().Mark = "good";
            Host.Step();
        }
        finally { Log.Written -= Hear; }
        Assert.Contains("frame good", seen);
        Assert.Contains("cross", Assert.Single(errors));
    }

    [Fact]
    public void A_child_keeps_its_place_in_the_world_when_it_moves_to_a_turned_and_mirrored_parent()
    {
        var parent = new SceneObject("parent") { LocalPosition = new(3, -2), LocalRotation = 30, LocalScale = new(-2, 2) };
        var child = new SceneObject("child") { LocalPosition = new(1, 5) };
        // Changing the parent recomputes the local values so that the world position stays (1, 5).
        // Without a parent, local and world position are the same, which the last check uses.
        child.SetParent(parent);
        Assert.True(Vector2.Distance(new(1, 5), child.Position) < 1e-4f);
        child.SetParent(null);
        Assert.True(Vector2.Distance(new(1, 5), child.LocalPosition) < 1e-4f);
    }

    [Fact]
    public void The_old_scene_is_gone_before_the_new_one_is_made_and_persistent_objects_stay()
    {
        Host.Start();
        SceneObject? old = null, kept = null;
        // Starts as true, so the test also fails if the builder of B never runs.
        var oldAlive = true;
        Scenes.Register("A", () => { old = new SceneObject("old"); Scenes.Keep(kept = new SceneObject("kept")); });
        Scenes.Register("B", () => oldAlive = old.Exists());
        foreach (var scene in (string[])["A", "path/to/B"])
        {
            // Load only requests the change; the following step carries it out and completes the
            // task. The second name shows that a path is cut to its last part, as Active becomes
            // "B".
            var load = Scenes.Load(scene);
            Host.Step();
            Assert.True(load.IsCompletedSuccessfully);
        }
        Assert.False(oldAlive);
        Assert.True(kept.Exists());
        Assert.Equal("B", Scenes.Active);
    }
}
