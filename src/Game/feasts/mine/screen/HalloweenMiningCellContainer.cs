namespace Lanternhold;

/// <summary>
/// Something in the mine, as it is seen and pressed. What it is says its template, "Halloween/mining_cell_container_" and the number of its row:
/// a field breaks and comes as its figure does, everything else shrinks and grows.
/// </summary>
public sealed class HalloweenMiningCellContainer : Button
{
    const float comes = .3f, goes = .18f, broken = .7f;

    /// <summary>There are so many drawings of earth.</summary>
    const int looks = 5;

    /// <summary>What breaks when it is a field.</summary>
    [Field] public Figure? field;
    /// <summary>It gives way under the finger, before that is let go.</summary>
    [Field] public Element? cracks;
    /// <summary>What lies there to be taken, and how much.</summary>
    [Field] public Image? thing;
    [Field] public Text? amount;
    /// <summary>It counts twice.</summary>
    [Field] public Element? containerX2Reward;
    /// <summary>Shines when nothing lies on it any more.</summary>
    [Field] public Element? vfxRarity;
    /// <summary>What it costs, where that is worth saying.</summary>
    [Field] public Text? cost;
    /// <summary>The price of a film.</summary>
    [Field] public Text? film;
    /// <summary>What is heard when it gives way.</summary>
    [Field(Names = typeof(Sound))] public string taken = "";

    HalloweenMiningCellType type;

    public override void OnCreate()
    {
        base.OnCreate();
        if (cracks == null) return;
        Touch.Down = _ => cracks.Object.SetActive(true);
        Touch.Up = _ => cracks.Object.SetActive(false);
    }

    public void SetData(HalloweenMiningCellData cell, float side)
    {
        var config = HalloweenMiningService.GetCellConfig(cell.cellType);
        var (row, column) = HalloweenMiningService.Board.GetRowColId(cell.positionId);
        (anchorMin, anchorMax) = (Vector2.Zero, Vector2.Zero);
        (width, height) = (config.cellSizeColumnCount * side, config.cellSizeRowCount * side);
        (x, y) = (column * side + width / 2, row * side + height / 2);
        type = cell.cellType;
        field?.level = 1 + (cell.positionId * 3 + row) % looks;
        if (config.arrReward is [var reward, ..])
        {
            thing?.picture = reward.GetResource().ResourceKey;
            amount?.text = reward.resNumber > 1 ? U.FormatAmount(reward.resNumber) : "";
        }
        film?.text = AdsService.Price.Text;
        cost?.text = $"{config.baseNumberPickaxeRequire}";
    }

    /// <summary>It still looks like what is there.</summary>
    public bool Shows(HalloweenMiningCellData cell) => type == cell.cellType;

    public void UpdateView(HalloweenMiningCellData cell, bool isOpen)
    {
        vfxRarity?.Object.SetActive(isOpen);
        containerX2Reward?.Object.SetActive(HalloweenMiningService.GetIsX2RewardAtPosition(cell.positionId));
    }

    public void Appear()
    {
        if (field != null) field.Play("Appear").Forget("A field comes");
        else
        {
            Object.LocalScale = new(.01f);
            Object.ScaleTo(1, comes).With(Ease.OutBack).On(Clock.Unscaled);
        }
    }

    /// <summary>Goes to pieces, or is taken away, and is no more.</summary>
    public async Task Break(bool isHeard = true)
    {
        interactable = false;
        // what it has covered can be pressed at once
        Touch.Wants = static _ => false;
        if (isHeard && taken != "") SoundManager.Play(taken);
        if (field != null)
        {
            field.Play("Break").Forget("A field goes");
            await Wait.Seconds(broken, Clock.Unscaled, WhileAlive);
        }
        else
        {
            Object.ScaleTo(.01f, goes).With(Ease.InBack).On(Clock.Unscaled);
            await Wait.Seconds(goes, Clock.Unscaled, WhileAlive);
        }
        Object.Destroy();
    }
}
