namespace Lanternhold;

public static partial class EventName
{
    public static class ItemFusion
    {
        /// <summary>An item has eaten two others and grown.</summary>
        public static readonly Event FusionItemSuccess = new("FusionItemSuccess");
        /// <summary>An item gave back what it had eaten, or what its levels had cost.</summary>
        public static readonly Event GradeDownSuccess = new("GradeDownSuccess"), LevelDownSuccess = new("LevelDownSuccess");
    }
}

public static partial class ModalKey
{
    public const string MergeAllConfirm = "screen_merge_item_confirm", GradeDown = "screen_item_grade_down", ItemGrown = "screen_item_grown";
}
