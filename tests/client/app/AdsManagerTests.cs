/*
 * Puts requests for videos and banners to AdsManager and checks what it reports and what stays on
 * screen. Show hands over results.Add as the callback, so one list keeps the results in their
 * order and would also show one that came twice. Start must come before a request that is meant to
 * succeed.
 */
using static Game.AdsManager;

namespace ClientTests.App;

public class AdsManagerTests : TestWorld
{
    private readonly List<AdsResult> results = [];
    private readonly AdsManager ads;

    public AdsManagerTests()
    {
        ads = new SceneObject("Page").Add<AdsManager>();
    }

    [Fact]
    public void RefusalsAreToldInTheirOrder()
    {
        SetInvalidateBannerAds(true);
        SetInvalidateVideoAds(true);
        Show("", isBanner: true);
        Show("", isBanner: false);
        SetInvalidateBannerAds(false);
        SetInvalidateVideoAds(false);
        // The placement is empty here too, yet the answer is NotInitialized: that check comes
        // before the one of the placement.
        Show("");
        Start();
        Show("");
        Show("video");
        Show("video");
        // Six requests give five results: the first video is still running and has reported
        // nothing, so the second is told NotReady.
        Assert.Equal([AdsResult.invalidateBanner, AdsResult.invalidateVideo, AdsResult.NotInitialized, AdsResult.PlacementIdError, AdsResult.NotReady], results);
    }

    [Fact]
    public void EachVideoEndsOnce()
    {
        Start();
        Show("video");
        Ads.Skip();
        Runtime.Frame();
        Show("video");
        for (int i = 0; i < 160; i++) Runtime.Frame();
        Assert.Equal([AdsResult.Skipped, AdsResult.Finished], results);
    }

    /// <summary>
    /// With Hide, for example, the banner vanishes when the component is disabled and returns when
    /// it is enabled; after Destroy it stays away.
    /// </summary>
    [Theory]
    [InlineData(BannerOnDisable.None, true, true)]
    [InlineData(BannerOnDisable.Hide, false, true)]
    [InlineData(BannerOnDisable.Destroy, false, false)]
    public void BannersGoWithTheirPage(BannerOnDisable type, bool staysWithout, bool comesBack)
    {
        Start();
        ads.bannerOnDisable = type;
        Show("banner", isBanner: true);
        Assert.Equal([AdsResult.Finished], results);
        Runtime.Frame();
        ads.Enabled = false;
        Assert.Equal(staysWithout, Ads.IsBannerVisible);
        ads.Enabled = true;
        Assert.Equal(comesBack, Ads.IsBannerVisible);
    }

    [Fact]
    public void ABannerThatIsStillLoadingStaysAway()
    {
        Start();
        Show("banner", isBanner: true);
        ads.Enabled = false;
        Runtime.Frame();
        ads.Enabled = true;
        Assert.False(Ads.IsBannerVisible);
    }

    private void Show(string placement, bool isBanner = false) => ads.ShowWithPlacementID(placement, isBanner, results.Add);

    private void Start()
    {
        ads.Run(Initialize("game", testMode: false));
        for (int i = 0; i < 3; i++) Runtime.Frame();
    }
}
