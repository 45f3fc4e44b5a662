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
        // Short enough to be felt, not seen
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
        // Whoever knows a weapon swings it faster. None: 1.
        player.specialtyWeaponAnimSpeeds = [1, 1.25f, 1.25f, 1.25f, 1.25f];
        player.specialtyWeaponFxColors = [Color.White, UIColors.Foam, UIColors.Gold, UIColors.Ember, UIColors.MossLight];
    }

    private static void Fill(InGameSettingsManager.CameraController camera)
    {
        (camera.distance, camera.height, camera.bowHeight, camera.targeHeight) = (7.4f, 2.9f, 3.9f, 1.4f);
        (camera.clairvoyanceHeight, camera.clairvoyanceDistance) = (12, 0.5f);
    }

    private static void Fill(InGameSettingsManager.GameSetting game)
    {
        game.hitEffectName = "hit_player";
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
        (bots.hateDownInterval, bots.hateDownValue, bots.psychopathRegardHateValue) = (5, 2, 100);
        (bots.recvAttackPlayerHateValue, bots.lookAttackPlayerHateValue, bots.lookAttackShipHateValue) = (60, 40, 100);
        (bots.notNearWhenNoticeAttackShipHateValue, bots.recvNameStampHateValue, bots.rescueTargetHateLimitValue) = (10, 25, 60);
        (bots.nearWarningHateValue, bots.nearWarningHateValueLatterHalf, bots.nearWarningHateValueCompleteRepair) = (5, 10, 15);

        (bots.playerSeachRange, bots.materialSeachRange, bots.itemSearchRange, bots.dangerSeachRange) = (8, 10, 4, 5);
        (bots.attackRange, bots.attackRayRange, bots.arrivalDistance, bots.homeArrivalDistance) = (1.5f, 1, 0.6f, 1.5f);
        (bots.itemGetDistance, bots.keepDistanceRange, bots.longrangeDistance) = (0.6f, 4, 20);
        (bots.shipAttackNearRange, bots.shipAttackNearZ, bots.shipAttackLookRange, bots.shipAttackSearchArrowRange) = (4, 1.5f, 8, 12);
        (bots.psychopathChaseRangeFromShip, bots.psychopathDefenceAreaRange, bots.notNearWhenNoticeAttackShipSeachRange) = (12, 8, 15);

        (bots.coopBoxSearchRange, bots.coopBoxSearchExpandRange, bots.coopBoxHelpStampAddRate) = (8, 16, 30);
        (bots.coopBoxApproachRate_Drifters, bots.coopBoxApproachRate_DriftersAtReturnHome, bots.coopBoxApproachRate_Psychopath) = (40, 60, 20);
        (bots.coopBoxFailedInterval, bots.coopBoxStayTime, bots.coopBoxStaySendStampTime) = (20, 12, 3);

        (bots.sendStampIntervalTime, bots.replyConditionRemainTime, bots.replyConditionRepairProgress, bots.replyConditionRate) = (8, 120, 50, 40);
        (bots.longrangeModeRate, bots.useCapsuleBaseTime, bots.useCapsuleRandomRangeTime) = (50, 20, 40);
        (bots.chasePsychopathFarFromShipRemainTime, bots.chasePsychopathFarFromShipGaugeProgress, bots.dontChasePsychopathRemainTime) = (60, 70, 20);
        (bots.nearWarningLatterHalfGaugeProgress, bots.nearWarningStartRemainTime) = (50, 180);
        (bots.nearWarningRateForDrifters, bots.nearWarningRateForPsychopath) = (90, 50);
        (bots.failedChangeExploreCount, bots.failedSearchIgnoreTime) = (5, 10);
        (bots.mineSkillUseWaitlRange, bots.smokeSkillUseWaitlRange) = (60, 45);
        (bots.randomHitDriftersBotToDriftersBot, bots.randomHitDriftersBotToDriftersBotAtPlayerPsychopath) = (10, 5);
        bots.equipID_Arrow = Items.Bow;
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
