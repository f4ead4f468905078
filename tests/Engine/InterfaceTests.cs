/*
 * Checks the interface as a player meets it: layout, text, touches, keys, lists and fields. Each
 * test builds elements under a root canvas, pushes input through Touch, Tap or Press, runs the
 * host for a while and compares what the controls noted in heard, or where they lie. Layout is
 * checked through Box in canvas units and OnWindow in pixels. Screen, Ui, Input and WorldPointer
 * are shared by all tests, which therefore start and end with the host and a window of 1080 by
 * 1920.
 */
namespace Lanternhold.Tests;

public sealed class InterfaceTests : IDisposable
{
    readonly SceneObject root;
    readonly List<string> heard = [];

    public InterfaceTests()
    {
        Host.Start();
        // At this size one canvas unit is one pixel, so the tests can tap at the numbers with
        // which they place things.
        Screen.Resize(new(1080, 1920));
        root = new SceneObject("canvas");
        root.Add<Canvas>();
    }

    /// <summary>
    /// The size of the window is put back here because one test changes it.
    /// </summary>
    public void Dispose() { Host.End(); Screen.Resize(new(1080, 1920)); }

    /// <summary>
    /// Sets all places and sizes after the component was added; x and y count from the anchor, with
    /// y growing downwards.
    /// </summary>
    static T Make<T>(SceneObject parent, Anchor anchor, float x = 0, float y = 0, float width = 100, float height = 100) where T : Element, new()
    {
        var made = new SceneObject(typeof(T).Name, parent).Add<T>();
        (made.anchor, made.x, made.y, made.width, made.height) = (anchor, x, y, width, height);
        return made;
    }

    static void Touch(InputKind kind, float x, float y, int pointer = 0) { Input.Push(new(kind, new(x, y), pointer)); Host.Step(); }

    /// <summary>
    /// The wait afterwards lets the click and whatever it sets off happen before a test looks.
    /// </summary>
    static void Tap(float x, float y) { Touch(InputKind.PointerDown, x, y); Touch(InputKind.PointerUp, x, y); Host.Run(.3f); }

    Button Button(SceneObject parent, string name, float x, float y, float width = 200, float height = 100)
    {
        var made = Make<Button>(parent, Anchor.TopLeft, x, y, width, height);
        // Noting the name comes first, and handlers that a test adds with += run after it, so for
        // them heard.Count already includes this click.
        made.Clicked = () => heard.Add(name);
        return made;
    }

    [Fact]
    public void A_button_acts_at_once_and_once_and_may_switch_itself_off()
    {
        var button = Button(root, "night", 0, 0);
        button.Clicked += () => button.Object.SetActive(false);
        for (var day = 1; day <= 2; day++)
        {
            // Two presses in a row count as one, and they count within .08 seconds. After the
            // button was off and on again it works as before, which the second day shows.
            button.Press();
            button.Press();
            Host.Run(.08f);
            Assert.Equal(day, heard.Count);
            Host.Run(1);
            button.Object.SetActive(true);
        }
        Assert.Equal(2, heard.Count);
    }

    /// <summary>Beside it lies the world, which hears nothing of that; a little farther away it does.</summary>
    [Theory, InlineData(8, 2, 0), InlineData(30, 0, 2)]
    public void Who_only_just_misses_a_button_means_it(float beside, int pressed, int ridden)
    {
        // The button ends at x = 600: a press 8 beside it still counts as the button's, one at 30
        // goes to the world.
        Button(root, "speed", 400, 400);
        Host.Run(.5f);
        var world = 0;
        WorldPointer.Pressed += _ => world++;
        for (var press = 0; press < 2; press++) Tap(600 + beside, 450);
        Assert.Equal((pressed, ridden), (heard.Count, world));
    }

    /// <summary>Another price below a quick finger is paid as soon as it can have been read. Where a held button does the same on and on, one that creeps stops nobody.</summary>
    [Theory, InlineData(true, .2f, 3), InlineData(false, .25f, 2), InlineData(false, .5f, 2)]
    public void Who_presses_quickly_pays_no_price_that_he_has_not_read(bool canBeHeld, float pace, int bought)
    {
        var button = Button(root, "upgrade", 0, 0);
        // Marks a button that can be held down; it needs to do nothing here.
        if (canBeHeld) button.Touch.Hold = static _ => { };
        int[] prices = [20, 27, 34, 99, 100];
        // Shows the price of the next purchase, as heard.Count is the number of those made. Cost
        // and the text have to change together.
        void Show() => button.price = $"{button.Cost = prices[heard.Count]}";
        button.Clicked += Show;
        Show();
        Host.Run(1);
        // With .2 and a button that can be held, 20, 27 and 34 are paid and the leap to 99 stops
        // the finger. Otherwise four presses .25 apart pay only two prices, while two presses .5
        // apart pay both.
        for (var time = 0f; time < 1; time += pace)
        {
            Touch(InputKind.PointerDown, 50, 50);
            Touch(InputKind.PointerUp, 50, 50);
            Host.Run(pace);
        }
        Assert.Equal(bought, heard.Count);
        // After a rest the price has been read, and the next press pays again.
        Host.Run(.5f);
        Tap(50, 50);
        Assert.Equal(bought + 1, heard.Count);
    }

    /// <summary>While it is grey a press is told the new price; then each one counts, also of somebody who never paused.</summary>
    [Theory, InlineData(0, 1, 2), InlineData(.2f, 1, 1), InlineData(3, 1, 0)]
    public void A_price_that_leaps_below_the_finger_is_read_before_it_is_paid(float pace, int bought, int told)
    {
        var (button, words) = (Button(root, "all", 0, 0), new List<string>());
        // From 67 to 219 is the leap; the steps after it are small.
        int[] prices = [67, 219, 230, 240];
        void Show() => button.price = $"{button.Cost = prices[heard.Count]}";
        button.Clicked += Show;
        // Called for a press that is refused because the new price has not been read; the text
        // noted shows which price was on the button.
        Ui.Unread = dearer => words.Add(dearer.price);
        Show();
        Host.Run(3);
        // The first press pays 67 and the "told" ones after it are refused. Without pauses these
        // are two, at .2 seconds one, and after three seconds the price counts as read.
        for (var press = 0; press <= told; press++) Press();
        Assert.Equal((bought, told), (heard.Count, words.Count));
        Assert.All(words, static word => Assert.Equal("219", word));
        // The press after the refused ones pays 219, and nothing more is told.
        Press();
        Assert.Equal((bought + 1, told), (heard.Count, words.Count));

        void Press()
        {
            Tap(50, 50);
            Host.Run(pace);
        }
    }

    // ---- layout

    [Theory]
    [InlineData(1080, 1920, 1080, 1920)]
    [InlineData(540, 960, 1080, 1920)]
    [InlineData(1920, 1080, 1920, 1080)]
    [InlineData(800, 600, 1663, 1247)]
    [InlineData(700, 1600, 1080, 2468.6f)]
    public void Elements_hang_on_their_anchors_in_every_window(int width, int height, float canvasWidth, float canvasHeight)
    {
        var corner = Make<Group>(root, Anchor.BottomRight, -24, -24, 92, 92);
        var sheet = Make<Group>(root, Anchor.WideBottom, height: 300, width: -48);
        var full = Make<Group>(root, Anchor.Centre);
        full.stretch = new Edges(10, 20, 30, 40);
        var modal = Make<Group>(root, Anchor.Centre, width: 940, height: 1400);
        modal.margin = 20;
        Screen.Resize(new(width, height));

        // The expected sizes fit a canvas with the area of 1080 by 1920, so 800 by 600 becomes
        // 1663 by 1247. That would make 700 by 1600 narrower than 1080, so there the width stays
        // 1080 and the height is 1600 * 1080 / 700 = 2468.6.
        Assert.Equal(canvasWidth, Ui.Size.X, 1f);
        Assert.Equal(canvasHeight, Ui.Size.Y, 1f);
        Assert.Equal(width - 24 * Screen.Scale, corner.OnWindow.Right, .1f);
        Assert.Equal(height - 24 * Screen.Scale, corner.OnWindow.Bottom, .1f);
        // A negative width on a wide anchor is what is left free: 48 in all, 24 on either side.
        Assert.Equal((24, Ui.Size.Y - 300, Ui.Size.X - 48), (sheet.Box.X, sheet.Box.Y, sheet.Box.Width));
        // The edges are left, top, right and bottom: 10 + 30 are taken from the width and 20 + 40
        // from the height.
        Assert.Equal(new Rect(10, 20, Ui.Size.X - 40, Ui.Size.Y - 60), full.Box);
        // With 1400 the modal is higher than the canvas of the 800 by 600 window, so it has to be
        // fitted in between its margins without leaving the centre.
        Assert.True(modal.OnWindow.Top >= 20 * Screen.Scale - .1f && modal.OnWindow.Bottom <= height - 20 * Screen.Scale + .1f);
        Assert.Equal(width / 2f, modal.OnWindow.Centre.X, .1f);
    }

    [Fact]
    public void Lines_close_up_when_a_child_is_hidden_or_grows()
    {
        var column = Make<Column>(root, Anchor.WideTop, width: 0);
        (column.fit, column.gap, column.padding) = (Fit.Height, 10, 5);
        var first = Make<Group>(column.Object, Anchor.Wide, width: 0, height: 100);
        var second = Make<Group>(column.Object, Anchor.Wide, width: 0, height: 50);
        // The second child begins at 5 + 100 + 10 = 115 and is 1080 - 2 * 5 wide; the column is 5
        // + 100 + 10 + 50 + 5 = 170 high.
        Assert.Equal((115, 1070, 170), (second.Box.Y, second.Box.Width, column.Box.Height));

        first.height = 200;
        Assert.Equal((215, 270), (second.Box.Y, column.Box.Height));
        first.Object.SetActive(false);
        // A hidden child takes its gap along, so 5 + 50 + 5 are left.
        Assert.Equal((5, 60), (second.Box.Y, column.Box.Height));
        first.Object.Destroy();
        second.Object.SetParent(root, keepPlace: false);
        // The tolerance of 10 allows an empty column to keep its padding of twice 5.
        Assert.Equal(0, column.Box.Height, 10f);
    }

    [Fact]
    public void A_row_is_as_wide_as_its_texts()
    {
        var row = Make<Row>(root, Anchor.Centre, width: 0, height: 60);
        (row.fit, row.gap) = (Fit.Width, 10);
        Make<Image>(row.Object, Anchor.Left, width: 50, height: 50);
        var amount = Make<Text>(row.Object, Anchor.Left, width: 0, height: 60);
        (amount.fit, amount.text) = (Fit.Width, "1,200");
        var before = row.Box.Width;
        // The picture and the gap make 60, and the rest is the text at its size of 34.
        Assert.Equal(60 + Fonts.Measure(FontFace.Body, 34, "1,200"), before, .1f);
        amount.text = "1,200,000";
        Assert.True(row.Box.Width > before);
        // In a row that fits its content the longer number widens the row; it is neither shrunk
        // nor wrapped.
        Assert.Equal((34, 1), (amount.ShownSize, amount.Lines));
    }

    [Fact]
    public void Texts_have_their_room_without_their_fonts()
    {
        using var assets = new AssetsFolder(("Fonts/Dosis-ExtraBold.otf", "OTTO and nothing more"));
        // The file is no usable font, so a width is estimated: 12 for two letters at size 10 fits
        // .6 of the size for each.
        Assert.Equal((12, 12), (Fonts.Measure(FontFace.Body, 10, "ab"), Fonts.Measure(FontFace.Title, 10, "ab")));
        Assert.Contains(assets.Errors, error => error.Contains("Dosis-ExtraBold"));
    }

    [Fact]
    public void A_grid_puts_a_short_last_line_into_the_middle()
    {
        var grid = Make<Grid>(root, Anchor.Top, width: 320, height: 500);
        (grid.cellWidth, grid.cellHeight, grid.gap, grid.centreLast) = (100, 100, 10, true);
        var cells = Enumerable.Range(0, 5).Select(_ => Make<Group>(grid.Object, Anchor.TopLeft)).ToList();
        // Three cells and two gaps fill the 320 exactly, so the third begins at 220.
        Assert.Equal(new Rect(220, 0, 100, 100), cells[2].Box);
        // The two left over are 210 wide, and half of the remaining 110 puts the first of them at
        // 55.
        Assert.Equal(new Rect(55, 110, 100, 100), cells[3].Box);
    }

    // ---- text

    [Theory]
    [InlineData("Short", 400, 50, 1, 34)]
    [InlineData("A sentence that needs more room than one line has", 400, 120, 2, 34)]
    [InlineData("A sentence that needs more room than one line has", 690, 40, 1, 33)]
    [InlineData("one\ntwo", 400, 100, 2, 34)]
    [InlineData("Speed +5 %", 152, 40, 1, 33)]
    public void Text_wraps_where_there_is_room_and_shrinks_where_not(string words, float width, float height, int lines, float most)
    {
        var text = Make<Text>(root, Anchor.Centre, width: width, height: height);
        text.text = words;
        Assert.Equal(lines, text.Lines);
        // 34 is the size without shrinking. A box that is 40 high leaves no room for a second
        // line, so there the words get smaller but stay on one line; none of these texts has to go
        // below 27.
        Assert.InRange(text.ShownSize, 27, most);
        Assert.False(text.Squeezed);
    }

    [Fact]
    public void Centred_lines_are_about_as_long_as_each_other()
    {
        var lettering = new Lettering();
        float Widest(Align align)
        {
            lettering.Make("But towers yawn together with you", TextStyle.Get("body"), new(480, 200), align, plain: false);
            Assert.Equal(2, lettering.Lines);
            return lettering.Extent.X;
        }

        // Both ways give two lines. Aligned left, the first line is filled as far as it goes;
        // centred, the break is moved so that the widest line gets clearly shorter.
        Assert.InRange(Widest(Align.Left), 400, 480);
        Assert.InRange(Widest(Align.Centre), 240, 340);
    }

    /// <summary>Where the font of plain text lacks a letter, the one that is drawn instead is measured.</summary>
    [Fact]
    public void Letters_with_two_marks_are_as_wide_as_without() =>
        Assert.All((FontFace[])[FontFace.Body, FontFace.Title], font => Assert.Equal(Fonts.Measure(font, 1, "môt qua gây"), Fonts.Measure(font, 1, "một quả gấy"), .2f));

    [Fact]
    public void Colour_tags_colour_but_what_players_typed_stays_as_it_is()
    {
        var text = Make<Text>(root, Anchor.Centre, width: 900, height: 60);
        text.text = "Deals <color=#43A926>25</color> damage <color=red>now</color>";
        var list = new DrawList();
        Screen.Draw(list);
        // Only the tag with a hexadecimal colour is understood and cuts the text into pieces. The
        // one that says "red" stays visible as it was typed.
        Assert.Equal(["Deals ", "25", " damage <color=red>now</color>"], list.Texts.Select(t => t.Text));
        Assert.Equal(Tint.Parse("#43A926"), list.Texts[1].Tint);
        text.plain = true;
        Screen.Draw(list);
        // As plain text even the valid tag is drawn as letters, in one piece.
        Assert.Equal(text.text, Assert.Single(list.Texts).Text);
    }

    [Fact]
    public void A_number_keeps_its_seconds_on_its_line()
    {
        var text = Make<Text>(root, Anchor.Centre, width: 300, height: 300);
        text.text = "They freeze for <color=#43A926>1.2</color> s.";
        // Tries many widths, so that the break would fall between number and unit at some of them.
        // The last two pieces drawn are the number and what follows it, and they have to share a
        // line.
        for (var width = 150; width < 600; width += 10)
        {
            text.width = width;
            var list = new DrawList();
            Screen.Draw(list);
            Assert.Equal(list.Texts[^1].At.Y, list.Texts[^2].At.Y);
        }
    }

    // ---- pictures

    [Theory]
    [InlineData(.05f, .0406f)]
    [InlineData(.125f, .125f)]
    [InlineData(.5f, .5f)]
    [InlineData(.625f, .625f)]
    [InlineData(.95f, .9594f)]
    public void A_waiting_time_covers_the_sector_that_its_hand_has_passed(float part, float area)
    {
        // The covered share of a square is not the share of the angle. At .05 the hand has gone 18
        // degrees, which cuts off a triangle of 50 * 50 * tan 18° / 2 = 406 of 10,000; at .125 it
        // points to the corner and both agree.
        foreach (var way in (FillWay[])[FillWay.Clockwise, FillWay.CounterClockwise])
        {
            var shade = Make<Image>(root, Anchor.Centre);
            (shade.Shown, shade.fill, shade.fillWay, shade.stretched) = (Pictures.White, part, way, true);
            var list = new DrawList();
            Screen.Draw(list);
            // Each quad is measured as two triangles, so one that has shrunk to a triangle counts
            // correctly too.
            Assert.Equal(area, list.Quads.Sum(q => Triangle(q.A, q.B, q.C) + Triangle(q.A, q.C, q.D)) / 10_000, .0005f);
            // Otherwise the second direction would be drawn together with the first.
            shade.Object.Destroy();
        }
        static float Triangle(Vector2 a, Vector2 b, Vector2 c) => MathF.Abs((b.X - a.X) * (c.Y - a.Y) - (b.Y - a.Y) * (c.X - a.X)) / 2;
    }

    // ---- touches

    [Fact]
    public void One_press_has_one_receiver()
    {
        // The button behind reaches to 400, so at (350, 350) it lies under the panel and must hear
        // nothing. The front one covers 100 to 300 across and 100 to 200 down.
        var behind = Button(root, "behind", 0, 0, 400, 400);
        var panel = Make<Panel>(root, Anchor.TopLeft, 100, 100, 300, 300);
        Button(panel.Object, "front", 0, 0);
        WorldPointer.Pressed = _ => heard.Add("world down");
        WorldPointer.Released = p => heard.Add("world up " + p.IsTap);

        Tap(50, 50);      // the button behind
        Tap(150, 150);    // the one on the panel
        Tap(350, 350);    // the panel keeps it
        Tap(900, 900);    // nothing there
        Assert.Equal(["behind", "front", "world down", "world up True"], heard);

        heard.Clear();
        Touch(InputKind.PointerDown, 900, 900);
        Touch(InputKind.PointerMove, 50, 50);
        Touch(InputKind.PointerUp, 50, 50);          // began in the world: ends there
        Touch(InputKind.PointerDown, 50, 50, 1);
        Touch(InputKind.PointerUp, 900, 900, 1);     // began on the button: the world hears nothing
        Host.Run(.3f);
        // The same release that was a tap before is none now, because the finger has moved.
        Assert.Equal(["world down", "world up False"], heard);

        heard.Clear();
        behind.interactable = false;
        panel.opacity = 0;
        Tap(150, 150);    // does not react, and still hides the world
        Assert.Empty(heard);
    }

    /// <summary>A finger comes later than the eye. What has gone can do nothing any more, but keeps the press; what has moved on does what it says, unless that costs.</summary>
    [Theory, InlineData("goes", .3f, ""), InlineData("fades", .3f, ""), InlineData("moves", .3f, "sign"), InlineData("moves, costs", .3f, ""), InlineData("moves", .6f, "world"), InlineData("goes", .6f, "world"), InlineData("was over a veil", .3f, "world")]
    public void A_press_belongs_to_the_button_that_was_just_there(string how, float later, string meant)
    {
        var window = Make<Group>(root, Anchor.Full, width: 0, height: 0);
        // Lies below the sign and fills the window, but is switched on only for the case with the
        // veil.
        Make<Panel>(window.Object, Anchor.Full, width: 0, height: 0).Object.SetActive(how == "was over a veil");
        var sign = Button(window.Object, "sign", 0, 0);
        if (how.EndsWith("costs", StringComparison.Ordinal)) sign.price = "5";
        WorldPointer.Pressed = _ => heard.Add("world");
        Host.Run(1);
        // After this nothing of the window is at (50, 50) for the tap to press. Within .3 seconds
        // the press still goes to the sign, which acts only if it has just moved and costs
        // nothing; at .6 it is forgotten and the world is pressed. If there was a veil, the world
        // gets the press even at .3.
        if (how.StartsWith("moves", StringComparison.Ordinal)) sign.x = 500;
        else if (how == "fades") (sign.opacity, sign.interactable) = (0, false);
        else window.Object.SetActive(false);
        Host.Run(later);
        Tap(50, 50);
        Assert.Equal(meant, string.Join(' ', heard));
    }

    [Fact]
    public void A_scroll_view_takes_a_press_over_when_it_is_dragged()
    {
        var view = Make<ScrollView>(root, Anchor.Top, height: 1000, width: 1000);
        var column = Make<Column>(view.Object, Anchor.WideTop, width: 0);
        column.fit = Fit.Height;
        // Twenty rows of 200 make 4000 in a view of 1000, so there are 3000 to scroll.
        for (var i = 0; i < 20; i++) { var row = Button(column.Object, "row " + i, 0, 0, 0, 200); row.anchor = Anchor.Wide; }
        // 1 is the top and 0 the bottom; the product leaves x out of the comparison.
        Assert.Equal(Vector2.UnitY, view.NormalizedPosition * Vector2.UnitY);

        // 500 / 200 falls into the row with index 2.
        Tap(500, 500);
        Assert.Equal(["row 2"], heard);
        Touch(InputKind.PointerDown, 500, 800);
        // The content follows the finger one to one, 500 in all. The row that was pressed first
        // loses the press, so no click is noted on release.
        for (var y = 790; y >= 300; y -= 10) Touch(InputKind.PointerMove, 500, y);
        Assert.Equal(500, view.Way.Y, .1f);
        Touch(InputKind.PointerUp, 500, 300);
        Host.Run(3);
        Assert.True(view.Way.Y > 520, "it runs on");
        Assert.Equal(["row 2"], heard);

        view.NormalizedPosition = Vector2.Zero;
        Assert.Equal(3000, view.Way.Y);
        Touch(InputKind.PointerDown, 500, 800);
        for (var y = 790; y >= 300; y -= 10) Touch(InputKind.PointerMove, 500, y);
        // Beyond the end the content resists: of the 500 dragged only 100 to 400 are followed, and
        // after release it returns to 3000.
        Assert.InRange(view.Way.Y, 3100, 3400);
        Touch(InputKind.PointerUp, 500, 300);
        Host.Run(2);
        Assert.Equal(3000, view.Way.Y, .5f);
        Tap(500, 1500);   // rows outside of the view cannot be pressed
        Assert.Equal(["row 2"], heard);
    }

    [Fact]
    public void Only_what_lies_under_a_hole_of_a_veil_can_be_pressed()
    {
        var shown = Button(root, "shown", 0, 0);
        Button(root, "covered", 0, 300);
        // The hole is a function, so it is asked for the place of the button and need not be told
        // when that moves.
        new SceneObject("veil", root).Add<Veil>().Holes.Add(() => shown.OnWindow);
        Tap(100, 50);
        Tap(100, 350);
        Tap(900, 900);
        Assert.Equal(["shown"], heard);
    }

    [Theory]
    [InlineData(.1f, 1, false)]
    [InlineData(.5f, 0, true)]
    public void A_held_press_is_no_click_and_shows_what_the_thing_is(float seconds, int clicks, bool hint)
    {
        var card = Make<Image>(root, Anchor.TopLeft);
        card.Touch.Click = _ => heard.Add("click");
        card.Touch.Hint = shown => heard.Add("hint " + shown);
        Touch(InputKind.PointerDown, 50, 50);
        Host.Run(seconds);
        Touch(InputKind.PointerUp, 50, 50);
        Assert.Equal(clicks, heard.Count(h => h == "click"));
        // After half a second the hint is shown, release hides it, and no click follows; after .1
        // second there is only the click.
        Assert.Equal(hint, heard.Contains("hint True") && heard[^1] == "hint False");
    }

    [Fact]
    public void Enter_presses_the_main_button_unless_something_covers_it()
    {
        // it sticks out of the picture, where nothing can cover it
        var start = Button(root, "start", -900, 0, 3000);
        start.main = true;
        void Enter() { Input.Push(new(InputKind.KeyDown, Key: Key.Enter)); Host.Run(.3f); }
        Enter();
        var modal = Make<Panel>(root, Anchor.Full, width: 0, height: 0);
        // The modal covers the button and has none of its own yet, so this Enter does nothing.
        Enter();
        Assert.False(KeySteps.CanReach(start));
        Button(modal.Object, "yes", 0, 0).main = true;
        Enter();
        // Three times Enter was pressed, and the one in the middle left no note.
        Assert.Equal(["start", "yes"], heard);

        // Tab goes on from what Enter presses, but not to what is covered
        Button(modal.Object, "no", 300, 0);
        heard.Clear();
        // Tab leads from "yes" to "no", and Space presses what is marked there.
        foreach (var key in (Key[])[Key.Tab, Key.Space]) Input.Push(new(InputKind.KeyDown, Key: key));
        Host.Run(.3f);
        Assert.Equal(["no"], heard);
    }

    [Fact]
    public void Arrows_go_from_control_to_control_and_lead_nobody_meanwhile()
    {
        // Gives all keys to the interface, which is why Input.Direction has to stay empty even
        // while an arrow is down.
        Ui.Goes = static _ => true;
        var (slider, toggle) = (Make<Slider>(root, Anchor.TopLeft, 0, 0, 400), Make<Toggle>(root, Anchor.TopLeft, 0, 200));
        Button(root, "yes", 0, 400).main = true;
        var list = Make<ListView>(root, Anchor.TopLeft, 500, 0, 300, 300);
        // Rows are reused while the list scrolls, so the click is set again for each index a row
        // is filled with.
        list.Load(30, new RowKind(100, parent => { var row = new SceneObject("row", parent); row.Add<Button>(); return row; }), (row, index) => row.Get<Button>()!.Clicked = () => heard.Add($"row {index}"));
        void Press(params Key[] keys)
        {
            foreach (var key in keys)
            {
                Input.Push(new(InputKind.KeyDown, Key: key));
                Host.Run(.3f);
                Assert.Equal(default, Input.Direction);
                Input.Push(new(InputKind.KeyUp, Key: key));
            }
        }
        // the main button is marked as soon as he uses keys, and Escape is no beginning
        Press(Key.Shift);
        Assert.Equal("yes", heard.Count == 0 && Ui.Marked is Button { main: true } ? "yes" : "no");
        // From the main button Up leads to the toggle, which Space switches on, and Up again to
        // the slider, where each Right adds .1.
        Press(Key.Up, Key.Space, Key.Up, Key.Right, Key.Right);
        Assert.Equal((true, .2f, slider), (toggle.on, slider.value, Ui.Marked));
        // a list goes along to its end, however quickly he presses
        Press(Key.Down, Key.Right);
        // These 27 presses come one step apart and without a release between them. They have to
        // reach the last row although the list has not finished scrolling meanwhile.
        for (var row = 2; row < 29; row++) { Input.Push(new(InputKind.KeyDown, Key: Key.Down)); Host.Step(); }
        Host.Run(1);
        Press(Key.Enter);
        Assert.Equal(["row 29"], heard);
        Touch(InputKind.PointerMove, 900, 900);
        // Once the pointer moves, the mark of the keys disappears.
        Touch(InputKind.PointerMove, 950, 900);
        Assert.Null(Ui.Marked);
    }

    /// <summary>At once, also for who has used the mouse until now.</summary>
    [Theory, InlineData(true, "close"), InlineData(false, "")]
    public void Enter_presses_the_only_button_of_a_window(bool isWindow, string presses)
    {
        Ui.Goes = _ => isWindow;
        Button(Make<Panel>(root, Anchor.Full, width: 0, height: 0).Object, "close", 0, 0);
        // The pointer is used first, so no mark stands on the button when Enter comes.
        Touch(InputKind.PointerMove, 900, 900);
        Input.Push(new(InputKind.KeyDown, Key: Key.Enter));
        Host.Run(.3f);
        // The button is not a main one. Being the only one is enough where the keys belong to the
        // interface, and not enough elsewhere.
        Assert.Equal(presses, string.Concat(heard));
    }

    /// <summary>What lies in the same row comes before what is nearer but lower; and Enter acts on what it has just chosen, then is back there.</summary>
    [Fact]
    public void Arrows_go_straight_on_and_Enter_goes_on_to_the_main_button()
    {
        Ui.Goes = static _ => true;
        var window = Make<Panel>(root, Anchor.Full, width: 0, height: 0).Object;
        var (left, right) = (Button(window, "left", 0, 0, 100), Button(window, "right", 500, 0, 100));
        Button(window, "lower", 200, 130, 100);
        var buy = Button(window, "buy", 0, 900);
        (buy.main, left.chooses, right.chooses) = (true, true, true);
        buy.Clicked += () => buy.Object.SetActive(false);
        // "lower" begins at x = 200, nearer than "right" at 500, but 130 further down, so the
        // arrow passes it by.
        Assert.Same(right, KeySteps.From(left, new(1, 0)));
        Assert.Same(left, KeySteps.From(right, new(-1, 0)));
        foreach (var key in (Key[])[Key.Up, Key.Up, Key.Right, Key.Enter, Key.Enter])
        {
            Input.Push(new(InputKind.KeyDown, Key: key));
            Host.Run(.1f);
            Input.Push(new(InputKind.KeyUp, Key: key));
            Host.Run(.4f);
        }
        // The first Enter chooses "right" and the mark goes to the main button, which the second
        // presses. As that vanishes, the mark returns to what was chosen.
        Assert.Equal(("right buy", right), (string.Join(' ', heard), Ui.Marked));
    }

    /// <summary>While it has nothing to do, and once it has gone: another press of Enter spends nothing elsewhere, and opens nothing.</summary>
    [Theory, InlineData(false), InlineData(true)]
    public void What_is_bought_by_keys_keeps_the_mark_or_gives_it_to_what_is_chosen(bool goes)
    {
        Ui.Goes = static _ => true;
        var window = Make<Panel>(root, Anchor.Full, width: 0, height: 0).Object;
        var (chosen, all, leaves) = (Button(window, "chosen", 0, 0, 100), Button(window, "all", 0, 900, 300), Button(window, "leaves", 0, 750));
        // Costs something and lies beside "all", so it would be the nearest to receive the mark by
        // mistake.
        Button(window, "one", 500, 900).price = "5";
        (chosen.chooses, chosen.IsChosen, all.price, leaves.leaves) = (true, true, "9", true);
        // Either way the button can be pressed only once: it vanishes, or it stays and no longer
        // reacts.
        all.Clicked += () => { if (goes) all.Object.SetActive(false); else all.interactable = false; };
        foreach (var key in (Key[])[Key.Down, Key.Down, Key.Down, Key.Enter, Key.Enter, Key.Enter])
        {
            Input.Push(new(InputKind.KeyDown, Key: key));
            Host.Run(.1f);
            Input.Push(new(InputKind.KeyUp, Key: key));
            Host.Run(1);
        }
        // If the button stays, it keeps the mark and the two further presses do nothing. If it
        // goes, they press what is already chosen, and neither "one" nor "leaves" is touched.
        Assert.Equal((goes ? "all chosen chosen" : "all", goes ? chosen : all), (string.Join(' ', heard), Ui.Marked));
    }

    /// <summary>By itself the mark goes neither to what costs something nor out of the window; an arrow means the first of these, and never the way out.</summary>
    [Theory, InlineData(Key.Right), InlineData(Key.Tab)]
    public void Where_only_a_price_and_the_way_out_are_left_keys_lead_to_the_price(Key key)
    {
        Ui.Goes = static _ => true;
        var window = Make<Panel>(root, Anchor.Full, width: 0, height: 0).Object;
        Button(window, "out", 0, 0).leaves = true;
        var gift = Button(window, "gift", 0, 900);
        // Once the gift is taken, only the way out and the button with a price are left.
        gift.Clicked += () => gift.Object.SetActive(false);
        Button(window, "dear", 500, 900).price = "30";
        // Down and Enter take the gift; then one more key is needed to mark "dear" before Enter
        // pays. "out" lies at the top left and is not pressed.
        foreach (var pressed in (Key[])[Key.Down, Key.Enter, key, Key.Enter])
        {
            Input.Push(new(InputKind.KeyDown, Key: pressed));
            Host.Run(.1f);
            Input.Push(new(InputKind.KeyUp, Key: pressed));
            Host.Run(1);
        }
        Assert.Equal(["gift", "dear"], heard);
    }

    /// <summary>Enter and arrows mean what they meant before he went there; Tab leads to the door again, or to its neighbour where it has gone meanwhile.</summary>
    [Theory, InlineData(false), InlineData(true)]
    public void Who_comes_back_from_a_window_by_keys_rides_on(bool goes)
    {
        SceneObject? window = null;
        // In a window all keys lead the mark. At home Tab does, and Down only while a mark is
        // already being led.
        Ui.Goes = key => window.Exists() || key == Key.Tab || Ui.IsLed && key is Key.Down;
        Ui.Back = () => window?.Destroy();
        var home = Make<Panel>(root, Anchor.Full, width: 0, height: 0).Object;
        Button(home, "first", 0, 0);
        var (door, below) = (Button(home, "door", 0, 200), Button(home, "below", 0, 400));
        door.Clicked += () =>
        {
            window = Make<Panel>(root, Anchor.Full, width: 0, height: 0).Object;
            Button(window, "thanks", 300, 0).main = true;
            // In one case the door vanishes while its window is open, so there is nothing to come
            // back to.
            door.Object.SetActive(!goes);
        };
        var main = Button(home, "main", 600, 0);
        (main.main, main.key) = (true, Key.Enter);
        // Tab is repeated because the order in which it visits the buttons is not what is tested
        // here.
        Press(Key.Tab);
        while (Ui.Marked != door) Press(Key.Tab);
        // Enter opens the door, Enter again presses "thanks", and Escape closes the window through
        // Ui.Back.
        Press(Key.Enter, Key.Enter, Key.Escape);
        Assert.Equal(("door thanks", null), (string.Join(' ', heard), Ui.Marked));
        // No mark is left, so Enter reaches the main button by its own key.
        Press(Key.Enter);
        Assert.Equal("main", heard[^1]);

        // Enter presses what has the mark, and the button on which it stands once that has gone
        Press(Key.Tab, Key.Enter);
        // Tab returns to the door, or to "below" where the door has gone.
        Assert.Equal(goes ? "below" : "door", heard[^1]);
        Press(Key.Escape, Key.Enter);
        Assert.Equal("main", heard[^1]);
        main.Object.SetActive(false);
        // Escape has let the mark go, so Down belongs to the game again and marks nothing.
        Press(Key.Escape, Key.Down);
        Assert.Null(Ui.Marked);

        // somebody points elsewhere meanwhile: Escape still gives them back first, and only then does what it does
        Press(Key.Tab, Key.Down);
        Ui.BeginAt(below);
        Ui.Back = () => heard.Add("back");
        heard.Clear();
        Press(Key.Escape);
        // The first Escape only takes the mark away; Ui.Back is called by the second.
        Assert.Equal((0, false), (heard.Count, Ui.IsLed));
        Press(Key.Escape);
        Assert.Equal(["back"], heard);
    }

    [Fact]
    public void Who_comes_back_from_a_visit_by_keys_is_at_the_main_button_of_the_page()
    {
        Ui.Goes = static _ => true;
        var page = Make<Panel>(root, Anchor.Full, width: 0, height: 0).Object;
        Button(page, "start", 300, 0).main = true;
        Button(page, "door", 0, 0).Clicked += () =>
        {
            var visit = Make<Panel>(root, Anchor.Full, width: 0, height: 0).Object;
            Button(visit, "thanks", 0, 0).Clicked += visit.Destroy;
        };
        // Left marks the main button and Left again goes to the door, which Enter opens. The next
        // Enter closes the visit, and the last must find the mark on "start" and not on the door.
        Press(Key.Left, Key.Left, Key.Enter, Key.Enter, Key.Enter);
        Assert.Equal(["door", "thanks", "start"], heard);
    }

    /// <summary>A gift that comes as he presses Tab has not been read yet.</summary>
    [Theory, InlineData(.2f, false), InlineData(1, true)]
    public void Tab_leads_where_it_was_said_to_lead(float after, bool isRead)
    {
        Ui.Goes = static key => key == Key.Tab;
        var door = Button(root, "door", 0, 0);
        Button(root, "battle", 600, 0).main = true;
        // Following is the button to which Tab is said to lead; the main one is passed over, as
        // Enter presses it anyway.
        Assert.Same(door, Ui.Following);
        Host.Run(1);
        var gift = Button(root, "gift", 0, 400);
        gift.GivesAtOnce = true;
        // The gift is announced at once, but Tab follows only after a while: .2 seconds later it
        // still goes to the door.
        Assert.Same(gift, Ui.Following);
        Host.Run(after);
        Press(Key.Tab);
        Assert.Same(isRead ? gift : door, Ui.Marked);
    }

    /// <summary>
    /// Holds each key for .1 second and waits for .5 after it, so what one key sets off is over
    /// before the next. Some tests have a Press of their own with another rhythm.
    /// </summary>
    void Press(params ReadOnlySpan<Key> keys)
    {
        foreach (var key in keys)
        {
            Input.Push(new(InputKind.KeyDown, Key: key));
            Host.Run(.1f);
            Input.Push(new(InputKind.KeyUp, Key: key));
            Host.Run(.5f);
        }
    }

    /// <summary>Three choices side by side, below them a switch at the end of its row, and below that a broad button; then a list, of which the last one is chosen.</summary>
    [Fact]
    public void The_next_row_comes_first_and_of_a_list_what_is_chosen()
    {
        var middle = Button(root, "middle", 100, 0, 90);
        var toggle = Make<Toggle>(root, Anchor.TopLeft, 210, 130, 100);
        Button(root, "broad", 0, 260, 310);
        // "broad" lies straight below "middle", but the toggle's row begins at 130 and that of
        // "broad" at 260, so the nearer row wins although the toggle stands to the side.
        Assert.Same(toggle, KeySteps.From(middle, new(0, 1)));
        var list = Make<ListView>(root, Anchor.TopLeft, 500, 0, 300, 300);
        list.Load(3, new RowKind(100, parent => { var row = new SceneObject("row", parent); row.Add<Button>().chooses = true; return row; }), (row, index) => (row.Get<Button>()!.IsChosen, row.Get<Button>()!.Clicked) = (index == 2, () => heard.Add("chosen")));
        Host.Run(.1f);
        // Only the last of the three rows is chosen, and the arrow enters the list there,
        // whichever row lies beside the toggle.
        Assert.True(KeySteps.From(toggle, new(1, 0)) is Button { IsChosen: true });
    }

    [Fact]
    public void Above_a_button_is_not_what_lies_beside_it_and_hardly_higher()
    {
        var (low, above) = (Button(root, "low", 40, 930, 100), Button(root, "above", 340, 130, 100));
        Button(root, "beside", 500, 710, 500, 180);
        // "beside" ends only 40 above "low", yet it begins 360 to the right of it, and "above"
        // only 200.
        Assert.Same(above, KeySteps.From(low, new(0, -1)));
    }

    /// <summary>Once, and by what was there; a window that has only just come sells nothing to them.</summary>
    [Fact]
    public void Keys_that_are_pressed_while_something_moves_count_afterwards()
    {
        Ui.Goes = static _ => true;
        Button(root, "take", 0, 0).key = Key.D1;
        Button(root, "buy", 300, 0).key = Key.D2;
        root.GetAll<Button>()[1].price = "5";
        void Moving(bool clears, params Key[] keys)
        {
            // A key that presses nothing tells the interface that keys are in use before the
            // movement begins.
            Input.Push(new(InputKind.KeyDown, Key: Key.Shift));
            Host.Step();
            heard.Clear();
            // Input is blocked for 20 frames, and leaving the using gives it back. The keys below
            // take two steps each, so they fall into that time.
            async Task Move() { using (Ui.Block(clears)) await Wait.Frames(20); }
            Move().Forget();
            foreach (var key in keys)
            {
                Input.Push(new(InputKind.KeyDown, Key: key));
                Host.Step();
                Input.Push(new(InputKind.KeyUp, Key: key));
                Host.Step();
            }
            Host.Run(1);
        }
        // Of two keys pressed meanwhile only the first counts, and only once.
        Moving(clears: false, Key.D1, Key.D2);
        Assert.Equal(["take"], heard);
        Moving(clears: true, Key.D2);
        Assert.Equal(["buy"], heard);
        Host.Run(1);
        // An arrow before it does not use up the press: D1 still counts.
        Moving(clears: false, Key.Right, Key.D1);
        Assert.Equal(["take"], heard);
    }

    /// <summary>It was meant for what he saw before. Where an answer costs something, none is marked until he has pressed a key.</summary>
    [Theory]
    [InlineData("", 0, 1)]
    [InlineData("5", 0, 1)]
    [InlineData("5", 1, 1)]
    [InlineData("", 1, 0)]
    public void What_comes_by_itself_does_not_take_the_key_of_that_moment(string price, float later, int lost)
    {
        Ui.Goes = static _ => true;
        Input.Push(new(InputKind.KeyDown, Key: Key.Shift));
        Host.Run(2);
        // Appears after keys were already in use, so a press right now was meant for something
        // else.
        Button(root, "answer", 0, 0);
        root.GetAll<Button>()[0].price = price;
        Host.Run(.1f + later);
        // Before each press nothing may have been heard, so exactly the press after the lost ones
        // answers. With a price even a late first press is lost, as it only sets the mark.
        for (var press = 0; press <= lost; press++)
        {
            Assert.Empty(heard);
            Input.Push(new(InputKind.KeyDown, Key: Key.Space));
            Host.Step();
            Input.Push(new(InputKind.KeyUp, Key: Key.Space));
            Host.Run(.5f);
        }
        Assert.Equal(["answer"], heard);
    }

    [Fact]
    public void What_is_dragged_can_be_dropped()
    {
        var item = Make<Image>(root, Anchor.TopLeft);
        var slot = Make<Image>(root, Anchor.TopLeft, 500);
        // The item follows the finger by 250 twice and so lies over the slot at the end; the drop
        // must go to the slot and not to the item itself.
        item.Touch.Drag = e => { item.x += e.Delta.X; item.y += e.Delta.Y; };
        slot.Touch.Drop = e => heard.Add("dropped " + (e.Pressed == item));
        Touch(InputKind.PointerDown, 50, 50);
        Touch(InputKind.PointerMove, 300, 50);
        Touch(InputKind.PointerMove, 550, 50);
        Touch(InputKind.PointerUp, 550, 50);
        Assert.Equal(["dropped True"], heard);
        Assert.Equal(500, item.x);
    }

    [Fact]
    public void Input_is_free_again_after_a_failure()
    {
        Button(root, "button", 0, 0);
        // The exception leaves through the using, which lifts the block on its way out.
        async Task Fail() { using (Ui.Block()) { await Wait.Frames(20); throw new InvalidOperationException("on purpose"); } }
        Fail().Forget();
        Ui.Back = () => heard.Add("back");
        // Two steps and .3 seconds are about as long as the 20 frames of the block, so nothing has
        // been heard yet.
        Tap(50, 50);
        Assert.Empty(heard);
        // what was pressed meanwhile counts now, once
        Host.Run(.5f);
        Assert.Equal(["button"], heard);
        Tap(50, 50);
        Input.Push(new(InputKind.KeyDown, Key: Key.Escape));
        Host.Step();
        // A second tap works as usual, and Escape reaches Ui.Back, so both pointer and keys are
        // free.
        Assert.Equal(["button", "button", "back"], heard);

        // a finger that was down when input was switched off is let go, in the world too
        heard.Clear();
        WorldPointer.Released = _ => heard.Add("let go");
        Touch(InputKind.PointerDown, 900, 900);
        // The release is told within the call of Ui.Block, before any step.
        using (Ui.Block()) Assert.Equal(["let go"], heard);
    }

    // ---- lists and fields

    [Fact]
    public void A_long_list_makes_only_the_rows_in_view()
    {
        var list = Make<ListView>(root, Anchor.Top, width: 1000, height: 1000);
        var made = 0;
        var kind = new RowKind(90, parent => { made++; var row = new SceneObject("row", parent); row.Add<Button>(); return row; });
        void Fill(SceneObject row, int index)
        {
            var button = row.Get<Button>()!;
            button.text = "Row " + index;
            // The list is filled again while the click of one of its rows is still running; the
            // second tap shows that the row survives this.
            button.Clicked = () => { heard.Add(button.text); list.Reload(); };
        }
        list.Load(10_000, kind, Fill);
        // Rows of 90 with gaps of 10 need ten to fill the 1000.
        Assert.Equal(10, made);
        list.ShowRow(5000);
        Host.Step();
        Assert.Contains(5000, list.Rows.Select(r => r.Index));
        // Jumping to the middle reuses the rows at hand and makes at most two more.
        Assert.InRange(made, 10, 12);
        // 10,000 rows take 100 each, less the gap after the last, and the 1000 in view need no
        // scrolling.
        Assert.Equal(10_000 * 100 - 10 - 1000, list.Range.Y, 1f);

        var at = list.Rows.Single(r => r.Index == 5000).Row.Get<Button>()!.OnWindow.Centre;
        Tap(at.X, at.Y);
        Tap(at.X, at.Y);
        Assert.Equal(["Row 5000", "Row 5000"], heard);
        list.Reload(3);
        Host.Step();
        Assert.Equal([0, 1, 2], list.Rows.Select(r => r.Index).Order());
        // Three rows fit into the view, so the list has to return to its beginning.
        Assert.Equal(0, list.Way.Y);
    }

    [Fact]
    public void A_dropdown_opens_where_there_is_room_and_closes_with_the_choice()
    {
        var choice = Make<Dropdown>(root, Anchor.BottomLeft, width: 300, height: 100);
        choice.Options = [new("English"), new("Deutsch"), new("Suomi")];
        choice.Changed = i => heard.Add(choice.text);
        Tap(100, 1870);
        // The control begins at 1820 and its options open upwards, 14 above it and 94 high each,
        // so this is the middle of the last one.
        Tap(100, 1820 - 14 - 94 / 2);
        // The choice has closed the options, so the same place does nothing now.
        Tap(100, 1820 - 14 - 94 / 2);
        Assert.Equal(["Suomi"], heard);
        Tap(100, 1870);
        Tap(900, 100);
        // A tap elsewhere closes them as well; only the dropdown itself is left under the root.
        Assert.Single(root.Children);
    }

    [Fact]
    public void A_text_field_takes_the_keys_while_it_is_written_in()
    {
        var field = Make<InputField>(root, Anchor.TopLeft, width: 500);
        var next = Make<InputField>(root, Anchor.TopLeft, y: 200, width: 500);
        (field.limit, next.content) = (8, InputContent.Number);
        Input.Happened += World;
        Tap(50, 50);
        void Write(string text) { foreach (var c in text) Input.Push(new(InputKind.Text, Char: c)); Host.Step(); }
        void Press(params Key[] keys)
        {
            foreach (var key in keys) Input.Push(new(InputKind.KeyDown, Key: key));
            // Releases in reverse order, so Control is still down while the letter goes up.
            foreach (var key in keys.Reverse()) Input.Push(new(InputKind.KeyUp, Key: key));
            Host.Step();
        }
        Write("Wickwarden");
        // The limit of 8 cuts off what is typed beyond it.
        Assert.Equal("Wickward", field.text);
        Press(Key.Backspace);
        Press(Key.Control, Key.A);
        Press(Key.Control, Key.X);
        Write("a ");
        Press(Key.Control, Key.V);
        // Backspace left the 7 letters "Wickwar", which were cut. After "a " there is room for
        // only 6 of them.
        Assert.Equal("a Wickwa", field.text);
        Press(Key.Tab);
        Write("7x7");
        // A field for numbers drops the x.
        Assert.Equal("77", next.text);
        Assert.Empty(heard);
        Press(Key.Escape);
        Press(Key.Left);
        // Not even the Escape that leaves the field reaches the world; the first key after it
        // does.
        Assert.Equal(["Left"], heard);
        Input.Happened -= World;

        void World(InputEvent e) { if (e.Kind == InputKind.KeyDown) heard.Add(e.Key.ToString()); }
    }

    [Fact]
    public void A_steady_frame_allocates_nothing()
    {
        var view = Make<ScrollView>(root, Anchor.Top, height: 1000, width: 1000);
        var column = Make<Column>(view.Object, Anchor.WideTop, width: 0);
        column.fit = Fit.Height;
        for (var i = 0; i < 20; i++) Button(column.Object, "row", 0, 0, 500, 200).text = "Row " + i;
        Make<Slider>(root, Anchor.Bottom, width: 400, height: 44);
        Make<Toggle>(root, Anchor.Bottom, y: -200, width: 132, height: 64);
        // One list is filled again in each of the 100 frames, so that drawing need not allocate a
        // new one.
        var list = new DrawList();
        Assert.InRange(Allocation.Of(() => { for (var i = 0; i < 100; i++) { Host.Step(); Screen.Draw(list); } }, 100), 0, 100);
    }
}
