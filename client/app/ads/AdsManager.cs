namespace Game;

/// <summary>
/// Shows the advertisements of a page: a video that ends with one result, or a banner that is there while the component is
/// enabled.
/// </summary>
public partial class AdsManager : Component
{
    /// <summary>Seconds that the game waits for the service when it starts.</summary>
    public const float adsInitializeTimeoutTime = 10;

    private static bool invalidateVideoAds, invalidateBannerAds;

    /// <summary>The advertisement shown last.</summary>
    [Saved] public string placementID = "";

    [Saved] public bool isBanner;
    [Saved] public BannerPlace bannerPosition = BannerPlace.BottomCenter;
    [Saved] public BannerOnDisable bannerOnDisable = BannerOnDisable.Hide;

    /// <summary>The banner of this component is up, or comes back with it.</summary>
    [NotSaved] private bool successShowBanner;

    [NotSaved] private AdsCallback adsCallback;

    public enum AdsResult
    {
        Finished = 2,
        Skipped = 1,
        Failed = 0,
        Error = -1,
        NotInitialized = -2,
        NotReady = -3,
        PlacementIdError = -4,
        /// <summary>The player gets no videos at all, or no banners.</summary>
        invalidateVideo = -5,
        invalidateBanner = -6,
    }

    /// <summary>What becomes of a banner when its component is disabled. A hidden one comes back.</summary>
    public enum BannerOnDisable { None, Hide, Destroy }

    public static bool isInitialized => Ads.IsInitialized;

    public bool IsPlacementTypeBanner => isBanner;

    /// <summary>Starts the service and waits for it, but not for ever. Without a game id there is none.</summary>
    public static IEnumerator Initialize(string gameId, bool testMode)
    {
        if (isInitialized || string.IsNullOrEmpty(gameId)) yield break;
        Ads.Supply = Settings.AdsSupply;
        Ads.Initialize(gameId, testMode);
        for (float waited = 0; !isInitialized && waited < adsInitializeTimeoutTime; waited += Time.Delta) yield return null;
    }

    public static void SetInvalidateVideoAds(bool isInvalid) => invalidateVideoAds = isInvalid;

    public static void SetInvalidateBannerAds(bool isInvalid)
    {
        invalidateBannerAds = isInvalid;
        if (isInvalid) Ads.HideBanner();
    }

    public static void HideBanner(BannerOnDisable type) => Ads.HideBanner(type == BannerOnDisable.Destroy);

    public void ShowWithPlacementID(string placementID, bool isBanner, Action<AdsResult> callback = null)
    {
        this.placementID = placementID;
        this.isBanner = isBanner;
        Show(callback);
    }

    /// <summary>Shows the last placement again. The callback learns how a video ended, or at once why there is none.</summary>
    public void Show(Action<AdsResult> callback = null)
    {
        var refusal = GetRefusal();
        if (refusal != AdsResult.Finished)
        {
            callback?.Invoke(refusal);
            return;
        }
        if (isBanner)
        {
            SetDelayHideBanner(BannerOnDisable.None);
            Ads.BannerPlace = bannerPosition;
            Ads.ShowBanner(placementID);
            callback?.Invoke(AdsResult.Finished);
            successShowBanner = true;
            return;
        }
        adsCallback ??= new AdsCallback();
        adsCallback.Listen(callback);
        Ads.Show(placementID);
    }

    protected override void OnEnabled()
    {
        if (successShowBanner && bannerOnDisable == BannerOnDisable.Hide) Show();
    }

    protected override void OnDisabled()
    {
        if (!successShowBanner || bannerOnDisable == BannerOnDisable.None) return;
        successShowBanner = Ads.IsBannerLoaded && bannerOnDisable == BannerOnDisable.Hide;
        HideBanner(bannerOnDisable);
        // One that is still loading must not appear on the next page.
        if (!Ads.IsBannerLoaded) SetDelayHideBanner(bannerOnDisable);
    }

    protected override void OnRemove() => adsCallback?.Stop();

    private static void SetDelayHideBanner(BannerOnDisable type)
    {
        OutGameManager.instance?.delayHideBanner.SetDelayHideBanner(type);
    }

    private AdsResult GetRefusal()
    {
        if (isBanner && invalidateBannerAds) return AdsResult.invalidateBanner;
        if (!isBanner && invalidateVideoAds) return AdsResult.invalidateVideo;
        if (!isInitialized) return AdsResult.NotInitialized;
        if (string.IsNullOrEmpty(placementID)) return AdsResult.PlacementIdError;
        return Ads.IsReady(placementID) ? AdsResult.Finished : AdsResult.NotReady;
    }

    /// <summary>Waits for the end of a video.</summary>
    private sealed class AdsCallback
    {
        private Action<AdsResult> finishCallback;

        public void Listen(Action<AdsResult> callback)
        {
            Stop();
            finishCallback = callback;
            Ads.Finished += OnFinished;
            Ads.Failed += OnFailed;
        }

        public void Stop()
        {
            Ads.Finished -= OnFinished;
            Ads.Failed -= OnFailed;
            finishCallback = null;
        }

        private void OnFinished(string placement, AdResult result) => End((AdsResult)result);

        private void OnFailed(string reason) => End(AdsResult.Error);

        private void End(AdsResult result)
        {
            var callback = finishCallback;
            Stop();
            callback?.Invoke(result);
        }
    }
}
