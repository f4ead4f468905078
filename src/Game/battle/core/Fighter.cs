using System.Globalization;

namespace Lanternhold;

/// <summary>The body of a character. Its template names what it is: "unit_11001" is unit 11001 and looks like the rig "unit-11001".</summary>
public class Fighter : Unit
{
    [Field] public DamageType damageType;
    [Field] public List<UnitAttributeType> unitAttributeType = [];

    public readonly AttributeList attributeList = new();

    /// <summary>The same as <see cref="unitAttributeType"/>, as all units give it.</summary>
    public UnitAttributeType[] Attributes { get; private set; } = [UnitAttributeType.Normal];

    public override void OnAwake()
    {
        if (unitId == 0 && Object.Name.StartsWith("unit_", StringComparison.Ordinal)) _ = int.TryParse(Object.Name.AsSpan(5), NumberStyles.None, CultureInfo.InvariantCulture, out unitId);
        if (unitType == UnitType.None) unitType = U.GetUnitType(unitId);
        if (Get<Animator>() is { rig: "" } figure) figure.rig = $"unit-{unitId}";
        if (unitAttributeType.Count > 0) Attributes = [.. unitAttributeType];
    }

    // each life begins without what the last one was in the middle of
    public override void OnEnable() => attributeList.Init(this, Attributes);
    public override void OnDisable() => attributeList.Remove();
}
