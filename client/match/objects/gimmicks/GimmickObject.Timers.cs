/*
 * Runs what depends on time in a gimmick: its lifetime with the gauge for it, a delay before some
 * colliders work, and a sound. Initialize calls StartTimers, which sets all three back to their
 * start, and FrameUpdate then moves them on by the frame's time. isBusy reads the same fields to
 * keep the object in the updater while one is pending. SetEndTime has to come after StartTimers,
 * which would put the elapsed time back to zero.
 */
namespace Game;

// Timers of a gimmick
public partial class GimmickObject
{
    [Saved] public PopupSound popupSound = new();
    [Saved] public DelayActivateCollider delayActivateCollider;

    public Timer itemRepopTimer { get; private set; }

    private Timer destroyTimer;
    private float popupSoundTimer; // -1 once it has sounded

    /// <summary>Counts up to its interval. Without one it is not valid.</summary>
    public struct Timer(float interval)
    {
        public bool valid = interval > 0;
        public float repop_interval = interval;
        public float elapsed;

        /// <summary>How much of the interval is over.</summary>
        public float Update(float dt)
        {
            // A default timer, or one with an interval of 0 or less, gives 0 and doesn't reach the
            // division.
            if (!valid) return 0;
            elapsed = float.Min(elapsed + dt, repop_interval);
            return elapsed / repop_interval;
        }
    }

    /// <summary>Colliders that begin to work some time after the gimmick has appeared.</summary>
    [Saved]
    public partial struct DelayActivateCollider
    {
        public float delayTime;
        public Collider[] activateColliders;
        [NotSaved] public float elapsedTime;

        internal readonly bool isWaiting => elapsedTime < delayTime;

        public void Update(float dt)
        {
            if (!isWaiting) return;
            elapsedTime += dt;
            // The second check catches the one step that crosses delayTime, so the colliders are
            // switched on once.
            if (!isWaiting) Switch(true);
        }

        internal void Begin()
        {
            elapsedTime = 0;
            // Without a delay the colliders keep the state they have.
            if (isWaiting) Switch(false);
        }

        private readonly void Switch(bool on)
        {
            foreach (var collider in activateColliders ?? [])
                if (collider != null) collider.Enabled = on;
        }
    }

    /// <summary>A sound some time after the gimmick has appeared.</summary>
    [Saved]
    public partial class PopupSound
    {
        public bool isEnable;
        public float delayTime;
        public SOUND_ID soundID = SOUND_ID.SE_GlobalEventThunder;
    }

    /// <summary>For a client that has come back: the gimmick has stood there for a while.</summary>
    /// <param name="endTime">On the server's clock.</param>
    public void SetEndTime(double endTime)
    {
        float left = (float)(endTime - SVTime.GetNowTime());
        // With an interval of 30 and 12 seconds left, elapsed becomes 18. The clamp turns an end
        // already past into the full interval, and one too far off into 0.
        destroyTimer.elapsed = float.Clamp(destroyTimer.repop_interval - left, 0, destroyTimer.repop_interval);
    }

    public void InitializeTimer(IFacilityGimmick facility) => itemRepopTimer = new Timer(facility.itemRepopInterval);

    private void StartTimers(GimmickContainer.Access row)
    {
        popupSoundTimer = 0;
        destroyTimer = new Timer(row.destroySecond);
        if (destroyTimer.valid && row.isShowDestroyGauge)
            InstantiateManager.Request(this, InGameSettingsManager.instance.gameSetting.remainTimeGauge, OnTimeGaugeCreated, _transform);
        delayActivateCollider.Begin();
    }

    private void OnTimeGaugeCreated()
    {
        destroyTimeGauge = InstantiateManager.current.instantiatedSceneObject.Get<RemainTimeGauge>();
        destroyTimeGauge.Initialize(0);
        destroyTimeGauge.Hide();
    }

    private void UpdateDestroyGauge(float dt)
    {
        if (destroyTimeGauge == null || !destroyTimer.valid) return;
        float rate = destroyTimer.Update(dt);
        destroyTimeGauge.UpdateGauge(rate);
        if (!requestedDestroy)
        {
            if (StageAir.Hides(_position)) destroyTimeGauge.Hide();
            else destroyTimeGauge.Show();
        }
        else if (rate >= 1)
        {
            // The timer goes on after RequestDestroy. Once full it is cleared, so this method
            // returns early from then on and isBusy no longer counts it.
            destroyTimer = default;
            if (destroyTimeGauge.isShow) destroyTimeGauge.Hide();
        }
    }

    private void UpdatePopupSound(float dt)
    {
        if (gimmick is null || !popupSound.isEnable || popupSoundTimer < 0) return;
        popupSoundTimer += dt;
        if (popupSoundTimer < popupSound.delayTime) return;
        GameUtility.PlaySE2D(popupSound.soundID);
        // The negative value also takes the sound out of isBusy, so it no longer keeps the object
        // in the updater.
        popupSoundTimer = -1;
    }
}
