namespace Lanternhold;

/// <summary>Windows that lie on each other, on a canvas of the current scene.</summary>
sealed class WindowLayer(string name, int order)
{
    SceneObject? canvas;
    int moving;

    /// <summary>The canvas; a new one in each scene.</summary>
    public SceneObject Object
    {
        get
        {
            if (canvas.Exists()) return canvas;
            moving = 0;
            canvas = new SceneObject(name);
            canvas.Add<Canvas>().order = order;
            return canvas;
        }
    }

    /// <summary>Its scene is there.</summary>
    public bool IsShown => canvas is { ActiveInHierarchy: true };

    /// <summary>A window comes or goes.</summary>
    public bool Moves => canvas.Exists() && moving > 0;

    IEnumerable<Window> Open() =>
        canvas.Exists() ? canvas.Children.Reverse().Select(static child => child.Get<Window>()).OfType<Window>().Where(static window => !window.Leaves) : [];

    public Window? Top => Front(0);
    public Window? Below => Front(1);

    /// <summary>Signs and lessons ask in each frame, so an answer leaves nothing to the collector.</summary>
    Window? Front(int others)
    {
        if (!canvas.Exists()) return null;
        for (var i = canvas.Children.Count - 1; i >= 0; i--)
            if (canvas.Children[i].Get<Window>() is { Leaves: false } window && others-- == 0) return window;
        return null;
    }

    /// <summary>The foremost window of that key, or with these letters in it.</summary>
    public Window? Find(string key, bool part = false) => Open().FirstOrDefault(window => part ? window.Object.Name.Contains(key) : window.Object.Name == key);

    /// <summary>The open window that is what was asked for, and has turned to it.</summary>
    public Window? Turned(string key) => Open().FirstOrDefault(window => window.TurnTo(key));

    /// <summary>Waits until all have arrived. What waits for it ends with the scene: it must not open in the next one.</summary>
    public Task IsStill() => Moves ? Wait.Until(() => !Moves, SceneLoadAsync.WhileScene) : Task.CompletedTask;

    public async Task Open(string key, object? property, bool animated)
    {
        // several may wait, and only one of them is next
        while (Moves) await IsStill();
        var template = Assets.Load<Template>("Screen/" + key) ?? throw new InvalidOperationException($"There is no template \"Screen/{key}\"");
        var made = template.Create(Object, active: false);
        made.Name = key;
        try
        {
            var window = made.Get<Window>() ?? throw new InvalidOperationException($"\"Screen/{key}\" is no window");
            window.TakeProperty(property);
            made.SetActive(true);
            window.ShowProperty();
            window.Shade(overOther: Below != null);
            await Move(async () =>
            {
                await Painted(window);
                if (animated) await window.Appear();
            }, Blocks(window) ? Ui.Block() : null);
        }
        // half a window would only keep the player from the game
        catch when (made.Exists()) { made.Destroy(); throw; }
    }

    /// <summary>Waits a moment for pictures that were never shown before, so that the window does not appear in pieces.</summary>
    static async Task Painted(Window window)
    {
        const float patience = .3f;
        var painted = Ui.Prepare(window);
        if (painted.IsCompleted) return;
        var opacity = window.opacity;
        window.opacity = 0;
        await Task.WhenAny(painted, Wait.Seconds(patience, Clock.Unscaled, window.WhileAlive));
        window.opacity = opacity;
    }

    public async Task Close(Window? window, bool animated)
    {
        if (window == null) return;
        if (animated) await Move(Vanish, Blocks(window) ? Ui.Block(clears: true) : null);
        else window.Object.Destroy();

        async Task Vanish()
        {
            try { await window.Vanish(); }
            finally { window.Object.Destroy(); }
        }
    }

    /// <param name="keep">So many of the foremost stay.</param>
    public void Clear(int keep = 0)
    {
        foreach (var window in Open().Skip(keep).ToList()) window.Object.Destroy();
    }

    /// <param name="keep">So many of the foremost stay.</param>
    public void ClearAbove(Window below, int keep = 0)
    {
        foreach (var window in Open().TakeWhile(one => one != below).Skip(keep).ToList()) window.Object.Destroy();
    }

    /// <summary>Beside a sheet that covers nothing the player goes on: it may leave because he holds on to something else, or come just as he calls the night.</summary>
    static bool Blocks(Window window) => window.veil is not { blocks: false };

    /// <param name="block">The player can do nothing meanwhile.</param>
    async Task Move(Func<Task> way, IDisposable? block)
    {
        var scene = canvas;
        moving++;
        using var still = block;
        try { await way(); }
        // its scene ended, and the window with it
        catch (OperationCanceledException) { }
        finally { if (scene == canvas) moving--; }
    }
}
