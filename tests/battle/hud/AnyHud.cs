/*
 * Finds elements of the scene by the name of their object, hidden ones too, and presses them by
 * pushing pointer events into Input, with one step of the host after each.
 */
namespace Lanternhold.Tests;

/// <summary>For tests that press what lies over a battle.</summary>
public abstract class AnyHud : AnyWindow
{
    protected static Element Find(string name) => Scenes.FindAll<Element>(inactive: true).First(e => e.Object.Name == name);
    protected static bool IsShown(string name) => Find(name).Object.ActiveInHierarchy;

    protected static void Press(Vector2 at, InputKind kind = InputKind.PointerDown, int pointer = 0)
    {
        Input.Push(new(kind, at, pointer));
        Host.Step();
    }

    protected static void Click(string name)
    {
        var at = Find(name).OnWindow.Centre;
        Press(at);
        Press(at, InputKind.PointerUp);
    }
}
