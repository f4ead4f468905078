namespace Lanternhold;

/// <summary>
/// Where pictures and templates are. A value that ends in "/", "_" or a stem is completed by its user with a name or an id;
/// the marks {0} and {1} are filled by text formatting.
/// </summary>
public static class PathResourceUtils
{
    public const string
        hiddenRewardIcon = "Graphics/IconHiddenReward/hidden_reward_{0}",
        iconBgSlot = "Graphics/IconBuildGround/icon_",
        iconBuildingResearchInfo = "Graphics/IconBuildingResearchInfo/icon_research_",
        iconStrait = "Graphics/IconTrait/",
        iconMaps = "Graphics/IconMaps/",
        iconResources = "Graphics/IconCurrency/currency_icon_{0}",
        iconItems = "Graphics/IconItems/4{0}",
        iconDailyChallengeMutator = "Graphics/IconDailyChallengeMutators/mutator_{0}",
        iconItemRarityUpgrade = "Graphics/IconItemRarityUpgrade/icon_circle_rarity_{0}",
        iconItemGrade = "Graphics/IconItemGrade/icon_grade_",
        iconRarity = "Graphics/IconRarity/icon_rarity_{0}",
        petIconRarity = "Graphics/PetRarityTag/icon_rarity_{0}",
        petNameRarity = "Graphics/PetNameRarity/icon_petname_rarity_{0}",
        iconCircleRarity = "Graphics/IconItemRarityUpgrade/icon_circle_rarity_{0}",
        iconCards = "Graphics/IconCards/{0}",
        IconEasterEggEventCard = "Graphics/IconEasterEggEventCard/easteregg_card_info_{0}",
        iconShrines = "Graphics/IconShrines/{0}",
        iconRelics = "Graphics/IconRelics/{0}",
        iconBlessCurse = "Graphics/IconBlessCurse/{0}",
        iconEnemy = "Graphics/IconEnemy/unit_",
        iconEffects = "Graphics/IconEffects/icon_effect_{0}",
        iconBorderCards = "Graphics/IconCardCommon/card_border_{0}",
        iconLevelBorderCards = "Graphics/IconCardCommon/card_level_frame_{0}",
        iconBuildingResearches = "Graphics/IconTrait/",
        iconBuildingTabResearches = "Graphics/IconBuildingResearchTab/icon_tab_building_research_{0}",
        iconDifficultyCards = "Graphics/IconDifficulties/icon_difficulty_{0}",
        iconTroopPreview = "Graphics/IconTroopPreview/",
        iconBuilding = "Graphics/IconBuilding/unit_",
        iconBuildingSet = "Graphics/IconBuilding/BuildingSet/Set_{0}/unit_",
        iconFusion = "Graphics/IconFusions/",
        iconStatistic = "Graphics/IconStatistic/icon_",
        iconStatGame = "Graphics/IconStat/iconStat_",
        iconFeatures = "Graphics/IconMain/feature_",
        iconMutator = "Graphics/IconMutator/mutator_",
        iconStory = "Graphics/IconStory/",
        iconFavor = "Graphics/IconFavor/",
        iconSkill = "Graphics/IconSkill/icon_skill_4",
        iconTroop = "Graphics/IconTroop/unit_",
        iconRawPackGem = "Graphics/IconRawPack/Icon_raw_gem_",
        iconMapsDifficulty = "Graphics/IconFlagMap/flag_diff_",
        iconHeroSplash = "Graphics/IconHeroSplash/4",
        iconBannerWorldCampaign = "Graphics/IconBanner/",
        iconEnvironments = "Graphics/IconEnvironment/icon_environment_{0}",
        CardFrontRarity = "Graphics/IconBlackFriday/card_front_rarity_{0}",
        CardBackRarity = "Graphics/IconBlackFriday/card_back_rarity_{0}",
        ShopHeroPack = "Graphics/IconShopHeroPack/shop_hero_pack_icon_{0}",
        DailyChallengeMutatorIcon = "Graphics/IconDailyChallengeMutators/mutator_{0}",
        iconDailyChallengeRanking = "Graphics/IconDailyChallengeRanking/icon_rank_{0}",
        iconDailyChallengeBgTop = "Graphics/IconDailyChallengeRanking/icon_ranking_top_{0}",
        iconAbility = "Graphics/IconAbility/icon_unit_{0}_ability_{1}",
        iconRabbitCardInfo = "Graphics/IconRabbitCard/rabbit_card_info_{0}",
        iconGuild = "Graphics/IconGuilds/{0}",
        iconGuildPremium = "Graphics/IconGuilds/{0}_premium",
        iconGuildPath = "Graphics/IconGuilds",
        iconRabbitReskinCardInfo = "Graphics/IconRabbitReskinCard/rabbit_card_info_{0}",
        iconSetBuildingSet = "Graphics/IconBuildingSet/IconSet/set_{0}",
        iconBuildingSetTransparent = "Graphics/IconBuildingSet/Set_{0}_transparent/unit_{1}_{2}",
        iconBuildingSetDecor = "Graphics/IconBuildingSet/IconDecor/set_{0}_decor_{1}",
        easterEggNodeTypeIcon = "Graphics/IconEasterEggNode/node_{0}",
        iconBossGuildPassive = "Graphics/IconBossGuildPassive/passive_{0}",
        iconItemRaity = "Graphics/IconItemRarity/icon_item_rarity_{0}",
        IconEasterEggReskinEventCard = "Graphics/IconEasterEggReskinEventCard/easteregg_card_info_{0}",
        easterEggReskinNodeTypeIcon = "Graphics/IconEasterEggReskinNode/node_{0}",
        iconMiniMap = "Graphics/IconMiniMap/icon_preview_{0}",
        PetRarityBorder = "Graphics/PetRarityBorder/pet_rarity_{0}",
        IconPetRarityPassive = "Graphics/PetRarity_Passive/icon_rarity_{0}",
        PetPassiveRarity = "Graphics/PetPassiveRarity/icon_passive_pet_rarity_{0}",
        IconPet = "Graphics/IconPet/{0}",
        IconPetFragment = "Graphics/IconPetFragment/{0}",
        iconPetCardInfo = "Graphics/IconPetCard/icon_cake_{0}",
        iconMapBackGround = "Graphics/IconMaps/island_world_{0}_map_{1}",
        iconMapsDifficultyBoss = "Graphics/IconFlagMap/flag_diff_boss_",
        iconMapsDifficultyBossDisable = "Graphics/IconFlagMap/flag_disable",
        iconFishMidAutumn = "Graphics/IconFishMidAutumn/icon_fish_{0}",
        iconKingFishShow = "Graphics/IconFishMidAutumn/icon_king_fish_show_{0}",
        iconRod = "Graphics/MidAutumnRod/rod_{0}",
        iconRarityFish = "Graphics/IconRarityFish/icon_rarity_{0}",
        iconLake = "Graphics/IconLake/icon_lake_{0}",
        iconHalloweenBgTop = "Graphics/IconHalloweenRanking/icon_ranking_top_{0}",
        homeBannerGathering = "Graphics/BannerGathering/banner_gathering_{0}",
        homeBannerEvent = "Graphics/BannerStory/banner_deco_event_{0}",
        iconMiniGameCampain = "Graphics/IconMiniGameCampain/icon_mini_game_{0}",
        iconLabelRarityCard = "Graphics/IconLabelCard/icon_label_card_{0}",
        iconStoryPreview = "Graphics/EventStoryPreview/story_{0}_{1}",
        iconBuffMiniGameFishing = "Graphics/IconBuffMinigame/icon_buff_mini_game_fishing_{0}",
        iconStagePreBattle = "Graphics/IconStage/icon_stage_{0}",
        iconPetPassiveRarity = "Graphics/PetPassiveRarity/icon_passive_pet_rarity_{0}";

    public const string
        pathEffect = "GamePlay/Effect/effect_{0}",
        pathUnit = "GamePlay/Unit/",
        pathHiddenReward = "GamePlay/HiddenReward/",
        pathIndicators = "GamePlay/Indicators/",
        pathMap = "GamePlay/Maps/map_loader/",
        pathMapAstar = "GamePlay/Maps/map_astar/",
        pathDecorMap = "GamePlay/Maps/map_decor/",
        pathRadar = "GamePlay/Radars/",
        pathBuildings = "GamePlay/Building/{0}",
        pathBuildingSets = "GamePlay/Building/Sets/Set{0}/{1}",
        pathMount = "GamePlay/Mount/4{0}",
        pathEventStory = "GamePlay/Story/Event/",
        pathLogicStory = "GamePlay/Story/LogicPrefab/",
        pathCharacter = "GamePlay/Character/4{0}",
        pathWeaponInGame = "GamePlay/Weapon/4{0}",
        dmgTxt = "GamePlay/Misc/DmgText",
        pathExplosion = "GamePlay/Explosion/{0}",
        pathWeapon = "GamePlay/Item/Item{0}/{1}",
        pathPetVfx = "GamePlay/VFX/VFX_pet/{0}/{1}",
        pathBossAbility = "GamePlay/VFX/VFX_ability/{0}/{1}",
        pathTroopVfx = "GamePlay/VFX/VFX_troop/troop_{0}/troop_{0}_{1}",
        pathWeaponCopy = "GamePlay/Item/ItemCopy/{0}",
        pathFavor = "GamePlay/Favor/{0}",
        pathBuildingSkill = "GamePlay/Building/{0}",
        pathCard = "GamePlay/Cards/",
        prefabMapMainMenuPath = "GamePlay/Maps/map_main_menu",
        prefabRelicAdventure = "GamePlay/Adventure/Relic/relic_",
        pathEnvironments = "GamePlay/Environment/environment_{0}",
        pathEnvironmentEffect = "GamePlay/Environment/environment_{0}_{1}",
        dailyChallengeMutator = "GamePlay/DailyChallengeMutator/{0}",
        pathBuildingSet = "GamePlay/BuildingSet/building_set_{0}",
        pathBuildingSetEffect = "GamePlay/BuildingSet/building_set_{0}_{1}",
        prefabPetController = "GamePlay/Pet/pet_controller_{0}";

    public const string
        prefabHalloweenCellContainer = "Halloween/mining_cell_container_{0}",
        prefabHalloweenRadarPreviewContainer = "Halloween/mining_radar_preview_container_{0}",
        prefabHalloweenFx = "Halloween/Fx/{0}";

    public const string
        adventureHeroPacCollectionPaths = "Collection/adventure_mode/adventure_hero_pack_collection",
        ShopDailyChallengeHeroPack = "Collection/shop/daily_challenge_hero_pack";

    public const string
        iconTotalPoint = "IconPoint/icon_point_minigame_{0}",
        iconDesRewardPointMinigame = "IconPoint/icon_des_reward_point_minigame_{0}";

    public const string
        prefabPath = "Prefabs/",
        dailyChallengeHeroPackPrefab = "Prefabs/UI/Shop/daily_challenge_hero_pack_view_{0}";

    public const string
        homeDecorUnit = "DecoReplace/deco_replace_{0}";

    public const string
        homeUnitViewEvent = "Event/deco_event_{0}";

    public const string
        homeUnitViewGatheringSpot = "GatheringSpot/deco_resource_{0}";

    public const string
        iconHolderPoint = "IconHolderPoint/icon_holder_point_{0}";

    public const string
        pathMaterial = "Materials/";

    public const string
        petInFarm = "PetInFarm/{0}";

    public const string
        pathScreen = "Screen/";

    public const string
        BlessingIcon = "ShrineIcon/";
}
