using System.Numerics;

namespace Lanternhold.Engine;

/// <summary>Another shape that lies in a listening one, and the spell of activity in which it came.</summary>
record struct Contact(Collider Other, int Slot, int Use);

/// <summary>
/// Tells who entered, stays in and left which shape. Only shapes that somebody listens to search, each for itself, in the order in
/// which they became active: first what left, then what stays, then what entered, nearest first.
/// </summary>
static class Contacts
{
    record struct Ended(Collider Self, Collider Other, Action<Collider>? Left);

    static List<Ended> ended = [], telling = [];
    static readonly List<Contact> left = [];
    static readonly List<Ranked> entered = [];

    // by slot: the search that knows it as a contact, negative once it was found again
    static int[] marks = [];
    static int search;

    /// <summary>Remembers who must still hear of leaving when a shape is switched off; told in the next contact step.</summary>
    public static void End(Collider self)
    {
        foreach (var contact in self.Contacts) ended.Add(new(self, contact.Other, self.LeftNow));
        self.Contacts.Clear();
    }

    public static void Step()
    {
        Bodies.Follow();
        (ended, telling) = (telling, ended);
        foreach (var end in telling) end.Self.Leave(end.Other, end.Left);
        telling.Clear();

        for (int i = 0, count = Bodies.Count; i < count; i++)
        {
            if (Bodies.Attentive(i) is not { } self) continue;
            if (self.HasListeners) Search(self);
            else End(self);
        }
    }

    static void Search(Collider self)
    {
        var layers = Physics.ContactsOf(self.Layer);
        if (layers == 0 && self.Contacts.Count == 0) return;
        var found = Bodies.Find(layers, self.centre, self.reach);
        if (found == 0 && self.Contacts.Count == 0) return;

        search++;
        if (marks.Length < Bodies.Capacity) Array.Resize(ref marks, Bodies.Capacity);
        foreach (var contact in self.Contacts) if (Bodies.Use(contact.Slot) == contact.Use) marks[contact.Slot] = search;
        entered.Clear();
        var (id, round) = (self.Object.Id, self.Corners == null);
        for (var i = 0; i < found; i++)
        {
            var slot = Bodies.Found[i];
            ref readonly var other = ref Bodies.At(slot);
            if (other.Id == id || !self.isTrigger && !Bodies.Owner(slot).isTrigger) continue;
            if (!(round && other.Round) && !Shapes.Touch(self, Bodies.Owner(slot))) continue;
            if (marks[slot] == search) marks[slot] = -search;
            else entered.Add(new Ranked(slot, Vector2.DistanceSquared(other.Centre, self.centre), other.Id));
        }

        left.Clear();
        var kept = 0;
        for (var i = 0; i < self.Contacts.Count; i++)
        {
            var contact = self.Contacts[i];
            if (Bodies.Use(contact.Slot) == contact.Use && marks[contact.Slot] == -search) self.Contacts[kept++] = contact;
            else left.Add(contact);
        }
        self.Contacts.RemoveRange(kept, self.Contacts.Count - kept);
        if (entered.Count > 1) entered.Sort();
        Tell(self, kept);
    }

    // a listener may switch off this shape or any other
    static void Tell(Collider self, int staying)
    {
        var (use, newest) = (Bodies.Use(self.Slot), Bodies.NewestUse);
        var listeners = self.LeftNow;
        foreach (var contact in left) self.Leave(contact.Other, listeners);
        if (self.HasStayListeners)
            for (var i = 0; i < staying && i < self.Contacts.Count; i++)
                if (self.Contacts[i].Other.Slot >= 0) self.Stay(self.Contacts[i].Other);
        foreach (var one in entered)
        {
            var slot = one.Slot;
            if (self.Slot < 0 || Bodies.Use(self.Slot) != use) return;
            if (Bodies.Use(slot) == 0 || Bodies.Use(slot) > newest) continue;
            var other = Bodies.Owner(slot);
            self.Contacts.Add(new Contact(other, slot, Bodies.Use(slot)));
            self.Enter(other);
        }
    }

    public static void Reset()
    {
        ended.Clear();
        search = 0;
        Array.Clear(marks);
    }
}
