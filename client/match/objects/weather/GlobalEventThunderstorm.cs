/*
 * Runs a storm from three sources: the base class's timer, a noise table that sets off flashes,
 * and sub-events that place the bolt. Init requests rain and bolt, whose callbacks store them when
 * they are ready, and takes hold of the stage light. OnFrame then tints that light and steps
 * through the noise, while UpdateEvent moves the bolt and starts it. OnRemove undoes what lies
 * outside this object.
 */
namespace Game;

/// <summary>Rain, flashes, and bolts where the server lets them strike.</summary>
public partial class GlobalEventThunderstorm : GlobalEventBase
{
    [Saved] public TweenGroup tw_ThunderTween;
    [Saved] public SceneObject effPerticleRainPrefab, effThunderBoltPrefab;

    /// <summary>Frames to wait between two looks at the noise.</summary>
    [Saved] public int updateInterval = 1;

    /// <summary>It flashes where the noise rises to the one value, and again only after it has fallen to the other.</summary>
    [Saved] public float onThreshold = 0.7f, offThreshold = 0.4f;

    [Saved] public Color dirLightColor = Color.White;

    // In seconds. The sky darkens and clears by and by.
    private const float dusk = 1.5f;

    private float startTime;
    private ParticleSystem rain;
    private ThunderBolt thunderBolt;
    private Light targetLight;
    private Color defaultDirLightColor = Color.White;
    private int noiseValuesIndex, interval;
    private bool isFlush;

    public override void Init(InGameTop page, InGameManager.GlobalEventInfo info, Action<InGameManager.GlobalEventInfo> endCallback)
    {
        // Set ahead of base.Init, because PlayNotice and followed both read it.
        owner = page;
        CreateNoiseData();
        PlayNotice();
        if (effPerticleRainPrefab != null && followed != null) InstantiateManager.Request(this, effPerticleRainPrefab, OnRainCreated, followed);
        if (thunderBolt == null && effThunderBoltPrefab != null && PlayerManager.isValid)
            InstantiateManager.Request(this, effThunderBoltPrefab, OnBoltCreated, PlayerManager.instance.Transform);
        ChangeLight();
        base.Init(page, info, endCallback);
    }

    public override void UpdateEvent()
    {
        // A strike that comes before the bolt exists is dropped here; OnBoltCreated calls again to
        // catch up on it.
        if (thunderBolt == null || !InGameManager.isValid) return;
        if (InGameManager.instance.globalSubEventData is not { parameter_type: GlobalEventParameterType.Explosion, parameter.count: >= 2 } strike) return;
        // The two values are X and Z on the ground; the height stays the one the bolt had when it
        // was created.
        thunderBolt.Transform.Position = new Vector3(strike.parameter.datas[0], thunderBolt.initialPositionY, strike.parameter.datas[1]);
        thunderBolt.StartEffect();
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        // The base call may just have ended the event and destroyed this object.
        if (this == null || !isStart || noiseValues is null) return;
        // The smaller of time passed and time left drives the tint, so one formula does both ends:
        // 0.75 s after the start or before the end gives 0.75 / 1.5, half the storm's colour.
        if (targetLight != null) targetLight.Color = Color.Lerp(defaultDirLightColor, dirLightColor, float.Min(Time.Now - startTime, remainTime) / dusk);
        if (remainTime < dusk && Get<CanvasGroup>() is var veil && veil != null) veil.Alpha = remainTime / dusk;
        if (interval > 0)
        {
            interval--;
            return;
        }
        interval = updateInterval;
        noiseValuesIndex = (noiseValuesIndex + 1) % noiseValues.Length;
        float noise = noiseValues[noiseValuesIndex];
        bool wasFlash = isFlush;
        // With 0.7 and 0.4, noise of 0.75 starts a flash, 0.5 keeps it and 0.4 ends it; a later
        // 0.5 starts none. The tween plays only on the rise.
        isFlush = wasFlash ? noise > offThreshold : noise >= onThreshold;
        if (!isFlush || wasFlash || tw_ThunderTween == null) return;
        tw_ThunderTween.ResetTweens();
        tw_ThunderTween.PlayTweens();
    }

    protected override void OnRemove()
    {
        if (rain != null) Destroy(rain.Owner);
        if (thunderBolt != null) Destroy(thunderBolt.Owner);
        // The light belongs to the stage and outlasts the storm, so it must get its colour back.
        if (targetLight != null) targetLight.Color = defaultDirLightColor;
    }

    private void OnRainCreated()
    {
        rain = InstantiateManager.current.instantiatedSceneObject.GetInChildren<ParticleSystem>(inactiveToo: true); // the player may be hidden
        if (owner != null && owner.cameraController != null) owner.cameraController.SetEffectObject(rain.Owner);
    }

    private void OnBoltCreated()
    {
        thunderBolt = InstantiateManager.current.instantiatedSceneObject.Get<ThunderBolt>();
        UpdateEvent(); // the first one may have fallen already
    }

    private void ChangeLight()
    {
        var sun = SceneObject.FindByTag("StageLight");
        targetLight = sun != null ? sun.Get<Light>() : null;
        if (targetLight == null) return;
        // Must be read before OnFrame tints the light, since both the blend and OnRemove return to
        // it.
        defaultDirLightColor = targetLight.Color;
        startTime = Time.Now;
    }
}
