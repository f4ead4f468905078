namespace Lanternhold;

public static partial class ModalKey { public const string Chances = "screen_chances", PurchaseCostIncrease = "screen_purchase_cost_increase"; }
