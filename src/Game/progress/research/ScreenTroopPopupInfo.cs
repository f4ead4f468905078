namespace Lanternhold;

public sealed record ScreenTroopPopupInfoProperty(int unitId) : IModalProperty;

/// <summary>Introduces a troop: how it fights, and what it is worth by night with all that is found out.</summary>
public sealed class ScreenTroopPopupInfo : ModalGeneric<ScreenTroopPopupInfoProperty>
{
    [Field(Required = true)] public Figure figure = null!;
    [Field(Required = true)] public Text textTroopName = null!, textTroopType = null!, textTroopDes = null!, textHpValue = null!, textAtkValue = null!, textAtkSpeedValue = null!, textMoveSpeedValue = null!;

    protected override void OnPropertySet()
    {
        var troop = Property.unitId;
        (figure.rig, figure.clip) = ($"unit-{troop}", "Attack");
        (textTroopName.text, textTroopDes.text) = (Texts.Get("unit", $"unit_{troop}"), Texts.Get("unit", $"unit_{troop}_des"));
        textTroopType.text = Texts.Get("unit", U.IsMeleeTroop(troop) ? "melee_troop" : "range_troop");
        if (BuildingResearchStatViewService.GetStatCollection(troop) is not { } stats) return;
        textHpValue.text = U.FormatStrength(stats.GetValue(RPGStatType.Health));
        textAtkValue.text = U.FormatStrength(stats.GetValue(BuildingResearchStatViewService.GetDamage(stats)));
        textAtkSpeedValue.text = U.FormatStat(stats.GetValue(RPGStatType.AttackSpeed));
        textMoveSpeedValue.text = U.FormatStat(stats.GetValue(RPGStatType.MoveSpeed));
    }
}
