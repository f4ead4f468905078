/*
 * Plays boss fights step by step and checks what the player is shown meanwhile: the words in
 * BossWords, the marks in BossMark.Shown, arrows, chat bubbles, and faces at the edge. A test sets
 * up a night, places a boss, then loops over Host.Step, moving the hero by position or by the
 * joystick and resetting health so that the fight goes on. What comes and goes is counted or
 * latched inside the loop and asserted after it, since a look at the end alone would miss it.
 * Joystick.Stick, CheatService and BossTrick.IsStarInReach are static, so tests that hold the
 * stick or swap that delegate put them back. The later tests about raids on a house share
 * BesideHouse, which leaves one house and a cleared field.
 */
namespace Lanternhold.Tests;

/// <summary>What is said and shown beside a boss: words, arrows, and faces at the edge.</summary>
public sealed class BossWordsTests : AnyBoss
{
    /// <summary>
    /// The number of open bubbles goes 1, 0, 1: the first boss talks, then his farewell stands in
    /// BossWords while a second boss is already there, and that one gets his bubble when the
    /// farewell is over.
    /// </summary>
    [Fact]
    public void Nobody_speaks_over_the_good_night_of_a_boss()
    {
        // A dialog may stay in the scene while scaled to nothing, so those with a zero scale are
        // not counted as open.
        static int Bubbles() => Scenes.FindAll<ChattingDialog>().Count(static bubble => bubble.Object.LocalScale != default);
        using var battle = Night();
        CheatService.isCheatBossGuild = true;
        var near = BattleManager.mainHero!.UnitTransform.Position + new Vector2(0, 3);
        var boss = battle.Enemy(100007, near);
        battle.Run(.2f);
        Assert.Equal(1, Bubbles());
        // A loss as large as a float can hold ends the fight whatever health the boss has left.
        boss.HealthChange(float.MinValue);
        // nor does he while he asks for something
        battle.Enemy(100002, near).Unit.Get<BossTrick>()!.Enabled = false;
        // This wait has to be short: the farewell must still be on screen when it is compared
        // below.
        battle.Run(.5f);
        Assert.Equal(0, Bubbles());
        Assert.Contains(Texts.Get("chatting", "bye_100007"), BossWords.Now);
        battle.Run(4);
        Assert.Equal(1, Bubbles());
    }

    /// <summary>
    /// The distances put the hero close to the boss, a little off, and far away; the order has to
    /// stand in BossWords for all three, and no other loose text may spell it out.
    /// </summary>
    [Theory, InlineData(1.2f), InlineData(4), InlineData(9)]
    public void What_breaks_a_shield_is_written_beside_the_hero_alone(float away)
    {
        using var battle = Night();
        var (hero, boss) = (BattleManager.mainHero!, Boss(battle, 100009, new(0, 16)));
        boss.Stay();
        battle.Run(.1f);
        boss.Unit.Get<BossActs>()!.Skip(2);
        boss.HealthChange(-boss.MaxHealth / 2);
        // The step after each pass adds to asked while the trick plays, so the text is read after
        // 20 playing steps and not on the first one. Should the trick never start, the loop gives
        // up after 1800 steps and the comparison below decides.
        for (var (step, asked, trick) = (0, 0, boss.Unit.Get<BossTrick>()!); asked < 20 && step < 60 * 30; step++, asked += trick.IsPlaying ? 1 : 0)
        {
            // He is set down anew before each step, so the distance under test holds even if
            // something moves him or the boss.
            hero.UnitTransform.Position = boss.UnitTransform.Position - new Vector2(0, away);
            Host.Step();
        }
        Assert.Equal(BossTrick.Answer(100009), Scenes.Find<BossWords>()!.text);
        // Figures without letters are allowed beside the hero, and so is text inside a chat
        // bubble; any other view with a letter in it fails.
        Assert.DoesNotContain(Scenes.FindAll<WordsView>(), static words => words.text.Any(char.IsLetter) && words.Object.GetAbove<ChattingDialog>() == null);
    }

    /// <summary>He rides as he is asked, with houses around him.</summary>
    [Theory, InlineData(100001, 105005), InlineData(100004, 106005)]
    public void What_a_last_act_asks_for_is_read_with_its_marks_and_on_none_of_them(int id, int stage)
    {
        // The size is set before the battle starts, because the overlaps below are measured in
        // window pixels and depend on it.
        Screen.Resize(new(1280, 720));
        using var battle = Battle.Start(stage, seed: 2, land: true);
        Town.Grow(3);
        battle.GoNight();
        var (hero, boss) = (BattleManager.mainHero!, Boss(battle, id, PathGrid.Current!.NearestFree(new(4, 8))).Stay());
        hero.UnitTransform.Position = PathGrid.Current.NearestFree(new(0, 5));
        battle.Run(.1f);
        // Skipping by the full count of acts brings him to the last one, whose order is read from
        // trick.Twisted below.
        boss.Unit.Get<BossActs>()!.Skip(BossActs.Acts);
        var (words, trick, read, early, covering) = (Scenes.Find<BossWords>()!, boss.Unit.Get<BossTrick>()!, 0, 0, 0);
        for (var step = 0; step < 60 * 40 && !BattleManager.IsDie(boss); step++)
        {
            hero.ResetHealth();
            BattleManager.mainBuilding!.ResetHealth();
            // The stick points at the answer and its length is capped at 1, so he rides at full
            // tilt from afar and slows down as he arrives, instead of swinging back and forth over
            // the place.
            Joystick.Stick = (Answer(hero.UnitTransform.Position) - hero.UnitTransform.Position).UpTo(1);
            Host.Step();
            // Steps with another text, or with this one still less than half visible, count
            // neither as read nor as covered.
            if (words.text != Texts.Get("battle", trick.Twisted) || words.opacity < .5f) continue;
            read++;
            if (BossMark.Shown.Count == 0) early++;
            if (BossMark.Shown.Exists(mark => mark.IsGoal && IsBelow(mark.Place, new(mark.Radius * .8f))) || IsBelow(boss.UnitTransform.Position + new Vector2(0, 1.5f), new(1, 1.5f))
                || Scenes.FindAll<SeenWhole>().Exists(sheep => IsBelow(sheep.Object.Position + new Vector2(0, .4f), new(.5f, .4f)))) covering++;
        }
        Joystick.Stick = default;
        // who rides at once needs few words
        Assert.True(read > 30, $"It was read for {read} steps");
        // Counts the steps on which the order was readable before any mark lay on the ground;
        // words and marks must come up nearly together.
        Assert.InRange(early, 0, 2);
        // a mark may come up below them
        Assert.InRange(covering, 0, 5);

        // Takes two opposite corners of a box around the place and turns them into window pixels.
        // For place (4, 8) and half (1, 1.5) these are (3, 9.5) and (5, 6.5). The boss is passed
        // in 1.5 above his position, so his box runs from his feet to 3 above them. The words' own
        // box is shrunk by 6, so a mere touch at the rim is no overlap.
        bool IsBelow(Vector2 place, Vector2 half) => Rect.Between(Camera.ToWindow(place + half with { X = -half.X }), Camera.ToWindow(place + half with { Y = -half.Y })).Overlaps(words.OnWindow.Grow(-6));
    }

    /// <summary>He picks one flower after the other.</summary>
    [Theory, InlineData(1280, 720, 7, 2), InlineData(800, 600, 0, -6)]
    public void No_order_is_read_over_what_a_flower_of_Mossback_is_worth(int width, int height, float x, float y)
    {
        // The second row is a smaller and squarer window with the hero below the keep, which
        // leaves the words other places to go to than the wide one.
        Screen.Resize(new(width, height));
        using var battle = Battle.Start(102005, land: true);
        Town.Grow(3);
        battle.GoNight();
        CheatService.isCheatBossGuild = true;
        var (hero, ground, words, read, covering) = (BattleManager.mainHero!, PathGrid.Current!, Scenes.Find<BossWords>()!, 0, 0);
        hero.UnitTransform.Position = ground.NearestFree(new(x, y));
        // The boss stands on the same line from the centre as the hero but 1.8 times as far out:
        // (7, 2) gives about (12.6, 3.6), before the nearest free place is taken.
        Boss(battle, 100002, ground.NearestFree(1.8f * new Vector2(x, y)));
        for (var step = 0; step < 60 * 90; step++)
        {
            hero.ResetHealth();
            BattleManager.mainBuilding!.ResetHealth();
            // Gathers the texts on golden marks that are not empty. This happens before the step,
            // while their areas and the words are read after it, so the overlap is judged on the
            // picture as it is then.
            var (at, figures) = (hero.UnitTransform.Position, BossMark.Shown.Where(static mark => mark.IsGoal).SelectMany(static mark => mark.Object.GetAll<WordsView>()).Where(static figure => figure.text != "").ToList());
            // With two or more figures on show he stands still, so that the choice stays open and
            // can be read; with one or none he rides to the answer and the fight moves on.
            Joystick.Stick = figures.Count > 1 ? default : (Answer(at) - at).UpTo(1);
            Host.Step();
            if (figures.Count == 0 || words.text == "" || words.opacity < .5f) continue;
            read++;
            if (figures.Exists(figure => Camera.ToWindow(figure.Area.Centre, figure.Area.Size / 2).Overlaps(words.OnWindow.Grow(-3)))) covering++;
        }
        Joystick.Stick = default;
        // Without this lower bound the check on covering would also pass if hardly anything had
        // been read.
        Assert.True(read > 60 * 5, $"It was read for {read} steps");
        // one may open below them
        Assert.InRange(covering, 0, 6);
    }

    /// <summary>A whole last night, with houses, guests and soldiers around him.</summary>
    [Theory, InlineData(105005), InlineData(106005)]
    public void However_full_the_picture_is_the_words_of_a_fight_are_read_beside_the_hero(int stage)
    {
        Screen.Resize(new(1280, 720));
        using var battle = Battle.Start(stage, seed: 2, waves: true, land: true);
        Town.Grow(3);
        Town.GoTo(ModeService.GetMaxWave() - 1);
        battle.GoNight();
        var (hero, words, read, far, leaps, last) = (BattleManager.mainHero!, Scenes.Find<BossWords>()!, 0, 0, 0, (Text: "", Place: default(Vector2)));
        for (var step = 0; step < 60 * 100; step++)
        {
            hero.ResetHealth();
            BattleManager.mainBuilding!.ResetHealth();
            var (at, boss) = (hero.UnitTransform.Position, BattleManager.enemyList.Find(BattleManager.IsBoss));
            // The boss gets his health back before each step, so the fight lasts for the whole
            // loop and enough text is seen.
            boss?.ResetHealth();
            // With marks on the ground, or no boss yet, he follows the answer; otherwise he goes
            // to a spot 2 below the boss and fights him there.
            Joystick.Stick = ((BossMark.Shown.Count > 0 || boss == null ? Answer(at) : boss.UnitTransform.Position - new Vector2(0, 2)) - at).UpTo(1);
            Host.Step();
            // Skipped steps leave last as it is, so a leap is measured against the last step that
            // could be read. Steps with the hero out of the picture say nothing about words beside
            // him.
            if (words.text == "" || words.opacity < .5f || !Camera.Sees(at)) continue;
            read++;
            var rider = Camera.ToWindow(hero.UnitTransform.Position + new Vector2(0, .8f));
            // Clamping the rider into the words' box gives the point of the box nearest to him, so
            // the distance is to its edge and is zero inside it. At a width of 1280 more than 320
            // pixels is far.
            if (Vector2.Distance(Vector2.Clamp(rider, words.OnWindow.Min, words.OnWindow.Max), rider) > Screen.Size.X / 4) far++;
            // Compares places relative to the hero, so words that travel along with him do not
            // count. A new text may appear elsewhere; the same one may not jump by more than 40
            // pixels.
            if (words.text == last.Text && Vector2.Distance(words.OnWindow.Centre - rider, last.Place) > 40) leaps++;
            last = (words.text, words.OnWindow.Centre - rider);
        }
        Joystick.Stick = default;
        Assert.True(read > 60 * 10, $"It was read for {read} steps");
        Assert.Equal(0, far);
        // The allowance grows with what was read, in whole numbers: 600 steps allow 5 leaps, 1200
        // allow 10.
        Assert.InRange(leaps, 0, read / 120);
    }

    /// <summary>And so do the words for what to do.</summary>
    [Fact]
    public void Arrows_lead_who_is_new_to_a_trick_or_has_missed_it_twice_in_a_row()
    {
        using var battle = Night();
        CheatService.isCheatBossGuild = true;
        var hero = BattleManager.mainHero!;
        var boss = Boss(battle, 100003, new(0, 17)).Stay();
        // The bonus is negative and lowers the hero's attack, so that his own blows do not end the
        // fight before five tricks have been seen.
        BattleManager.BonusStats(hero, RPGStatType.Attack, new(RPGStatModType.BasePercent, -1, battle));
        battle.Run(.1f);
        var (trick, wasPlaying, led) = (boss.Unit.Get<BossTrick>()!, false, new List<bool>());
        for (var step = 0; step < 60 * 120 && led.Count < 5; step++)
        {
            // Adds one entry per trick, on the step where playing turns from false to true. The
            // length of the list therefore also tells which trick is running, and the line that
            // moves the hero relies on that.
            if (trick.IsPlaying && !wasPlaying) led.Add(BossWay.Leads);
            wasPlaying = trick.IsPlaying;
            // the second one and the third are missed: he stirs all the time
            hero.UnitTransform.Position = led.Count is not (2 or 3) && BossMark.Shown.Find(static mark => mark.Safe > 0) is { } calm ? calm.Place : new(step / 60 % 2 * 3, 12);
            hero.ResetHealth();
            BattleManager.mainBuilding!.ResetHealth();
            Host.Step();
        }
        // The first is led because it is new, and he answers it. He misses the second and third;
        // the third still starts without arrows, as just one miss lies behind it, and the fourth
        // starts with them. He answers that, so the fifth has none.
        Assert.Equal([true, false, false, true, false], led);
    }

    /// <summary>He stands still all the time. That is wrong in a ring; in a storm he only stands in the wrong place.</summary>
    [Theory, InlineData(100004, false), InlineData(100007, true)]
    public void Only_who_had_to_leave_is_told_not_to_stand_still(int id, bool isTold)
    {
        using var battle = Night();
        CheatService.isCheatBossGuild = true;
        var hero = BattleManager.mainHero!;
        Boss(battle, id, new(0, 17)).Stay();
        BattleManager.BonusStats(hero, RPGStatType.Attack, new(RPGStatModType.BasePercent, -1, battle));
        var (found, words, isRead) = (0, Scenes.Find<BossWords>()!, false);
        EventGamePlayManager.Listen(EventName.GamePlay.TrickFound, () => found++);
        for (var step = 0; step < 60 * 90 && found < 4; step++)
        {
            // He is put back before each step, so nothing that pushes him can save him from being
            // found.
            hero.UnitTransform.Position = new(0, 12);
            hero.ResetHealth();
            BattleManager.mainBuilding!.ResetHealth();
            Host.Step();
            // The words come and go, so having seen them once is kept until the end.
            isRead |= words.text.Contains(Texts.Get("battle", "stays"));
        }
        // The count of 4 belongs to the check: it shows that the row without the words had as many
        // occasions to show them as the other.
        Assert.Equal((4, isTold), (found, isRead));
    }

    /// <summary>Who knows what to do sees its picture alone. The fourth one is missed.</summary>
    [Fact]
    public void An_order_is_read_twice_in_a_fight_and_again_after_a_mistake()
    {
        // The age in steps at which a ring is looked at: late enough for its order to be up, and
        // before the hero moves, which he does at a greater age.
        const int reads = 18;
        using var battle = Night();
        CheatService.isCheatBossGuild = true;
        var hero = BattleManager.mainHero!;
        Boss(battle, 100007, new(0, 17)).Stay();
        BattleManager.BonusStats(hero, RPGStatType.Attack, new(RPGStatModType.BasePercent, -1, battle));
        var (read, age) = (new List<bool>(), 0);
        for (var step = 0; step < 60 * 120 && read.Count < 5; step++)
        {
            // Counts the steps in a row with a mark that is neither golden nor turning, and falls
            // back to 0 when there is none, so each ring starts its own count.
            age = BossMark.Shown.Exists(static mark => mark is { IsGoal: false, IsTurning: false }) ? age + 1 : 0;
            // Between rings he returns to the same spot. Once a ring is 18 steps old he goes to
            // the answer, except while four are on record: the fourth is recorded at age 18, so
            // from age 19 he stays in it.
            if (age == 0) hero.UnitTransform.Position = new(0, 12);
            else if (age > reads && read.Count != 4) hero.UnitTransform.Position = Answer(hero.UnitTransform.Position);
            hero.ResetHealth();
            BattleManager.mainBuilding!.ResetHealth();
            Host.Step();
            // An exact age is met once per ring, which gives one entry for each.
            if (age == reads) read.Add(BossWords.Now == BossTrick.Answer(100007));
        }
        // Two readings are enough for an order he follows, so the third and fourth rings show it
        // no more; missing the fourth brings it back for the fifth.
        Assert.Equal([true, true, false, false, true], read);
    }

    /// <summary>Also in a later fight. The third one is missed.</summary>
    [Fact]
    public void Who_has_followed_an_order_at_the_first_try_only_sees_its_picture_until_he_misses_it()
    {
        // Shared by both fights, four entries from each, so the list compared at the end has
        // eight.
        List<bool> read = [];
        for (var fight = 0; fight < 2; fight++)
        {
            // The second fight starts with a player who has already heeded this answer. That is
            // handed over at the start, since a new battle is made for each fight.
            using var battle = Battle.Start(102001, player: fight == 0 ? null : static () => PlayerBosses.Heed([BossTrick.Answer(100007)], isAnswer: true));
            battle.GoNight();
            CheatService.isCheatBossGuild = true;
            var hero = BattleManager.mainHero!;
            Boss(battle, 100007, new(0, 17)).Stay();
            hero.UnitTransform.Position = new(0, 12);
            BattleManager.BonusStats(hero, RPGStatType.Attack, new(RPGStatModType.BasePercent, -1, battle));
            var (rings, age) = (0, 0);
            for (var step = 0; step < 60 * 120 && rings < 4; step++)
            {
                age = BossMark.Shown.Exists(static mark => mark is { IsGoal: false, IsTurning: false }) ? age + 1 : 0;
                // The third ring raises rings to 3 at age 18; from then on he is set onto the mark
                // itself, so he cannot get away from it. The fourth finds him there too, and the
                // loop ends once it is recorded.
                if (age > 0 && rings == 3) hero.UnitTransform.Position = BossMark.Shown.Find(static mark => !mark.IsGoal)!.Place;
                var at = hero.UnitTransform.Position;
                // He gets away by the stick and is not set down at the answer. The stick is let go
                // until a ring is 18 steps old, so the sample is taken before he follows anything.
                Joystick.Stick = age == 0 ? (new Vector2(0, 12) - at).UpTo(1) : age > 18 && rings != 3 ? (Answer(at) - at).UpTo(1) : default;
                hero.ResetHealth();
                BattleManager.mainBuilding!.ResetHealth();
                Host.Step();
                if (age != 18) continue;
                rings++;
                read.Add(BossWords.Now == BossTrick.Answer(100007));
            }
            Joystick.Stick = default;
        }
        // In the first fight the order is read once, followed, and left out twice. In the second
        // it is left out from the start. Both times the fourth shows it again, as the third was
        // missed.
        Assert.Equal([true, false, false, true, false, false, false, true], read);
    }

    /// <summary>
    /// He answers four tricks in a row, which gives the boss four occasions for the same remark.
    /// </summary>
    [Fact]
    public void A_boss_says_the_same_only_once_a_fight()
    {
        using var battle = Night();
        CheatService.isCheatBossGuild = true;
        var (hero, boss) = (BattleManager.mainHero!, Boss(battle, 100003, new(0, 17)).Stay());
        var (words, answers, last, said) = (Scenes.Find<BossWords>()!, 0, "", new List<string>());
        EventGamePlayManager.Listen(EventName.GamePlay.TrickAnswered, () => answers++);
        for (var step = 0; step < 60 * 90 && answers < 4; step++)
        {
            hero.UnitTransform.Position = BossMark.Shown.Find(static mark => mark.Safe > 0) is { } calm ? calm.Place : new(0, 12);
            hero.ResetHealth();
            Host.Step();
            // Records each change of text, the empty one included. A remark that vanished and came
            // back would stand in the list twice, and Assert.Single would fail.
            if (words.text != last) said.Add(last = words.text);
        }
        Assert.Equal(4, answers);
        Assert.Single(said, static words => words.Contains(Texts.Get("battle", "hurries_100003"), StringComparison.Ordinal));
    }

    /// <summary>Of three candles: who has been to some of them has got away, and missed the others.</summary>
    [Theory, InlineData(3, true), InlineData(1, false)]
    public void Only_who_has_missed_nothing_hears_that_it_was_too_easy(int fetched, bool hears)
    {
        using var battle = Night();
        CheatService.isCheatBossGuild = true;
        // One deadline covers both the wait for the trick and the trick itself; it is set anew for
        // the watch afterwards.
        var (hero, words, said, until) = (BattleManager.mainHero!, Scenes.Find<BossWords>()!, false, Time.Now + 30);
        hero.UnitTransform.Position = new(0, 12);
        var trick = Boss(battle, 100003, new(0, 16)).Stay().Unit.Get<BossTrick>()!;
        for (; !trick.IsPlaying && Time.Now < until; Host.Step()) hero.ResetHealth();
        // He goes to a candle only while the trick's step is below fetched: with 3 he takes them
        // all, with 1 he takes the first and then stays where he is.
        for (; trick.IsPlaying && Time.Now < until; Host.Step())
            if (trick.Step < fetched && BossMark.Shown.Find(static mark => mark.Safe > 0) is { } candle) hero.UnitTransform.Position = candle.Place;
        // The rest is as long as the watch below, so no further trick gets in between with words
        // of its own.
        trick.Rest(9);
        var wasDizzy = false;
        for (until = Time.Now + 9; Time.Now < until; Host.Step())
        {
            wasDizzy |= trick.IsDizzy;
            said |= words.text.Contains(Texts.Get("battle", "hurries_100003"), StringComparison.Ordinal);
        }
        // The boss has to be dizzy in both rows. So the row without the remark did get that far,
        // and what he missed makes the difference.
        Assert.Equal((true, hears), (wasDizzy, said));
    }

    /// <summary>
    /// A warning to step out is asked for before each step until a golden mark lies there. It would
    /// last 1.5, far beyond the .1 that passes before the text is compared, so the order has to
    /// push it aside.
    /// </summary>
    [Fact]
    public void Nobody_is_told_to_step_out_when_a_boss_sends_him_into_the_gold()
    {
        using var battle = Night();
        var (words, ring) = (Scenes.Find<BossWords>()!, Texts.Get("battle", "shield_hop"));
        InAct(battle, 100003, 2, from: 12);
        for (var step = 0; step < 60 * 20 && BossMark.Shown.Count == 0; step++)
        {
            BossWords.Warn(ring, 1.5f);
            Host.Step();
        }
        battle.Run(.1f);
        Assert.Equal(BossTrick.Answer(100003), words.text);
    }

    /// <summary>His blow hurts only the hero, and one reads how he gets away the next time. Of twins only one forgives.</summary>
    [Theory, InlineData(100008), InlineData(100004), InlineData(100009)]
    public void The_first_time_that_a_boss_finds_the_hero_the_keep_loses_nothing(int id)
    {
        using var battle = Night();
        CheatService.isCheatBossGuild = true;
        var (hero, keep, found, read) = (BattleManager.mainHero!, BattleManager.mainBuilding!, 0, 0);
        // The added health lets him outlive the blows, as nothing heals him in the loops below; it
        // takes the reset after it to fill him up to the new maximum.
        BattleManager.BonusStats(hero, RPGStatType.Health, new(RPGStatModType.BaseAdd, Tough));
        hero.ResetHealth();
        Boss(battle, id, new(0, 17)).Stay();
        // The second of the twins has to be there as well, because the pair shares the fight.
        if (id == 100009) Boss(battle, 100010, new(3, 17)).Stay();
        hero.UnitTransform.Position = new(0, 12);
        EventGamePlayManager.Listen(EventName.GamePlay.TrickFound, () => found++);
        var (struck, free) = (0f, Texts.Get("battle", $"free_{id}", "").Trim());
        // Counts raw damage alone, so ordinary hits on the hero cannot pass for the blow of the
        // trick.
        hero.Observer.Listen(UnitEventName.OnTakeDamage, hit => { if (hit is TakeDamageRawDelivery) struck += hit.finalDamage; });
        for (var step = 0; step < 60 * 40 && found == 0; step++) Host.Step();
        for (var step = 0; step < 60 * 3; step++)
        {
            Host.Step();
            if (Scenes.FindAll<BossWords>().Exists(words => words.text.Contains(free, StringComparison.Ordinal))) read++;
        }
        // The keep must be at exactly its full health, while the hero must have been hurt. Unlike
        // in other tests its health is never reset here: that would hide the loss this is about.
        Assert.Equal((true, keep.MaxHealth), (struck > 0, keep.CurrentHealth));
        Assert.InRange(read, 60, 60 * 3);
        for (var step = 0; step < 60 * 40 && found < 2; step++) Host.Step();
        battle.Run(1);
        // The second find is no longer forgiven: the keep has to lose more than a tenth.
        Assert.True(keep.CurrentHealth < keep.MaxHealth * .9f);
    }

    /// <summary>He has brought the Count the first two sheep, and leaves the next where it is.</summary>
    [Fact]
    public void Who_gets_no_further_in_the_middle_of_a_trick_is_told_again()
    {
        using var battle = Night();
        var (hero, boss) = InAct(battle, 100004, 3, from: 10);
        var trick = boss.Unit.Get<BossTrick>()!;
        // He rides at full tilt to each answer and stops as soon as two steps of the trick are
        // done.
        for (var step = 0; step < 60 * 30 && trick.Step < 2; step++) Live((Answer(hero.UnitTransform.Position) - hero.UnitTransform.Position).Direction());
        Assert.Equal((2, false), (trick.Step, trick.IsLed));
        for (var step = 0; step < 60 * 7; step++) Live(default);
        // The step is still 2, so the help came from standing idle and not from any progress.
        Assert.Equal((2, true), (trick.Step, trick.IsLed));

        void Live(Vector2 way)
        {
            Joystick.Stick = way;
            hero.ResetHealth();
            BattleManager.mainBuilding!.ResetHealth();
            Host.Step();
        }
    }

    /// <summary>No golden places lie beside a boss: who strikes somebody else meanwhile sees where to go.</summary>
    [Fact]
    public void Arrows_lead_to_a_dizzy_boss_whomever_the_hero_strikes()
    {
        using var battle = Night();
        CheatService.isCheatBossGuild = true;
        var (boss, hero) = (Boss(battle, 100003, new(0, 16)).Stay(), BattleManager.mainHero!);
        var guest = battle.Enemy(11001, new(1, 8)).Stay();
        hero.UnitTransform.Position = new(0, 8);
        battle.Run(1);
        var way = hero.Unit.Object.GetAll<WayToFight>().Single();
        // While he strikes the guest no arrow is shown, so the one found at the end must come from
        // the boss turning dizzy.
        Assert.Equal((guest, null), (hero.GetTargetToAttack(), way.Fight));
        boss.Unit.Get<BossActs>()!.beside = StarPlace.None;
        boss.Unit.Get<BossTrick>()!.Stagger();
        // Keeps the guest alive, so that he is still there as a target when the arrow is checked.
        guest.ResetHealth();
        battle.Run(.1f);
        Assert.Equal(boss, way.Fight);
    }

    /// <summary>
    /// In each row he is moved or sets out to the right. What differs is who causes it, and the
    /// praise goes to the stick alone, held after the ring has appeared.
    /// </summary>
    [Theory, InlineData("rides"), InlineData("is pushed"), InlineData("hunts"), InlineData("steps by himself"), InlineData("was on his way")]
    public void Only_who_has_ridden_out_of_a_ring_is_praised_for_it(string how)
    {
        using var battle = Night();
        CheatService.isCheatBossGuild = true;
        var hero = BattleManager.mainHero!;
        Boss(battle, 100007, new(0, 15)).Stay();
        hero.UnitTransform.Position = new(0, 10);
        while (BossMark.Shown.Count == 0)
        {
            // This ride has to be ordered before the ring exists. It is given again on each pass,
            // since he is put back to his place right after it.
            if (how == "was on his way") Joystick.RideTo(hero.UnitTransform.Position + new Vector2(4, 0), isExact: true);
            hero.UnitTransform.Position = new(0, 10);
            Host.Step();
        }
        // Keeps this very mark, so that the wait below ends when it is gone, even if others have
        // appeared by then.
        var ring = BossMark.Shown[0];
        battle.Run(.1f);
        // Nothing to do here: the ride ordered before the ring carries him out.
        if (how == "was on his way") { }
        else if (how == "steps by himself") Joystick.StepTo(hero.UnitTransform.Position + new Vector2(4, 0));
        else if (how == "rides") Joystick.Stick = Vector2.UnitX;
        else if (how == "hunts") Joystick.Hunt(battle.Enemy(at: hero.UnitTransform.Position + new Vector2(6, 0)));
        else hero.UnitTransform.Position += new Vector2(4, 0);
        battle.Run(1);
        Joystick.Stick = default;
        while (BossMark.Shown.Contains(ring)) Host.Step();
        battle.Run(.1f);
        Assert.Equal(how == "rides", Scenes.FindAll<BossWords>().Exists(static words => words.text.Contains(Texts.Get("battle", "dodged"), StringComparison.Ordinal)));
    }

    /// <summary>
    /// From 24 away the boss is outside of the picture, from 3 away he is in it. The face object
    /// exists in both rows, but it has a picture only in the first.
    /// </summary>
    [Theory, InlineData(24, true), InlineData(3, false)]
    public void Who_strikes_from_outside_of_the_picture_is_seen_at_its_edge(float away, bool looksIn)
    {
        using var battle = Night();
        CheatService.isCheatBossGuild = true;
        var hero = BattleManager.mainHero!.UnitTransform;
        hero.Position = new(0, -5);
        var boss = Boss(battle, 100008, hero.Position + new Vector2(0, away)).Stay();
        var steps = 0;
        for (; steps < 60 * 30 && BossMark.Shown.Count == 0; steps++) Host.Step();
        // the first time only whom he has waited for in vain
        Assert.Equal(looksIn, steps > 60 * 20);
        // The camera is put on the hero, and one more step lets the face settle at the edge of
        // that view before it is checked.
        Camera.Position = hero.Position;
        Host.Step();
        var face = Assert.Single(Scenes.FindAll<BossFace>());
        Assert.Equal((looksIn, true), (face.face.Picture != null, Camera.Sees(face.Object.Position)));
    }

    /// <summary>A night of a town with one house, in which nobody comes by himself any more.</summary>
    static Battle BesideHouse(out BuildingDataContainer house)
    {
        // The caller owns the battle and has to dispose of it. Houses are built before the night
        // begins, and the field is cleared after some of it has passed, so enemies that came by
        // then are gone.
        var battle = Battle.Start(105005, waves: true, land: true);
        battle.Build(31001, 3);
        house = battle.Build(33001);
        battle.GoNight();
        battle.Run(4);
        battle.KillAllEnemies();
        return battle;
    }

    /// <summary>They fly faster than their rows say, and whoever is on the other side of the keep has to be there before them.</summary>
    [Fact]
    public void Moths_are_told_of_while_they_are_still_on_their_way()
    {
        using var battle = BesideHouse(out var house);
        var (place, hero) = (house.UnitTransform.Position, BattleManager.mainHero!);
        // Direction gives the way from the centre through the house, so a multiple of it lies
        // beyond the house, away from the keep. For a house at (0, 5) the boss stands at (0, 19).
        var boss = Boss(battle, 100001, place + place.Direction() * 14).Stay();
        var trick = boss.Unit.Get<BossTrick>()!;
        trick.Enabled = false;
        var moths = Enumerable.Range(0, 5).Select(_ => battle.Enemy(13001, place + place.Direction() * 18, 60)).ToList();
        for (var step = 0; step < 60 * 5 && !Raid.GivesTime; step++)
        {
            hero.ResetHealth();
            hero.UnitTransform.Position = place + place.Direction() * 12;
            Host.Step();
        }
        Assert.True(Raid.GivesTime);
        // The call has to come while each moth, set out 18 away, still has more than 8 to go.
        Assert.All(moths, moth => Assert.True(Vector2.Distance(moth.UnitTransform.Position, place) > 8));
    }

    /// <summary>First only what lies there, then gold and arrows, then words. Who rides there at once is told that he has found it out, and the same again gives him no help for longer. On the first map all that takes half as long.</summary>
    [Theory, InlineData(0), InlineData(.5f), InlineData(1.2f), InlineData(99)]
    public void Help_with_what_a_boss_wants_comes_in_steps_and_only_to_who_needs_it(float sets)
    {
        using var battle = Night();
        PathGrid.Current = new(Rect.Between(new(-30), new(30)));
        InAct(battle, 100003, 1, from: 8);
        var (order, praise) = (Texts.Get("battle", "fetch_light"), Texts.Get("battle", "found_out_100003"));
        // Zero stands for not yet; led and read are kept as time since the golden mark was first
        // seen.
        var (seen, led, read, isPraised) = (0d, 0d, 0d, false);
        for (var until = Time.Now + 20; Time.Now < until && (seen == 0 || Time.Now < seen + 7); Host.Step())
        {
            // Checked before the line that skips steps without a golden mark, because the praise
            // may come when the mark is already gone.
            isPraised |= BossWords.Now.Contains(praise, StringComparison.Ordinal);
            if (BossMark.Shown.Find(static mark => mark.IsGoal) is not { } there) continue;
            if (seen == 0) seen = Time.Now;
            if (led == 0 && BossMark.Shown.Exists(static mark => mark.Get<BossWay>()?.Way != null)) led = Time.Now - seen;
            if (read == 0 && BossWords.Now == order) read = Time.Now - seen;
            if (Time.Now > seen + sets) Joystick.RideTo(there.Place);
        }
        Assert.True(seen > 0);
        // The rows fall around the limits .8 and 1.6: 0 and .5 are early enough for praise without
        // help, 1.2 gets arrows but no words, and 99 means that he never sets out and gets both.
        Assert.Equal((sets > .8f, sets > 1.6f, sets < .8f), (led > 0, read > 0, isPraised));
        if (led > 0) Assert.InRange(led, .75, 1);
        if (read > 0) Assert.InRange(read, 1.65, 1.9);
    }

    /// <summary>Whichever boss offers two things: both stand in one question, and a star that is to be had for one of them as well.</summary>
    [Theory, InlineData(100007, 2, false), InlineData(100002, 1, false), InlineData(100002, 2, true), InlineData(100001, 2, false), InlineData(100004, 2, true)]
    public void Of_two_golden_places_one_reads_what_each_is_worth(int id, int act, bool isForStar)
    {
        using var battle = Night();
        // The delegate is static and would reach into other tests, so it is kept here and put back
        // once the words are on screen.
        var stars = BossTrick.IsStarInReach;
        BossTrick.IsStarInReach = () => isForStar;
        var (_, gold) = WithChoice(battle, id, act, from: 8);
        Assert.True(gold.Count >= 2);
        // what they pay is seen there, and read by who does not choose
        for (var until = Time.Now + 4; BossWords.Now == "" && Time.Now < until;) Host.Step();
        BossTrick.IsStarInReach = stars;
        var light = Texts.Get("battle", isForStar ? "gain_star" : "gain_light");
        // Either of two sentences will do: the first half names damage or the boss's own tally,
        // with its first letter made large, and the second half names the star or the light.
        Assert.Contains(BossWords.Now, new[] { "gain_damage", $"{BossActs.TallyOf(id)}_off" }.Select(static one => Texts.Get("battle", one)).Select(one => Texts.Get("battle", "either", char.ToUpper(one[0]) + one[1..], light)));
    }

    /// <summary>A lampmoth eats a house while he looks after a boss. Who is there needs no words.</summary>
    [Theory, InlineData(14, true), InlineData(14, true, true), InlineData(4, false)]
    public void Between_two_tricks_one_hears_which_house_falls_while_it_can_be_saved_and_has_time_for_it(float away, bool isCalled, bool comes = false)
    {
        using var battle = BesideHouse(out var house);
        var (place, hero) = (house.UnitTransform.Position, BattleManager.mainHero!);
        var boss = Boss(battle, 100001, place + place.Direction() * 20).Stay();
        var trick = boss.Unit.Get<BossTrick>()!;
        trick.Enabled = false;
        // The robber starts right at the house, so it is in danger from the first step.
        var robber = battle.Enemy(13001, place + new Vector2(0, -1.2f));
        var isRead = false;
        for (var step = 0; step < 60 * 60 && house.IsStanding && !isRead; step++)
        {
            hero.ResetHealth();
            hero.UnitTransform.Position = place + place.Direction() * away;
            Host.Step();
            isRead = Scenes.Find<BossWords>()!.text.Contains(Texts.Get("battle", "houses_cry", Texts.Get("building", "building_name_33001")), StringComparison.Ordinal);
        }
        Assert.Equal(isCalled, isRead);
        Host.Step();
        // Who stands 4 away has been told nothing, so there is no arrow or text left to follow.
        if (!isCalled) return;
        var way = hero.Unit.Get<WayToFight>()!;
        Assert.Same(robber, way.Fight);
        trick.Enabled = true;
        battle.Run(.1f);
        // Makes the boss's trick due at once, so that from here on it competes with the call.
        trick.Hurry(0);
        // as long as arrows lead there he reads why
        for (var step = 0; step < 60 * 3; step++)
        {
            robber.ResetHealth();
            hero.UnitTransform.Position = place + place.Direction() * away;
            Host.Step();
            // Checked on each step, so that even a short change of arrow or a gap in the words
            // would fail.
            Assert.Equal((robber, false), (way.Fight, Scenes.Find<BossWords>()!.text == ""));
        }
        if (comes)
        {
            hero.UnitTransform.Position = place + place.Direction() * 3;
            // The list is copied before anyone is struck down, because it must not change while
            // the loop runs over it.
            foreach (var guest in BattleManager.enemyList.Where(static guest => !BattleManager.IsBoss(guest)).ToList()) guest.HealthChange(float.MinValue);
            battle.Run(.5f);
            Assert.Contains(Texts.Get("battle", "wish_saved", Texts.Get("building", "building_name_33001")), Scenes.Find<BossWords>()!.text);
            return;
        }
        // what the boss was about to do waits for that long
        for (var step = 0; step < 60 * 9 && !trick.IsPlaying; step++)
        {
            hero.UnitTransform.Position = place + place.Direction() * away;
            Host.Step();
        }
        // The trick was put off and not dropped: it still has to start once the call is over.
        Assert.True(trick.IsPlaying);
    }

    /// <summary>He has nothing to do beside a boss behind his shield, hears of a moth, and rides off; or a guest on his way would show a trick.</summary>
    [Theory, InlineData(false), InlineData(true)]
    public void Who_rides_to_a_house_is_asked_for_nothing_else_until_it_is_saved(bool isGuest)
    {
        using var battle = BesideHouse(out var house);
        var (place, hero) = (house.UnitTransform.Position, BattleManager.mainHero!);
        var outside = place.Direction();
        hero.UnitTransform.Position = place + outside * 14;
        var boss = Boss(battle, 100007, place + outside * 17).Stay();
        var trick = boss.Unit.Get<BossTrick>()!;
        battle.Run(.1f);
        if (isGuest) trick.Enabled = false;
        else BattleManager.TakeDamageRaw(boss.MaxHealth, boss);
        // The long rest keeps the trick back until the call to the house is there; Hurry then
        // makes it due in the middle of the ride.
        trick.Rest(60);
        var robber = Boss(battle, 13001, place + new Vector2(0, -1.2f));
        for (var step = 0; step < 60 * 10 && !Raid.GivesTime; step++) Live(place + outside * 14);
        Assert.True(Raid.GivesTime);
        // The guest stands 9 beyond the house, on the hero's way from 14, and has been taught the
        // trick of this boss.
        if (isGuest) Pupil.Teach(Boss(battle, 11001, place + outside * 9).Stay(), 100007);
        trick.Hurry(0);
        // he looks up late, is held up on his way, and needs some time there
        for (var step = 0; step < 60 * 12; step++)
        {
            if (step == 60 * 2) Joystick.RideTo(place);
            // Up to step 119 he is held at 14, from 120 to 239 at 13 although the ride has been
            // ordered, and from 240 on nothing holds him and the ride goes on.
            Live(step < 60 * 2 ? place + outside * 14 : step < 60 * 4 ? place + outside * 13 : null);
            Assert.Equal((false, 0), (trick.IsPlaying, BossMark.Shown.Count));
        }
        robber.HealthChange(float.MinValue);
        // With the robber gone, what was held back has to come; this shows that the silence before
        // was due to the call.
        for (var step = 0; step < 60 * 20 && BossMark.Shown.Count == 0; step++) Live(place + outside * 12);
        Assert.NotEmpty(BossMark.Shown);

        // Without a place the hero is left to his own ride. The house is healed before each step,
        // so it cannot fall and end the call too soon.
        void Live(Vector2? at)
        {
            hero.ResetHealth();
            house.ResetHealth();
            if (at is { } there) hero.UnitTransform.Position = there;
            Host.Step();
        }
    }

    /// <summary>Frost has him, or a guest, as he hears of the moth: the house holds out, and the call does not run out.</summary>
    [Theory, InlineData(EffectID.Freeze), InlineData(EffectID.Stun)]
    public void A_call_to_a_house_waits_until_the_hero_can_set_out(EffectID holds)
    {
        using var battle = BesideHouse(out var house);
        var (place, hero) = (house.UnitTransform.Position, BattleManager.mainHero!);
        Boss(battle, 100001, place + place.Direction() * 20).Stay().Unit.Get<BossTrick>()!.Enabled = false;
        Boss(battle, 13001, place + new Vector2(0, -1.2f));
        hero.UnitTransform.Position = place + place.Direction() * 14;
        for (var step = 0; step < 60 * 10 && !Raid.GivesTime; step++) Host.Step();
        EffectInGameService.AddEffect(EffectFactory.Get(holds)!.SetDuration(12, this), hero);
        battle.Run(.5f);
        var before = house.CurrentHealth;
        // Together with the .5 before, 11.5 of the 12 have passed, so he is still held when this
        // is checked.
        battle.Run(11);
        // The house must have exactly the health it had before, though the moth is at it the whole
        // time.
        Assert.Equal((true, true, before), (EffectInGameService.IsCC(hero), Raid.GivesTime, house.CurrentHealth));
        EffectInGameService.Release(hero);
        battle.Run(2);
        // Both have to hold: the call is still open after the long wait, and the house loses
        // health again now that he can move.
        Assert.True(Raid.GivesTime && house.CurrentHealth < before);
    }

    /// <summary>Whoever strikes from there has put the moth to bed before it falls.</summary>
    [Theory, InlineData(1000, false), InlineData(0, true)]
    public void Nobody_is_called_to_a_house_that_towers_hold(float strikes, bool isCalled)
    {
        using var battle = BesideHouse(out var house);
        var place = house.UnitTransform.Position;
        Boss(battle, 100001, place + place.Direction() * 20).Stay().Unit.Get<BossTrick>()!.Enabled = false;
        var moth = battle.Enemy(13001, place + new Vector2(0, -1.2f));
        // The bonus goes to the house itself, on attack and attack speed alike, so it can fight
        // the moth off. A bonus of 0 leaves it as it is, and then the hero is needed.
        foreach (var stat in (ReadOnlySpan<RPGStatType>)[RPGStatType.Attack, RPGStatType.AttackSpeed]) BattleManager.BonusStats(house, stat, new(RPGStatModType.BaseAdd, strikes));
        BattleManager.mainHero!.UnitTransform.Position = place + place.Direction() * 14;
        // The goal of a raid may be the house or the moth at it, so either counts as a call;
        // waiting ends with the first.
        for (var step = 0; step < 60 * 8 && !IsCalled(); step++) Host.Step();
        Assert.Equal(isCalled, IsCalled());

        // others come for other houses
        bool IsCalled() => Raid.Goal is { } goal && (goal == house || goal == moth);
    }

    /// <summary>Others have put the moth to bed, or nobody can be there in time any more.</summary>
    [Theory, InlineData(true), InlineData(false)]
    public void An_alarm_ends_as_soon_as_nobody_is_needed_there(bool isSaved)
    {
        using var battle = BesideHouse(out var house);
        var (place, hero) = (house.UnitTransform.Position, BattleManager.mainHero!);
        Boss(battle, 100001, place + place.Direction() * 20).Stay().Unit.Get<BossTrick>()!.Enabled = false;
        var robber = Boss(battle, 13001, place + new Vector2(0, -1.2f));
        hero.UnitTransform.Position = place + place.Direction() * 14;
        for (var step = 0; step < 60 * 10 && Raid.Goal == null; step++) Host.Step();
        Assert.NotNull(Raid.Goal);
        // In one row the danger ends, in the other the time does: a house with 1000 left keeps 50,
        // so it still stands but cannot hold out until he arrives.
        if (isSaved) robber.HealthChange(float.MinValue);
        else house.HealthChange(-.95f * house.CurrentHealth);
        var isRead = false;
        for (var step = 0; step < 60 * 2; step++)
        {
            Host.Step();
            isRead |= Scenes.Find<BossWords>()!.text.Contains(Texts.Get("battle", "wish_saved", Texts.Get("building", "building_name_33001")), StringComparison.Ordinal);
            // The call must be gone by step 30, while the loop runs on to 120 so that the words
            // for a saved house have time to appear.
            if (step == 30) Assert.Equal((null, false), (Raid.Goal, Raid.GivesTime));
        }
        // An alarm that ends because it is too late must not claim that the house was saved.
        Assert.Equal(isSaved, isRead);
    }
}
