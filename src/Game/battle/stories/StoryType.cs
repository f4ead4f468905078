namespace Lanternhold;

/// <summary>The stories, by the numbers of their texts and icons.</summary>
public enum StoryType
{
    None = 0, SilverNow = 1, SilverEveryDay = 2, MultiplierSilverEnemy = 3, DoubleSilverHouse = 5, DoubleSilverFarm = 6, RandomHouseUpgrade = 7,
    ReduceHouseUpgradeCost = 8, BuildRandomTower = 9, UpgradeRandomTower = 10,
    Story11 = 11, Story12, Story13, Story14, Story15, Story16, Story17, Story18, Story19, Story20, Story21, Story22, Story23, Story24, Story25, Story26, Story27,
    Story30 = 30, Story31, Story32, Story33, Story34, Story35, Story36, Story37, Story38, Story39, Story40, Story41, Story42, Story43, Story44, Story45, Story46,
    Story47, Story48, Story49, Story50, Story51, Story52, Story53, Story54, Story55, Story56, Story57, Story58, Story59, Story60, Story61, Story62, Story63,
    Story64, Story65, Story67 = 67, ReduceBarrack = 70, ReduceAchery = 71,
}

/// <summary>What it costs to take something: nothing, or a film.</summary>
public enum PickStoryType { Free, Ads }
