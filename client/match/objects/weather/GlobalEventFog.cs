/*
 * Covers the screen with white patches whose opacity comes from the base class's noise. Init
 * builds the texture and starts the countdown; when that runs out, EndEvent leads to
 * OnPostEndEvent, which plays finishTween and then destroys the object, or destroys it at once.
 * OnRemove frees the texture.
 */
namespace Game;

/// <summary>Fog in drifting patches over the screen.</summary>
public partial class GlobalEventFog : GlobalEventBase
{
    [Saved] public RawImageEx img_Filter, img_Filter2;
    [Saved] public TweenGroup finishTween;

    private Texture2D tex;
    private Color32[] colors;

    public override void Init(InGameTop page, InGameManager.GlobalEventInfo info, Action<InGameManager.GlobalEventInfo> endCallback)
    {
        owner = page;
        CreateTexture();
        PlayNotice();
        base.Init(page, info, endCallback);
    }

    protected override void OnPostEndEvent()
    {
        if (finishTween != null && Owner.Active) finishTween.PlayTweens(() => Destroy(Owner));
        else base.OnPostEndEvent();
    }

    // While it goes, too, the player may get aboard. Ashore again he would see the rest of it.
    protected override void OnDisabled()
    {
        base.OnDisabled();
        // EndEvent has already cleared isStart while finishTween plays, so a running fog survives
        // being switched off and an ending one does not.
        if (!isStart) Destroy(Owner);
    }

    protected override void OnRemove() => Destroy(tex);

    private void CreateTexture()
    {
        CreateNoiseData();
        if (tex == null || tex.Width != perlinNoiseOneSideLength) tex = new Texture2D(perlinNoiseOneSideLength, perlinNoiseOneSideLength);
        if (colors is null || colors.Length != noiseValues.Length) colors = new Color32[noiseValues.Length];
        // Noise becomes opacity: 0.25 gives white at a quarter strength.
        for (int i = 0; i < colors.Length; i++) colors[i] = Color.White.WithAlpha(noiseValues[i]);
        DebugLog.Log(this, "Fog", "SetPixels {0}", colors);
        tex.SetPixels(colors);
        img_Filter.Texture = img_Filter2.Texture = tex;
    }
}
