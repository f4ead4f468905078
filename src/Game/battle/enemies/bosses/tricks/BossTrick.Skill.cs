namespace Lanternhold;

// What the hero's skill answers, wherever he is, and no step of his.
public abstract partial class BossTrick
{
    /// <summary>Whoever waits for it now, and what for: that is read beside its button, which lights up.</summary>
    static (BossTrick? By, string? Words) wanted;
    public static string? SkillWords => wanted.Words;

    /// <summary>There is one, and no trouble keeps him from it.</summary>
    protected static bool HasSkill => WeaponServiceInGame.CurrentWeapon?.active != null && BattleManager.BattleCustom.CanSkill;

    /// <summary>The player has cast it since he was asked.</summary>
    protected bool HasCast { get; private set; }

    /// <summary>So far below him he reads what it would cost.</summary>
    const float below = 1.8f;
    WordsView? price;

    /// <summary>It is ready for that, whatever its rest is, and nobody is hurried to a button. Tells whether the player has cast it in time.</summary>
    /// <param name="shows">Hears how much of the time is over.</param>
    /// <param name="opens">Before such a part of it nobody asks for it: what is cast earlier costs nothing, and it is ready again then.</param>
    protected async Task<bool> AwaitSkill(string words, float seconds, Action<float> shows, float opens = 0)
    {
        seconds = Math.Max(seconds, Warned(seconds));
        Prepare(seconds);
        GetOn(seconds);
        for (var began = SkillClock.Now; Goes && !HasCast && SkillClock.Now < began + seconds && !BattleManager.IsDie(BattleManager.mainHero); await Wait.Frames(1, SceneLoadAsync.WhileScene))
        {
            var part = (float)(SkillClock.Now - began) / seconds;
            if (wanted.By != this && part >= opens) AskForSkill(Texts.Get("battle", words));
            shows(part);
            ShowPrice();
        }
        var isCast = HasCast;
        ForgetSkill();
        return isCast;
    }

    protected void AskForSkill(string words)
    {
        BossActs.WakeSkill();
        WeaponServiceInGame.CurrentWeapon?.active?.CutShort();
        Ask(words);
        wanted = (this, words);
    }

    /// <summary>The player has cast; tells whether it was for this.</summary>
    public bool TakeCast() => wanted.By == this && (HasCast = true);

    void ShowPrice()
    {
        if (Toll is not { Length: > 0 } toll)
        {
            Forget(ref price);
            return;
        }
        price ??= PoolService.Spawn<WordsView>(template + "price", HeroPlace);
        price?.text = toll;
        price?.Object.Position = HeroPlace - new Vector2(0, below);
    }

    protected void ForgetSkill()
    {
        HasCast = false;
        Forget(ref price);
        if (wanted.By == this) wanted = default;
    }
}
