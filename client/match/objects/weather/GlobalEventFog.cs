namespace Game;

/// <summary>Fog: banks that roll along the ground, and drifting patches over the screen.</summary>
public partial class GlobalEventFog : GlobalEventBase
{
    [Saved] public RawImageEx img_Filter, img_Filter2;
    [Saved] public TweenGroup finishTween;
    [Saved] public SceneObject effectBankPrefab;

    private ParticleSystem banks;
    private Texture2D tex;
    private Color32[] colors;

    public override void Init(InGameTop page, InGameManager.GlobalEventInfo info, Action<InGameManager.GlobalEventInfo> endCallback)
    {
        owner = page;
        CreateTexture();
        PlayNotice();
        if (effectBankPrefab != null && followed != null)
            InstantiateManager.Request(this, effectBankPrefab, () =>
            {
                banks = InstantiateManager.current.instantiatedSceneObject.Get<ParticleSystem>();
                ShowBanks(Owner.Active);
            }, followed.Parent);
        base.Init(page, info, endCallback);
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        ShowBanks(true);
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        ShowBanks(false);
    }

    protected override void OnPostEndEvent()
    {
        EndBanks();
        Get<WeatherAir>().Enabled = false; // the air clears along with the screen
        if (finishTween != null && Owner.Active) finishTween.PlayTweens(() => Destroy(Owner));
        else base.OnPostEndEvent();
    }

    protected override void OnRemove()
    {
        Destroy(tex);
        EndBanks();
    }

    /// <summary>In clear air they would be lumps of cotton.</summary>
    private void ShowBanks(bool isShown)
    {
        if (banks != null) banks.Owner.ActiveSelf = isShown;
    }

    private void EndBanks()
    {
        if (banks == null) return;
        if (Owner.Active) WeatherField.End(banks);
        else Destroy(banks.Owner);
        banks = null;
    }

    private void CreateTexture()
    {
        CreateNoiseData();
        if (tex == null || tex.Width != perlinNoiseOneSideLength) tex = new Texture2D(perlinNoiseOneSideLength, perlinNoiseOneSideLength);
        if (colors is null || colors.Length != noiseValues.Length) colors = new Color32[noiseValues.Length];
        for (int i = 0; i < colors.Length; i++) colors[i] = Color.White.WithAlpha(noiseValues[i]);
        DebugLog.Log(this, "Fog", "SetPixels {0}", colors);
        tex.SetPixels(colors);
        img_Filter.Texture = img_Filter2.Texture = tex;
    }
}
