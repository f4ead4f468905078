namespace Lanternhold.Engine;

/// <summary>One of the things to choose from, with a drawing if it has one.</summary>
public readonly record struct Option(string Text, string Icon = "");

/// <summary>A button that shows what is chosen, and opens a list to choose from. A press beside the list closes it.</summary>
public class Dropdown : Button
{
    const float RowHeight = 94, Edge = 14;
    const int MostRows = 7;

    Option[] options = [];
    SceneObject? list;

    public Action<int>? Changed;

    public Dropdown() => Clicked = Open;

    /// <summary>The things to choose from. The chosen place stays, as far as there still is one.</summary>
    public Option[] Options
    {
        get => options;
        set { options = value; Show(); }
    }

    /// <summary>Place of the chosen option, from 0.</summary>
    [Field]
    public int value
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            Show();
            Changed?.Invoke(value);
        }
    }

    void Show()
    {
        if (value >= 0 && value < options.Length) (text, icon) = options[value];
    }

    public override void OnDisable() => Close();

    public void Close()
    {
        list?.Destroy();
        list = null;
    }

    void Open()
    {
        Close();
        Element top = this;
        while (top.Parent is { } above) top = above;
        list = new SceneObject("choice", top.Object);
        var veil = list.Add<Veil>();
        (veil.colour, veil.radius) = (Tint.Clear, 0);
        veil.Touch.Click = _ => Close();

        // below the button, or above it where there is more room
        var (from, to) = (top.FromWindow(OnWindow.Min), top.FromWindow(OnWindow.Max));
        var high = Math.Min(options.Length, MostRows) * RowHeight + 2 * Edge;
        var below = to.Y + high <= top.Inside.Height || from.Y < top.Inside.Height / 2;
        var panel = new SceneObject("panel", list).Add<Panel>();
        (panel.picture, panel.anchor) = ("panel-parchment", Anchor.TopLeft);
        (panel.x, panel.y, panel.width, panel.height) = (from.X, below ? to.Y : from.Y - high, to.X - from.X, high);

        var rows = new SceneObject("rows", panel.Object).Add<ListView>();
        (rows.stretch, rows.gap) = (Edge, 0);
        rows.Load(options.Length, new RowKind(RowHeight, parent => { var row = new SceneObject("option", parent); row.Add<Button>(); return row; }), Fill);
        rows.ShowRow(value);
    }

    void Fill(SceneObject row, int index)
    {
        var button = row.Get<Button>()!;
        (button.text, button.icon) = options[index];
        (button.textStyle, button.picture, button.colours) = ("number", "button", index == value ? "main=orange" : "main=blue");
        button.Clicked = () => { value = index; Close(); };
    }
}
