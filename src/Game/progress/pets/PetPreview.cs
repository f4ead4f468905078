/*
 * Shows one pet with its name, rarity and level, and lets it speak, eat or start over. SetData has
 * to come before the reverse button is used, because AskReverse counts on the pet stored there,
 * while a touch without a pet does nothing. Say and Eat both choose their words through SayOneOf.
 * Eat does not wait for its snacks, which fly on their own.
 */
namespace Lanternhold;

/// <summary>A pet as it lives: it does what it always does, and has something to say when it is looked at.</summary>
public sealed class PetPreview : Group
{
    [Field(Required = true)] public Figure petInFarm = null!;
    [Field(Required = true)] public Image ring = null!;
    [Field(Required = true)] public Panel tag = null!;
    [Field(Required = true)] public Text txtPetName = null!, txtPetRarity = null!, txtPetLevel = null!, line = null!;
    [Field(Required = true)] public Button touch = null!, buttonPetLevelReverse = null!;

    /// <summary>Snacks of a meal, how far they fly and how high, and seconds for that and between two.</summary>
    const int snacks = 3;
    const float way = 330, arc = 170, flight = .35f, gap = .12f;

    /// <summary>So many things a pet says about its food.</summary>
    const int yummy = 5;

    PetData? pet;

    public override void OnCreate()
    {
        base.OnCreate();
        touch.Clicked = Say;
        buttonPetLevelReverse.Clicked = AskReverse;
    }

    public void SetData(PetData pet)
    {
        // Compared before the field is overwritten. When the same pet is set again, say after a
        // level up, the words it has just spoken stay.
        var isOther = this.pet != pet;
        this.pet = pet;
        petInFarm.rig = PetListService.GetRig(pet.petId);
        ring.picture = $"Graphics/PetRarityBorder/pet_rarity_{(int)pet.rarity}";
        (txtPetName.text, txtPetRarity.text) = (PetService.GetLocalizeSetName(pet.petId), PetListService.GetLocalizePetRarity(pet.rarity));
        txtPetLevel.text = PetListService.GetLocalizePetLevel(pet.level);
        tag.colours = IconView.FrameColours((int)pet.rarity);
        buttonPetLevelReverse.Object.SetActive(PetLevelUpgradeService.CheckIsAbleToReverse(pet));
        if (isOther) line.text = PetService.GetLocalizePetDes(pet.petId);
    }

    /// <summary>With its own voice.</summary>
    public void Say()
    {
        // A pet without chatting data keeps its present line and makes no sound.
        if (pet == null || ChattingService.GetChattingData(pet.petId, ChattingType.Pet) is not { } data) return;
        SoundManager.Play($"pet_{pet.petId}");
        SayOneOf(data.contents.Select(key => Texts.Get("chatting", key)));
    }

    /// <summary>Not the same twice.</summary>
    void SayOneOf(IEnumerable<string> lines) => line.text = Rng.Game.Pick(lines.Where(text => text != line.text).ToArray());

    /// <summary>Snacks fly to it, and it likes them.</summary>
    public void Eat()
    {
        // All are started at once and each waits for its turn: they set off after 0, .12 and .24
        // seconds, and the last lands after about .59.
        for (var i = 0; i < snacks; i++) Toss(i).Forget("A snack");
        SayOneOf(Enumerable.Range(0, yummy).Select(number => Texts.Get("pet", $"fed_{number}")));
    }

    async Task Toss(int number)
    {
        await Wait.Seconds(number * gap, Clock.Unscaled, WhileActive);
        var snack = new SceneObject("snack", Object).Add<Image>();
        (snack.picture, snack.anchor, snack.y, snack.width, snack.height) = ("snack", Anchor.Bottom, -220, 84, 84);
        // Even numbers come from one side and odd ones from the other: (330, 165), then (-330,
        // 165).
        var from = new Vector2(number % 2 == 0 ? way : -way, way / 2);
        // The first term leads straight to zero. The second bends the path: it is 0 at both ends
        // and 170 at t = .5, where snack 0 is at (165, -87.5). Linear easing keeps t even, so the
        // curve alone shapes the flight.
        Tween.Run(snack.Object, 0f, 1f, flight, t => snack.Object.LocalPosition = from * (1 - t) - new Vector2(0, 4 * arc * t * (1 - t))).With(Ease.Linear).On(Clock.Unscaled).Then(() =>
        {
            snack.Object.Destroy();
            petInFarm.Object.Swell(1.14f, .25f);
        });
    }

    void AskReverse()
    {
        // Held apart from the field, so that the answer concerns the pet that was asked about even
        // if another has been set meanwhile.
        var asked = pet!;
        UILoader.ShowModal(ModalKey.ConfirmWithReward, new ConfirmWithRewardProperty(Texts.Get("pet", "confirm_reverse_title"), Texts.Get("pet", "confirm_reverse_content"),
            [.. PetLevelUpgradeService.GetListRewardReverse(asked)], () => PetLevelUpgradeService.Reverse(asked)) { isHarmful = true }).Forget("Whether a pet starts over");
    }
}
