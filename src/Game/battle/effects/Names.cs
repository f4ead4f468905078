namespace Lanternhold;

public static partial class EventName
{
    public static partial class GamePlay
    {
        public static class Effect
        {
            public const string
                UnitFear = "UnitFear", UnitRemoveFear = "UnitRemoveFear", UnitPoison = "UnitPoison", UnitBurningDOT = "UnitBurningDOT",
                RemoveUnitSlow = "RemoveUnitSlow", UnitSlow = "UnitSlow", UnitRemovePoison = "UnitRemovePoison",
                UpdateStackPoison = "UpdateStackPoison", UnitRemoveBurningDOT = "UnitRemoveBurningDOT",
                UpdateStackBurningDOT = "UpdateStackBurningDOT", AddEffect = "AddEffect";
        }
    }
}

public static partial class EnumBase
{
    public enum EffectGroupID { Buff = 1, CrowControl = 2, DOT = 4, DOTStack = 5 }

    public enum EffectID
    {
        Channeling = 1, Stun = 2, LifeSteal = 3, InvincibleShield = 4, Shield = 5, Freeze = 6, Haste = 7, Burning = 9, Slow = 10, Poison = 11,
        Fear = 12, BurningNoVfx = 13, TimeStop = 14, InvincibleShield2 = 15, BlockDamage = 16, BurningDOT = 17, Root = 18, PoisonUnique = 19,
        Poison22009AutoStack = 20, ReduceDamage = 21,
    }
}
