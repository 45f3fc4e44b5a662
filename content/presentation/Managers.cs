using static Game.SOUND_ID;

namespace Game.Content;

/// <summary>The templates of the managers of sound, effects and the main camera.</summary>
public static class Managers
{
    public static SceneObject[] All() => [Render(), Effects(), Sound()];

    public static SceneObject Render()
    {
        var manager = new SceneObject("RenderManager");
        var lens = new SceneObject("MainCamera") { Tag = "MainCamera" };
        lens.Transform.SetParent(manager.Transform, keepWorld: false);
        var camera = lens.Add<Camera>();
        camera.FieldOfView = 48;
        // In narrow windows the UI shrinks, and the world with it, so that both still fit together.
        camera.NarrowestAspect = Area.ScreenSize.X / Area.ScreenSize.Y;
        camera.Near = 0.2f;
        camera.Far = 1200;
        // The UI and its monitors have cameras of their own.
        camera.CullingMask = ~(1 << UIUtility.uiLayer | 1 << 8 | 1 << MonitorSceneContainer.assignLayerStart | 1 << MonitorSceneContainer.assignLayerEnd);
        var render = manager.Add<RenderManager>();
        render.mainCamera = camera;
        render.enablePerlinNoiseCamera = true;
        // Walking widens the view a little.
        render.smoothParam.movedFov = 52;
        render.noiseParam.noiseCoeff = 0.06f;
        var wind = new SceneObject("Wind").Add<SwingerWind>();
        wind.Transform.SetParent(manager.Transform, keepWorld: false);
        wind.Transform.LocalEuler = new Vector3(0, 65, 0);
        (wind.strength, wind.timeScale) = (0.14f, 0.35f);
        return manager;
    }

    private static SceneObject Effects()
    {
        var manager = new SceneObject("EffectManager");
        manager.Add<EffectManager>();
        return manager;
    }

    private static SceneObject Sound()
    {
        var manager = new SceneObject("SoundManager");
        var sounds = manager.Add<TZKSoundManager>();
        // Full volume up to the camera's distance from its player. Beyond that it falls quickly at first.
        sounds.sfxRollOffCurve = new Curve(new(0, 1), new(0.12f, 1), new(0.4f, 0.35f, -1.2f, -1.2f), new(1, 0));
        // All effects are made equally loud, so frequent ones are turned down here, and a friend who goes down is heard from afar.
        sounds.VolumeAdjustRate = 1;
        sounds.volumeSetting =
        [
            Rate(BGM_Title, 1.3f), Rate(BGM_OutGameHome, 1.3f), Rate(BGM_InGameMain, 1.04f), Rate(BGM_InGameHurryUp, 1.17f),
            Rate(ME_InGameResultWin, 1.3f), Rate(ME_InGameResultLose, 1.3f),
            Rate(SE_Button_S, 0.55f), Rate(SE_Button_M, 0.65f), Rate(SE_Button_L, 0.8f), Rate(SE_Tips, 0.8f),
            Rate(SE_AttackBareHands, 0.6f), Rate(SE_AttackKnife, 0.6f), Rate(SE_AttackHammer, 0.6f), Rate(SE_AttackBow, 0.6f),
            Rate(SE_HitObjectWood, 0.8f), Rate(SE_HitObjectStone, 0.8f), Rate(SE_HitObjectMachine, 0.7f),
            Rate(SE_GetItem, 0.7f), Rate(SE_GetEquip, 0.8f), Rate(SE_ShipRepair, 0.9f), Rate(SE_PlayerRevive, 0.8f), Rate(SE_BonusNotice, 0.9f),
            Rate(SE_CapsuleBuff, 0.9f), Rate(SE_CapsuleJump, 0.9f), Rate(SE_CapsuleGimmick, 0.9f),
            Rate(SE_ExpGauge, 0.4f), Rate(SE_ResultHelpCursorMove, 0.2f),
            Rate(SE_PlayerWeakness, 1.6f),
        ];
        return manager;
    }

    private static TZKSoundManager.SoundVolumeSetting Rate(SOUND_ID id, float rate) => new() { id = id, volumeRate = rate };
}
