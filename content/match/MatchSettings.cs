namespace Game.Content;

/// <summary>The numbers, colours and templates that tune a match.</summary>
public sealed class MatchSettings : ContentPart
{
    public override void Build(Pack pack)
    {
        var settings = new SceneObject("InGameSettings").Add<InGameSettingsManager>();
        (settings.stageCenterPos, settings.stageQuarterLeftPos, settings.stageQuarterRightPos) = (Vector3.Zero, new Vector3(-15, 0, 0), new Vector3(15, 0, 0));
        settings.fieldItemPutPositionY = 0.02f;
        settings.ghostSettings.ghostMaterial = PlayerLook.Ghost;
        settings.objectSettings.highlightSettings.highLightMaterial = WorldMaterials.Highlight;
        PlayerLook.Fill(settings.playerObject);
        Fill(settings.playerObject);
        // Of 300 pixels: as far as the stick on the screen reaches
        (settings.selfController.moveDragMin, settings.selfController.moveDragMax) = (0.04f, 0.29f);
        // A dropped item can't be picked up again for this many seconds. The time must be longer than the server takes to
        // answer; otherwise the item jumps back into the bag.
        settings.selfController.invalidItemContactTime = 1;
        // So short that players feel it but don't see it
        settings.selfController.hitStopParams = [new() { duration = 0.07f }, new() { duration = 0.11f }, new() { duration = 0.16f }];
        settings.actionObject.rotationSmoothAngleSpeedMax = 1080;
        Fill(settings.cameraController);
        Fill(settings.gameSetting);
        Fill(settings.botPlayerSettings);
        pack.Add("xor/one/setting/ingamesetting", settings.Owner);
    }

    private static void Fill(InGameSettingsManager.PlayerObject player)
    {
        player.selfMarkPrefab = WorldSigns.SelfMark();
        // Players who know a weapon swing it faster, and it glitters. None: 1.
        player.specialtyWeaponEffectPrefab = new EffectBuilder("specialty_weapon").Motes("white", 5, 0.3f, 0.8f, 0.05f, 0.1f).FinishLoop();
        player.specialtyWeaponAnimSpeeds = [1, Limits.FavouriteSpeed, Limits.FavouriteSpeed, Limits.FavouriteSpeed, Limits.FavouriteSpeed];
        player.specialtyWeaponFxColors = [Color.White, UIColors.Foam, UIColors.Gold, UIColors.Ember, UIColors.MossLight];
    }

    private static void Fill(InGameSettingsManager.CameraController camera)
    {
        (camera.distance, camera.height, camera.bowHeight, camera.targeHeight) = (7.4f, 2.9f, 3.9f, 1.4f);
        (camera.clairvoyanceHeight, camera.clairvoyanceDistance) = (30, 12);
    }

    private static void Fill(InGameSettingsManager.GameSetting game)
    {
        (game.hitEffectName, game.missEffectName) = ("hit_player", "miss");
        game.goalReferencePosition = Cutscenes.RaftPlace;
        game.namePlate = WorldSigns.NamePlate();
        game.hpGauge = WorldSigns.Health();
        game.remainTimeGauge = WorldSigns.RemainTime();
        game.accessIcon = WorldSigns.AccessIcon();
        game.deadGauge = WorldSigns.Rescue();
        game.loadingWall = LoadingWall();
        game.specialtyColors = [UIColors.Cream, UIColors.Rarity[1], UIColors.Gold, UIColors.Ember];
    }

    private static void Fill(InGameSettingsManager.BotPlayerSettings bots)
    {
        // Two blows in short order make a psychopath, and a minute of peace unmakes him. One can be an accident beside a tree.
        (bots.hateDownInterval, bots.hateDownValue, bots.psychopathRegardHateValue) = (1, 1, 100);
        (bots.recvAttackPlayerHateValue, bots.lookAttackPlayerHateValue, bots.lookAttackShipHateValue) = (55, 20, 40);
        (bots.notNearWhenNoticeAttackShipHateValue, bots.recvNameStampHateValue, bots.rescueTargetHateLimitValue) = (5, 30, 60);
        (bots.nearWarningHateValue, bots.nearWarningHateValueLatterHalf, bots.nearWarningHateValueCompleteRepair) = (5, 10, 15);

        (bots.playerSeachRange, bots.materialSeachRange, bots.itemSearchRange, bots.dangerSeachRange) = (8, 15, 6, 6);
        (bots.attackRange, bots.attackRayRange, bots.arrivalDistance, bots.homeArrivalDistance) = (1.8f, 1.2f, 1.2f, 2);
        (bots.itemGetDistance, bots.keepDistanceRange, bots.longrangeDistance) = (0.8f, 4, 25);
        // Players this near to the raft in z are suspects when it is hit.
        (bots.shipAttackNearRange, bots.shipAttackNearZ, bots.shipAttackLookRange, bots.shipAttackSearchArrowRange) = (6, 1.5f, 12, 15);
        (bots.psychopathChaseRangeFromShip, bots.psychopathDefenceAreaRange, bots.notNearWhenNoticeAttackShipSeachRange) = (12, 10, 25);

        (bots.coopBoxSearchRange, bots.coopBoxSearchExpandRange, bots.coopBoxHelpStampAddRate) = (12, 25, 30);
        (bots.coopBoxApproachRate_Drifters, bots.coopBoxApproachRate_DriftersAtReturnHome, bots.coopBoxApproachRate_Psychopath) = (50, 30, 30);
        (bots.coopBoxFailedInterval, bots.coopBoxStayTime, bots.coopBoxStaySendStampTime) = (30, 15, 3);

        bots.psychopathModeProgress = 45;

        (bots.sendStampIntervalTime, bots.replyConditionRemainTime, bots.replyConditionRepairProgress, bots.replyConditionRate) = (6, 120, 50, 50);
        (bots.longrangeModeRate, bots.useCapsuleBaseTime, bots.useCapsuleRandomRangeTime) = (50, 60, 60);
        (bots.chasePsychopathFarFromShipRemainTime, bots.chasePsychopathFarFromShipGaugeProgress, bots.dontChasePsychopathRemainTime) = (60, 50, 10);
        (bots.nearWarningLatterHalfGaugeProgress, bots.nearWarningStartRemainTime) = (50, 90);
        (bots.nearWarningRateForDrifters, bots.nearWarningRateForPsychopath) = (90, 60);
        (bots.failedChangeExploreCount, bots.failedSearchIgnoreTime, bots.forceSearchDirectionCount) = (5, 10, 2);
        (bots.mineSkillUseWaitlRange, bots.smokeSkillUseWaitlRange) = (60, 60);
        (bots.randomHitDriftersBotToDriftersBot, bots.randomHitDriftersBotToDriftersBotAtPlayerPsychopath) = (10, 5);
        (bots.navMeshAgent, bots.botNav) = (Walker(), BotNavigation());
        // Twice a stage: the ground around a bot always reaches to its other end.
        bots.stageBotNavSize = [.. Stages.StagePlaces.All.Select(static _ => new Vector2(124, 84))];
    }

    /// <summary>How bots walk.</summary>
    private static NavigationAgent Walker()
    {
        var agent = new SceneObject("BotAgent").Add<NavigationAgent>();
        (agent.Speed, agent.Acceleration, agent.StoppingDistance) = (2.5f, 20, 0.1f);
        return agent;
    }

    /// <summary>The component that measures the ground around a bot. Fixed things are obstacles, other players are not.</summary>
    private static InGameBotNav BotNavigation()
    {
        var navigation = new SceneObject("BotNavigation") { ActiveSelf = false }.Add<InGameBotNav>();
        navigation.surface = navigation.Add<NavigationSurface>();
        (navigation.surface.Size, navigation.surface.LayerMask) = (new Vector3(20, 10, 20), 1);
        return navigation;
    }

    /// <summary>Four walls, two metres apart, that keep a player in place. Nobody sees them.</summary>
    private static SceneObject LoadingWall()
    {
        const float reach = 1, height = 3, width = 0.4f;
        var wall = new SceneObject("LoadingWall");
        foreach (var side in (ReadOnlySpan<Vector3>)[Vector3.UnitX, -Vector3.UnitX, Vector3.UnitZ, -Vector3.UnitZ])
        {
            var box = wall.Add<BoxCollider>();
            box.Center = side * (reach + width / 2) + new Vector3(0, height / 2, 0);
            box.Size = side.X != 0 ? new Vector3(width, height, reach * 2 + width * 2) : new Vector3(reach * 2 + width * 2, height, width);
        }
        return wall;
    }
}
