namespace Lanternhold;

public static partial class EventName
{
    public static partial class GamePlay
    {
        public static class Effect
        {
            public static readonly Event<UnitBattleInterface>
                UnitFear = new("UnitFear"), UnitRemoveFear = new("UnitRemoveFear"), UnitPoison = new("UnitPoison"),
                UnitBurningDOT = new("UnitBurningDOT"), RemoveUnitSlow = new("RemoveUnitSlow"), UnitSlow = new("UnitSlow"),
                UnitRemovePoison = new("UnitRemovePoison"), UnitRemoveShield = new("UnitRemoveShield"), UnitRemoveBurningDOT = new("UnitRemoveBurningDOT");
            public static readonly Event<EffectBaseDelivery> UpdateStackPoison = new("UpdateStackPoison"), UpdateStackBurningDOT = new("UpdateStackBurningDOT");
            /// <summary>A shield has ended, with what it began with.</summary>
            public static readonly Event<EffectBaseDelivery> RemoveShield = new("RemoveShield");
            public static readonly Event<EffectBase> AddEffect = new("AddEffect");
        }
    }
}

public static partial class UnitEventName
{
    /// <summary>Somebody tried to hold it, and cannot.</summary>
    public static readonly Event Immune = new("Immune");

    public static readonly Event<EffectBase> RemoveEffect = new("RemoveEffect"), OnAddBurn = new("OnAddBurn");
    public static readonly Event<UnitBattleInterface> OnAddBurnToTarget = new("OnAddBurnToTarget");
    public static readonly Event
        Stun = new("Stun"), RemoveStun = new("RemoveStun"), Freeze = new("Freeze"), RemoveFreeze = new("RemoveFreeze"), Root = new("Root"), RemoveRoot = new("RemoveRoot"),
        ClearAttachVfx = new("ClearAttachVfx"), RemoveInvincibleShield = new("RemoveInvincibleShield"), RemoveInvincibleShield2 = new("RemoveInvincibleShield2");
    public static readonly Event<SceneObject> AttachVfxToUnitTransform = new("AttachVfxToUnitTransform");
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
