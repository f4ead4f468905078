/*
 * Checks when a trigger tells that a collider has entered or left it. Each test starts with an
 * area of radius 2 and a body inside it, and an Ear on the area notes "+name" or "-name" in a
 * shared list. Step empties that list, runs the host and returns what was noted, so a test changes
 * something and compares the text of the next steps.
 */
namespace Lanternhold.Tests;

public class ContactTests : IDisposable
{
    readonly List<string> heard = [];
    readonly SceneObject area, body;
    readonly CircleCollider trigger;

    public ContactTests()
    {
        Host.Start();
        area = new SceneObject("area");
        trigger = (CircleCollider)area.Add(new CircleCollider { radius = 2, isTrigger = true });
        area.Add(new Ear(heard));
        body = Body("body", new Vector2(1, 0));
    }

    public void Dispose() => Host.End();

    /// <summary>
    /// Sits on the area itself, so it goes silent when the area is destroyed.
    /// </summary>
    sealed class Ear(List<string> heard) : Component
    {
        public override void OnTriggerEnter(Collider other) => heard.Add("+" + other.Object.Name);
        public override void OnTriggerLeave(Collider other) => heard.Add("-" + other.Object.Name);
    }

    static SceneObject Body(string name, Vector2 at)
    {
        var body = new SceneObject(name) { Position = at };
        body.Add(new CircleCollider());
        return body;
    }

    /// <summary>
    /// What was heard before is dropped, so the result holds only what these steps told.
    /// </summary>
    string Step(int steps = 1)
    {
        heard.Clear();
        for (; steps > 0; steps--) Host.Step();
        return string.Join(" ", heard);
    }

    [Fact]
    public void Who_is_inside_enters_once_and_leaves_when_it_moves_out()
    {
        Assert.Equal("+body", Step(3));
        body.Position = new Vector2(9, 0);
        Assert.Equal("-body", Step(3));
    }

    /// <summary>
    /// Each row names a change, makes it and gives what the next three steps have to tell. Who goes
    /// and comes back between two steps is still told as leaving first and entering then. With the
    /// area its Ear is gone too, so the last row expects nothing.
    /// </summary>
    public static TheoryData<string, Action<ContactTests>, string> Ends => new()
    {
        { "the body is switched off", t => t.body.SetActive(false), "-body" },
        { "the body is destroyed", t => t.body.Destroy(), "-body" },
        { "the body moves to a layer that does not meet", t => { Physics.SetContact(0, 3, false); t.body.Layer = 3; }, "-body" },
        { "the area is switched off", t => t.area.SetActive(false), "-body" },
        { "only its shape is switched off", t => t.trigger.Enabled = false, "-body" },
        { "the body goes and comes back", t => { t.body.SetActive(false); t.body.SetActive(true); }, "-body +body" },
        { "the area goes and comes back", t => { t.area.SetActive(false); t.area.SetActive(true); }, "-body +body" },
        { "the area shrinks", t => t.area.LocalScale = new Vector2(0.1f), "-body" },
        { "the area is destroyed", t => t.area.Destroy(), "" },
    };

    [Theory, MemberData(nameof(Ends))]
    public void Leaving_is_told_in_the_contact_step_alone(string when, Action<ContactTests> happens, string expected)
    {
        Step();
        heard.Clear();
        happens(this);
        // Right after the change nothing may have been told yet; the text from the row explains a
        // failure.
        Assert.True(heard.Count == 0, when);
        Assert.Equal(expected, Step(3));
    }

    [Fact]
    public void A_growing_circle_meets_the_nearest_first()
    {
        body.Destroy();
        // From nothing the radius grows to 2 * 5 = 10 within 0.2 seconds, about 12 steps. At some
        // 0.8 a step, 3 and 3.1 can be reached in the same step, so the order has to follow from
        // the distance, not from the step.
        area.LocalScale = Vector2.Zero;
        Body("far", new Vector2(0, 9));
        Body("near", new Vector2(3, 0));
        Body("middle", new Vector2(-3.1f, 0));
        area.ScaleTo(5, 0.2f);
        Assert.Equal("+near +middle +far", Step(20));
    }

    [Fact]
    public void A_listener_may_end_others_while_it_is_told()
    {
        var second = Body("second", new Vector2(1.5f, 0));
        // Both bodies are inside at the first step. As the first is told, the second is destroyed,
        // and its own entering must not be told any more.
        trigger.Entered += _ => second.Destroy();
        Assert.Equal("+body", Step(3));
    }

    [Fact]
    public void The_next_user_of_a_pooled_area_does_not_hear_whom_the_last_one_lost()
    {
        var (first, next) = (0, 0);
        trigger.Left += First;
        Step();
        area.SetActive(false);
        trigger.Left -= First;
        trigger.Left += _ => next++;
        area.SetActive(true);
        Step();
        // First counts the one loss although it was taken off before the next step, and the
        // listener added after the switching off hears nothing of it.
        Assert.Equal((1, 0), (first, next));
        void First(Collider other) => first++;
    }

    [Fact]
    public void Plain_bodies_do_not_meet_and_nobody_meets_while_time_stands_still()
    {
        trigger.isTrigger = false;
        Assert.Equal("", Step(2));
        trigger.isTrigger = true;
        // The pair would meet now that the area is a trigger again, but at scale 0 the steps tell
        // no contacts.
        Time.Scale = 0;
        Assert.Equal("", Step(2));
    }
}
