using System.Diagnostics;
using System.Runtime.InteropServices;
using Microsoft.Xna.Framework;
using Microsoft.Xna.Framework.Graphics;

namespace Lanternhold.Desktop;

/// <summary>The window: runs the game's steps at their own pace, and shows the newest state whenever the display is ready.</summary>
sealed class GameWindow : Microsoft.Xna.Framework.Game
{
    /// <summary>Between two frames; of a series of pictures hardly any frame is seen.</summary>
    const int MostSteps = 4, SeriesSteps = 20;

    /// <summary>How long a frame may be held back because drawings in it are not painted yet: while the splash shows, and later.</summary>
    static readonly TimeSpan longestStart = TimeSpan.FromSeconds(15), longestHold = TimeSpan.FromSeconds(.25), splashAgain = TimeSpan.FromSeconds(.05);

    readonly Options options;
    readonly GraphicsDeviceManager graphics;
    readonly WindowPlace place;
    readonly DrawList list = new();
    /// <summary>Steps of the game between two frames, on average over so many: 1 on most displays. Below 25 frames a second the machine is slow.</summary>
    double stepsAFrame = 1;
    const int slowAfter = 100;

    readonly Stopwatch clock = Stopwatch.StartNew();
    readonly Figures? figures;

    /// <summary>The end of the session and Ctrl+C close the window like its own button, so that all is saved.</summary>
    readonly PosixSignalRegistration[] signals;
    Painter? painter;
    Splash? splash;
    Gallery? gallery;
    Letters? letters;
    Renderer? renderer;
    SoundOutput? sound;
    TimeSpan before, heldSince, splashedAt;
    double due;
    bool splashed, started, shown, held, minimized;
    volatile bool closed;
    int clicks, saved;

    public GameWindow(Options options)
    {
        (this.options, figures) = (options, options.Figures ? new() : null);
        Sdl.LetDriverWorkAside();
        graphics = new(this) { GraphicsProfile = GraphicsProfile.HiDef, PreferredDepthStencilFormat = DepthFormat.None, HardwareModeSwitch = false, SynchronizeWithVerticalRetrace = options.Shot == null };
        place = new(this, graphics, options.Size ?? (options.Shot != null ? (1080, 1920) : null));
        (IsFixedTimeStep, IsMouseVisible, InactiveSleepTime) = (false, true, TimeSpan.Zero);
        signals = [.. new[] { PosixSignal.SIGTERM, PosixSignal.SIGINT, PosixSignal.SIGHUP }.Select(s => PosixSignalRegistration.Create(s, Close))];
        Window.Title = "Lanternhold";
        Window.AllowUserResizing = true;
    }

    void Close(PosixSignalContext signal) => signal.Cancel = closed = true;

    protected override void LoadContent()
    {
        place.Restore();
        var cache = new PaintCache(Path.Combine(Home.Cache, "pictures"));
        painter = new(cache);
        gallery = new(GraphicsDevice, painter);
        letters = new();
        renderer = new(GraphicsDevice, gallery, letters);
        Engine.Screen.Painter = gallery.Prepare;
        if (options.Shot == null) sound = new();
        Task.Run(cache.Tidy);
        splash = new(painter);
        splash.SetIcon(Window.Handle);
        Controls.FullScreenAsked = place.ToggleFullScreen;
        (Engine.Screen.IsFull, Engine.Screen.ToggleFull) = (() => place.IsFullScreen, place.ToggleFullScreen);
        Controls.Listen();
        (Clipboard.Read, Clipboard.Write) = (Sdl.Copied, Sdl.Copy);
        Host.OpenFile = Sdl.Open;
        Activated += (_, _) => { if (started) Host.Focus(true); };
        // a picture is taken of what goes on, whoever has the keyboard
        Deactivated += (_, _) => { if (started && options.Shot == null) Host.Focus(false); };
    }

    protected override void Update(GameTime gameTime)
    {
        if (!splashed) return;
        Fit();
        if (!started)
        {
            started = true;
            Launch.Start(options.Scene, options.Game);
            before = clock.Elapsed;
        }
        Minimize(Sdl.IsMinimized(Window.Handle));
        var steps = StepsDue();
        for (var i = 0; i < steps && !Host.QuitAsked; i++)
        {
            Click();
            var begin = Moment.Now;
            Host.Step();
            figures?.Step(begin);
        }
        if (Host.QuitAsked || closed) Exit();
        if (steps > 0 || held) return;
        SuppressDraw();
        Thread.Sleep(1);
    }

    /// <summary>The drawing area follows the window; drawings follow a little later, when the size has settled.</summary>
    void Fit()
    {
        Engine.Screen.Resize(new(GraphicsDevice.Viewport.Width, GraphicsDevice.Viewport.Height));
        gallery!.Settle(Engine.Screen.Scale);
    }

    int StepsDue()
    {
        // For a picture time runs as fast as it can be drawn, and stands while drawings are missing.
        if (options.Shot != null) return held ? 0 : options.Frames.Gap > 1 ? SeriesSteps : MostSteps;
        var now = clock.Elapsed;
        due += (now - before).TotalSeconds / Engine.Time.Step * Engine.Time.Pace;
        before = now;
        // One step a frame on a display of 60 Hz, although its frames are never quite even.
        var steps = Math.Abs(due - 1) < .75 ? 1 : Math.Max(0, (int)Math.Round(due));
        due -= steps;
        if (steps > 0) stepsAFrame += (Math.Min(steps, MostSteps) - stepsAFrame) / slowAfter;
        Engine.Screen.IsSlow = stepsAFrame > (Engine.Screen.IsSlow ? 1.6 : 2.4);
        if (steps <= MostSteps) return steps;
        Engine.Time.Suspended((steps - MostSteps) * Engine.Time.Step);
        return MostSteps;
    }

    void Minimize(bool now)
    {
        if (now == minimized) return;
        minimized = now;
        Host.Pause(now);
    }

    void Click()
    {
        while (clicks < options.Clicks.Count && options.Clicks[clicks] is var (at, time) && Engine.Time.RealNow >= time)
        {
            clicks++;
            Input.Push(new(InputKind.PointerMove, at));
            Input.Push(new(InputKind.PointerDown, at));
            Input.Push(new(InputKind.PointerUp, at));
        }
    }

    /// <summary>Prepares the frame. False holds it back, and the window keeps showing the one before: nothing half-drawn is ever seen.</summary>
    protected override bool BeginDraw()
    {
        if (!started) return base.BeginDraw();
        var begin = Moment.Now;
        gallery!.Hang(milliseconds: held ? 12 : 3);
        Engine.Screen.Draw(list);
        renderer!.Build(list);
        var complete = gallery.Missing == 0 && renderer.Quads > 0;
        if (!complete && !held) heldSince = clock.Elapsed;
        held = !complete && clock.Elapsed - heldSince < (shown && options.Shot == null ? longestHold : longestStart);
        if (held)
        {
            Thread.Sleep(1);
            figures?.Held(begin);
            return SplashDue() && base.BeginDraw();
        }
        if (!shown)
        {
            shown = true;
            place.Settle();
            Task.Run(Libraries.Remember);
            if (options.Scene == null) Task.Run(static () => Assets.Practise(typeof(Launch).Assembly));
            figures?.Shown(gallery);
        }
        figures?.Built(begin, renderer);
        return base.BeginDraw();
    }

    /// <summary>The window gets its size only a moment after it was first drawn, so that the splash is drawn again until the game can be seen.</summary>
    bool SplashDue()
    {
        if (shown || clock.Elapsed - splashedAt < splashAgain) return false;
        splashedAt = clock.Elapsed;
        return true;
    }

    protected override void Draw(GameTime gameTime)
    {
        if (!shown)
        {
            GraphicsDevice.Clear(Splash.Veil);
            splash!.Draw(GraphicsDevice);
            splashed = true;
            return;
        }
        var begin = Moment.Now;
        renderer!.Draw();
        figures?.Drawn(GraphicsDevice, begin);
        if (options.Shot == null || Engine.Time.RealNow < options.After + saved * options.Frames.Gap) return;
        if (saved++ == 0) figures?.Weigh();
        Shot.Save(GraphicsDevice, options.Frames.Count == 1 ? options.Shot : Path.ChangeExtension(options.Shot, null) + $"-{saved:00}.png");
        if (saved == options.Frames.Count) Exit();
    }

    /// <summary>The game ends first, so that all is saved before the window is gone.</summary>
    protected override void OnExiting(object sender, ExitingEventArgs args)
    {
        if (started) Host.End();
        if (options.Shot == null) place.Save();
        figures?.Print();
        base.OnExiting(sender, args);
    }

    protected override void Dispose(bool disposing)
    {
        if (disposing)
        {
            Engine.Screen.Painter = null;
            foreach (var signal in signals) signal.Dispose();
            sound?.Dispose();
            painter?.Dispose();
            renderer?.Dispose();
            letters?.Dispose();
        }
        base.Dispose(disposing);
    }
}
