namespace Lanternhold;

/// <summary>
/// Says which classes of the same family come before this one when all are gone through: <c>[After(typeof(BuildingService))]</c>.
/// On the base of a family it says who comes before everybody else.
/// </summary>
[AttributeUsage(AttributeTargets.Class, AllowMultiple = true)]
public sealed class AfterAttribute(params Type[] others) : Attribute
{
    public Type[] Others { get; } = others;
}
