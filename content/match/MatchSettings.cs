namespace Game.Content;

/// <summary>The client's settings for a match: numbers, colours and templates.</summary>
public sealed class MatchSettings : ContentPart
{
    public override void Build(Pack pack)
    {
        var settings = new SceneObject("InGameSettings").Add<InGameSettingsManager>();
        settings.stageCenterPos = Vector3.Zero;
        settings.stageQuarterLeftPos = new Vector3(-15, 0, 0);
        settings.stageQuarterRightPos = new Vector3(15, 0, 0);
        settings.fieldItemPutPositionY = 0.02f;
        settings.ghostSettings.ghostMaterial = PlayerLook.Ghost;
        settings.objectSettings.highlightSettings.highLightMaterial = WorldMaterials.Highlight;
        settings.objectSettings.highlightSettings.highLightMaxDistance = PlayerMotionEvents.Reach + PropTemplate.TrunkRadius; // nothing is slimmer
        PlayerLook.Fill(settings.playerObject);
        Fill(settings.playerObject);
        // As shares of 300 pixels: how far the stick on the screen reaches
        (settings.selfController.moveDragMin, settings.selfController.moveDragMax) = (0.04f, 0.29f);
        // A dropped item can't be picked up again for this many seconds. The time must be longer than the server takes to
        // answer; otherwise the item jumps back into the bag.
        settings.selfController.invalidItemContactTime = 1;
        // Short enough that players feel the pause but don't see it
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
        player.attackMoveRate = 0.8f; // otherwise nobody would strike who runs away
        // Players swing the weapon of their speciality faster, and it glitters.
        player.specialtyWeaponEffectPrefab = new EffectBuilder("specialty_weapon").Motes("white", 5, 0.3f, 0.8f, 0.05f, 0.1f).FinishLoop();
        player.specialtyWeaponAnimSpeeds = [1, Limits.FavouriteSpeed, Limits.FavouriteSpeed, Limits.FavouriteSpeed, Limits.FavouriteSpeed];
        player.specialtyWeaponFxColors = [.. Enumerable.Repeat(UIColors.Specialty[^1], 5)];
    }

    private static void Fill(InGameSettingsManager.CameraController camera)
    {
        // So far and high that the bag doesn't hide the way of a player who walks towards the camera
        camera.distance = 8.2f;
        camera.height = 3.3f;
        camera.bowHeight = 4.3f;
        camera.targeHeight = 1.1f;
        (camera.clairvoyanceHeight, camera.clairvoyanceDistance) = (30, 12);
        // With more swings each picture would show the other end of one, and the island would look double.
        camera.damageCemaraShakeParams =
        [
            new() { duration = 0.2f, power = 0.2f, freq = 2 },
            new() { duration = 0.3f, power = 0.4f, freq = 2 },
            new() { duration = 0.4f, power = 0.6f, freq = 3 },
        ];
    }

    private static void Fill(InGameSettingsManager.GameSetting game)
    {
        game.hitEffectName = "hit_player";
        game.goalReferencePosition = Cutscenes.RaftPlace;
        game.namePlate = WorldSigns.NamePlate();
        game.hpGauge = WorldSigns.Health();
        game.remainTimeGauge = WorldSigns.RemainTime();
        game.accessIcon = WorldSigns.ItemSign();
        game.deadGauge = WorldSigns.Rescue();
        game.loadingWall = LoadingWall();
        game.specialtyColors = UIColors.Specialty;
    }

    private static void Fill(InGameSettingsManager.BotPlayerSettings bots)
    {
        // Bots take somebody for the psychopath after two blows within four seconds. A single one can be an accident beside a tree.
        // Somebody taken for him by mistake has their trust again soon.
        bots.hateDownInterval = 1;
        bots.hateDownValue = 1;
        bots.psychopathRegardHateValue = 100;
        bots.recvAttackPlayerHateValue = 52;
        bots.lookAttackPlayerHateValue = 10;
        bots.lookAttackShipHateValue = 40;
        bots.notNearWhenNoticeAttackShipHateValue = 0; // who has seen nothing suspects nobody
        bots.recvNameStampHateValue = 30;
        bots.rescueTargetHateLimitValue = 53; // a stray blow is forgiven at once, two calls soon, and who was named after almost a minute
        bots.nearWarningHateValue = 5;
        bots.nearWarningHateValueLatterHalf = 10;
        bots.nearWarningHateValueCompleteRepair = 15;

        bots.playerSeachRange = 8;
        bots.materialSeachRange = 15;
        bots.itemSearchRange = 3; // what lies at their own tree
        bots.dangerSeachRange = 6;
        bots.attackRange = PlayerMotionEvents.Reach + PropTemplate.TrunkRadius; // players are as slim as trunks
        bots.attackRayRange = 1.2f;
        bots.arrivalDistance = 1.2f;
        bots.homeArrivalDistance = 2;
        bots.itemGetDistance = 0.8f;
        bots.keepDistanceRange = 4;
        bots.longrangeDistance = 25;
        // When the raft is hit, bots suspect players who strike this near to it. Those who only stand beside it along z are innocent.
        bots.shipAttackNearRange = 6;
        bots.shipAttackNearZ = 0;
        bots.shipAttackLookRange = 12;
        bots.shipAttackSearchArrowRange = 15;
        bots.psychopathChaseRangeFromShip = 8;
        bots.psychopathDefenceAreaRange = 200; // at a border he would turn round in every frame
        bots.notNearWhenNoticeAttackShipSeachRange = 25;

        bots.coopBoxSearchRange = 12;
        bots.coopBoxSearchExpandRange = 35; // as far as a bot runs while the call shows
        bots.coopBoxHelpStampAddRate = 50; // so a crew member always comes to who calls
        bots.coopBoxApproachRate_Drifters = 50;
        bots.coopBoxApproachRate_DriftersAtReturnHome = 30;
        bots.coopBoxApproachRate_Psychopath = 30;
        bots.coopBoxFailedInterval = 30;
        bots.coopBoxStayTime = 40;
        bots.coopBoxStaySendStampTime = 1; // soon, because people need the rest of the time to set out

        bots.psychopathModeProgress = 45;
        // In a new player's first match he strikes somebody once, names the new player half-way, and is dangerous when the raft is ready.
        // In between his clouds and mines tell that he is about. In the second match he soon strikes everybody.
        (bots.tutorial1ActionAProgress, bots.tutorial1ActionBProgress) = (15, 45);
        (bots.tutorial2ActionAProgress, bots.tutorial2ActionBProgress) = (5, 30);
        bots.isWeakBotPsychopathUseSkill = true;

        bots.sendStampIntervalTime = 6;
        bots.replyConditionRemainTime = 120;
        bots.replyConditionRepairProgress = 50;
        bots.replyConditionRate = 50;
        bots.longrangeModeRate = 50; // percent of the draws that give no such bot
        bots.useCapsuleBaseTime = 60;
        bots.useCapsuleRandomRangeTime = 60;
        // From here on nobody follows him far from the raft: he can run, rest and come back. Before, bots also come home when the raft is struck.
        bots.chasePsychopathFarFromShipRemainTime = 120;
        bots.chasePsychopathFarFromShipGaugeProgress = 101;
        bots.dontChasePsychopathRemainTime = 10;
        (bots.nearWarningLatterHalfGaugeProgress, bots.nearWarningStartRemainTime) = (50, 90);
        // Percent of the frames in which a bot lets somebody stand beside it whom it trusts less. With less than 100 bots would take a crew member
        // for the psychopath within seconds after one stray blow, and with two different numbers they would know who he is.
        (bots.nearWarningRateForDrifters, bots.nearWarningRateForPsychopath) = (100, 100);
        bots.failedChangeExploreCount = 5;
        bots.failedSearchIgnoreTime = 10;
        bots.forceSearchDirectionCount = 2;
        (bots.mineSkillUseWaitlRange, bots.smokeSkillUseWaitlRange) = (60, 60);
        (bots.randomHitDriftersBotToDriftersBot, bots.randomHitDriftersBotToDriftersBotAtPlayerPsychopath) = (10, 5);
        bots.isWeakBotAddHate = true; // otherwise the bots of a new player would not see who strikes them
        (bots.navMeshAgent, bots.botNav) = (Walker(), BotNavigation());
        // Twice the size of a stage, so that the ground around a bot always reaches to the other end.
        bots.stageBotNavSize = [.. Stages.StagePlaces.All.Select(static _ => new Vector2(124, 84))];
    }

    /// <summary>The agent that moves a bot.</summary>
    private static NavigationAgent Walker()
    {
        var agent = new SceneObject("BotAgent").Add<NavigationAgent>();
        agent.Speed = 2.5f;
        agent.Acceleration = 20;
        agent.StoppingDistance = 0.1f;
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

    /// <summary>Four invisible walls, two metres apart, that keep a player in place while others load.</summary>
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
