namespace Lanternhold;

/// <summary>Pets beside the hero, three at a time, with their blows and skills: <c>./play --scene Pets --only 60001</c> shows one.</summary>
public sealed class PetScene : CloseScene
{
    [Scene("Pets")] static void Open() => new SceneObject("Pets").Add<PetScene>();

    const float each = 16;
    const int foes = 7, atOnce = 3;
    static readonly Vector2 ground = stage + new Vector2(2, 2);
    static readonly int[] gloam = [11001, 11002, 11001, 13001];

    readonly int[] pets = Scenery.Choose(PetService.GetAllId());
    int next;
    double change = double.PositiveInfinity;

    protected override void Bring()
    {
        var hero = BattleManager.mainHero!;
        hero.UnitTransform.Position = ground;
        Fill(troops: 3);
        var leader = PetGameplayService.HeroPetGameplayController!;
        while (leader.Pets.Count > 0) leader.Remove(leader.Pets[0]);
        for (var i = 0; i < Math.Min(atOnce, pets.Length); i++) leader.Add(PetGameplayService.SpawnPet(pets[next++ % pets.Length], ground, 5));
        foreach (var pet in leader.Pets) pet.Ability.StartNight();
        change = Time.Now + each;
    }

    public override void OnFrame()
    {
        base.OnFrame();
        if (!BattleManager.IsNight) return;
        for (var i = BattleManager.enemyList.Count; i < foes; i++)
            if (CharacterService.SpawnEnemy(gloam[i % gloam.Length], 12) is { } enemy) enemy.UnitTransform.Position = ground + new Vector2(Rng.Game.Range(-5f, 5f), -5 - i % 2);
        if (Time.Now >= change) Bring();
    }

    public override void OnLateFrame() => (Camera.Position, Camera.Size) = (ground - Vector2.UnitY, 6);
}
