/*
 * Shows one night of a stage as a list of enemies to edit, or in its place all kinds from which
 * one can be added. Stage and night live in MapEditorService, so the view asks for them each time.
 * Edits go through Change, which writes only into nights that belong to the map and then commits;
 * a commit that finds something new raises OnMapChange, which leads back to UpdateView.
 * NightEnemyView fills one row and is handed Change, so its fields obey the same rule.
 */
using System.Globalization;

namespace Lanternhold;

/// <summary>Who comes in which night, on which road. Only a stage has nights of its own; any other map borrows some for its play test.</summary>
public sealed class MapNightsView : Component
{
    const float entryHeight = 184, moreHeight = 96, kindHeight = 150, entryWidth = 430, kindWidth = 140;

    static readonly RowKind entries = Kind(entryHeight, "night_enemy"), more = Kind(moreHeight, "map_file"), kinds = Kind(kindHeight, "unit_editor_view");

    static RowKind Kind(float height, string template) => new(height, parent => Assets.Load<Template>("Prefabs/" + template)!.Create(parent));

    [Field(Required = true)] public Stepper stage = null!, night = null!, silver = null!, silverStart = null!;
    [Field(Required = true)] public Button addNight = null!, removeNight = null!;
    [Field(Required = true)] public ListView list = null!;

    bool isChoosing;

    /// <summary>How many enemies the list has; -1 while it has all kinds, -2 before there is one.</summary>
    int loaded = -2;

    static WorldMapConfig Nights => MapEditorService.Nights;
    static int At => MapEditorService.Night;
    /// <summary>
    /// There has to be one night at least, which is why the only one left can't be removed.
    /// </summary>
    static SpawnDataConfig Night => Nights.dataRounds[At];

    public override void OnCreate()
    {
        stage.SetData(static () => $"{WorldMapService.GetFullLocalizeWithoutDiff(MapEditorService.Stage)} {WorldMapService.DifficultyName(WorldMapService.GetDifficulty(MapEditorService.Stage))}", by =>
        {
            List<int> own = [.. MapEditorService.mapEditor.nights.Select(static stage => stage.stageId)];
            // The map's own stages come first, then the easy ones to borrow from. Nothing in the
            // map changes by this, so no event comes and the view is updated by hand.
            MapEditorService.Stage = MapLandView.Next([.. own, .. WorldMapService.GetStageIdList(Difficulty.Easy, isCheckLimit: false).Except(own)], MapEditorService.Stage, by);
            UpdateView();
        });
        // No ring: the service clamps the number, so one back from the first night stays there.
        night.SetData(static () => $"Night {At + 1}/{Nights.dataRounds.Length}", by => Show(At + by));
        silver.SetData(static () => $"Silver {Night.silverDropMax:0.#}", static by => Change(() => Night.silverDropMax = Math.Max(0, Night.silverDropMax + by)));
        silverStart.SetData(static () => $"At first {Nights.silverStart:0.#}", static by => Change(() => Nights.silverStart = Math.Max(0, Nights.silverStart + by)));
        addNight.Clicked = static () => Change(() =>
        {
            // The copy goes right behind the night shown: with 1 shown of 0, 1 and 2, it becomes
            // 2, and the old 2 becomes 3. It is a clone, so that the two can be edited apart.
            SetNights([.. Nights.dataRounds[..(At + 1)], Json.Clone(Night), .. Nights.dataRounds[(At + 1)..]]);
            MapEditorService.Night++;
        });
        // When the last in line goes, the clamped number falls on the one before it.
        removeNight.Clicked = static () => { if (Nights.dataRounds.Length > 1) Change(() => SetNights([.. Nights.dataRounds.Where(one => one != Night)])); };
        // The service is static and outlives the view, so OnDestroy has to take this off again.
        MapEditorService.OnMapChange += UpdateView;
    }

    public override void OnDestroy() => MapEditorService.OnMapChange -= UpdateView;
    /// <summary>
    /// UpdateView does nothing while the view is inactive, so what changed meanwhile is caught up
    /// with here.
    /// </summary>
    public override void OnEnable() => UpdateView();

    void Show(int night)
    {
        (MapEditorService.Night, isChoosing) = (night, false);
        UpdateView();
    }

    static void SetNights(SpawnDataConfig[] nights)
    {
        // Numbers follow the order from 0, as MapFaults asks.
        for (var i = 0; i < nights.Length; i++) nights[i].waveNumber = i;
        Nights.dataRounds = nights;
    }

    /// <summary>One step, if these nights belong to the map.</summary>
    static void Change(Action change)
    {
        if (MapEditorService.OwnNights == null) UILoader.ShowNotification(MapEditorService.mapEditor.nights.Length > 0
            ? "These nights are another stage's" : "Only a stage has nights of its own: save the map under a number such as 106006");
        else change();
        // Also runs when nothing was written: if the text is the same, Commit makes no step and
        // raises no event.
        MapEditorService.Commit();
    }

    void UpdateView()
    {
        if (!IsActive) return;
        var rows = isChoosing ? -1 : Night.enemies.Length;
        // rows stay where they are while somebody types in one
        if (rows == loaded)
        {
            foreach (var (row, _) in list.Rows.ToList()) list.Refresh(row);
            return;
        }
        loaded = rows;
        list.columnWidth = isChoosing ? kindWidth : entryWidth;
        if (isChoosing) list.Load(Kinds.Count, kinds, (row, i) =>
        {
            var (view, kind) = (row.Get<UnitEditorView>()!, Kinds[i]);
            (view.buildingImg.picture, view.nameTxt.text, view.Clicked) = (NightEnemyView.PictureOf(kind), NightEnemyView.NameOf(kind), () => Add(kind));
        });
        else list.Load(Night.enemies.Length + 1, i => i < Night.enemies.Length ? entries : more, (row, i) =>
        {
            // Asked for here and not kept from the loading: an undo builds the map anew from its
            // text, and with as many enemies as before the list is only refreshed, so a kept night
            // would no longer belong to the map.
            var night = Night;
            // There is one row more than enemies: with 3 of them, row 3 is the button, and an
            // empty night has only that.
            if (i == night.enemies.Length)
            {
                (row.Get<Button>()!.text, row.Get<Button>()!.Clicked) = ("Somebody more", () => { isChoosing = true; UpdateView(); });
                return;
            }
            var entry = night.enemies[i];
            row.Get<NightEnemyView>()!.SetData(entry, Change, () => night.enemies = [.. night.enemies.Where(one => one != entry)]);
        });
    }

    /// <summary>All who fight for the Gloam.</summary>
    public static List<int> Kinds => field ??= [.. Assets.Below("GamePlay/Unit")
        .Select(static path => int.TryParse(path[(path.LastIndexOf('_') + 1)..], out var id) ? id : 0).Where(static id => id.IsEnemy() || U.IsBoss(id)).OrderBy(U.IsBoss)];

    /// <summary>He comes as the last one does.</summary>
    void Add(int kind)
    {
        // Set before Change, whose commit already updates the view.
        isChoosing = false;
        Change(() =>
        {
            // Level, number, road and gap are those of the last entry, and the start is one later:
            // after 4 comes 5. In an empty night a single one comes on road 1.
            var like = Night.enemies.LastOrDefault()?.Copy() ?? new() { enemyLevel = Nights.Level, spawnNumber = 1, spawnLocation = 1, spawnDelay = 2 };
            (like.enemyId, like.isElite, like.indicatorTime) = (kind, false, like.indicatorTime + 1);
            // Otherwise a boss added after a group of 8 would come eight times.
            if (U.IsBoss(kind)) like.spawnNumber = 1;
            Night.enemies = [.. Night.enemies, like];
        });
        // When the nights are another stage's, Change writes nothing and may raise no event, but
        // the list of kinds has to close all the same.
        UpdateView();
    }
}

/// <summary>Enemies of one kind in a night: how many, from where, how strong, and when.</summary>
public sealed class NightEnemyView : Panel
{
    [Field(Required = true)] public Image portrait = null!;
    [Field(Required = true)] public Text title = null!;
    [Field(Required = true)] public InputField number = null!, road = null!, level = null!, gap = null!, start = null!;
    [Field(Required = true)] public Button elite = null!, remove = null!;

    public static string PictureOf(int enemy) => $"Graphics/IconEnemy/unit_{enemy}";
    public static string NameOf(int enemy) => Texts.Get("unit", $"unit_{enemy}");

    /// <param name="change">Does something as one step.</param>
    public void SetData(EnemyData entry, Action<Action> change, Action leave)
    {
        (portrait.picture, title.text) = (PictureOf(entry.enemyId), NameOf(entry.enemyId));
        // The fraction is cut off, and at least one comes: 2.9 gives 2, and 0 gives 1.
        Fill(number, () => entry.spawnNumber, value => entry.spawnNumber = Math.Max(1, (int)value));
        // Not held to the roads there are: MapFaults tells of a number that has none.
        Fill(road, () => entry.spawnLocation, value => entry.spawnLocation = (int)value);
        Fill(level, () => entry.enemyLevel, value => entry.enemyLevel = Math.Max(1, (int)value));
        Fill(gap, () => entry.spawnDelay, value => entry.spawnDelay = value);
        Fill(start, () => entry.indicatorTime, value => entry.indicatorTime = value);
        elite.opacity = entry.isElite ? 1 : .4f;
        elite.Clicked = () => change(() => entry.isElite = !entry.isElite);
        remove.Clicked = () => change(leave);

        void Fill(InputField field, Func<float> read, Action<float> write)
        {
            // Runs after each input, too, so that the field has what counts: a 0 typed as the
            // number of enemies turns to 1, and words give way to the old value.
            void Show() => field.text = read().ToString("0.##", CultureInfo.InvariantCulture);
            Show();
            field.Ended = typed =>
            {
                // Only a decimal point is allowed, so a sign, an exponent or a space makes the
                // parse fail, and no value is below 0. The same value again makes no step.
                if (float.TryParse(typed, NumberStyles.AllowDecimalPoint, CultureInfo.InvariantCulture, out var value) && float.IsFinite(value) && value != read()) change(() => write(value));
                Show();
            };
        }
    }
}
