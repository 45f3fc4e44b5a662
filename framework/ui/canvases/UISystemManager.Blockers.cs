namespace Quoll;

// Blockers keep pointers from canvases: one lies below the top canvas that asks for it, the system's covers everything
public partial class UISystemManager
{
    /// <summary>Speed of blockers that come and go, in parts of a second.</summary>
    private const float BlockerSpeed = 6;

    public static Color normalBlockerColor = Color.Black with { A = 0.5f };

    /// <summary>While set, blockers are not moved.</summary>
    public static bool ignoreUpdateBlocker;

    /// <summary>Asked last whether the system's blocker is active. Its answer counts.</summary>
    public static Func<bool> isEnableSystemBlockerInquiry;

    private CanvasItem clearBlocker, colorBlocker, effectBlocker, systemBlocker;
    private Blocker colorBlockerGraphic;
    private MoveFloat colorBlockerFade = new(0, 0, BlockerSpeed), blockerEffectFade = new(0, 0, BlockerSpeed);

    /// <summary>By the type of blocker: the canvas that gets it.</summary>
    private readonly Canvas[] blockerTargets = new Canvas[3];

    private int systemBlockerFlags, quollSystemBlockerFlags, systemBlockerCounter;

    /// <summary>Bits of the framework's own reasons for the system's blocker.</summary>
    public enum QuollBlokcerFlag { PageSystem }

    /// <summary>The effect over the canvases below one that asks for it.</summary>
    public IRate blockerEffect { get; set; }

    // The system's blocker

    public bool isSystemBlocking => systemBlocker.sceneObject != null && systemBlocker.sceneObject.Active;

    public void SetSystemBlockerFlag(int bit, bool on)
    {
        if (Utility.SetBit(ref systemBlockerFlags, bit, on)) UpdateSystemBlocker();
    }

    public void SetQuollSystemBlockerFlag(int bit, bool on)
    {
        if (Utility.SetBit(ref quollSystemBlockerFlags, bit, on)) UpdateSystemBlocker();
    }

    public int GetSystemBlockerFlags() => systemBlockerFlags;

    public void IncSystemBlockerCount()
    {
        systemBlockerCounter++;
        UpdateSystemBlocker();
    }

    public void DecSystemBlockerCount()
    {
        systemBlockerCounter--;
        UpdateSystemBlocker();
    }

    public int GetSystemBlockerCounter() => systemBlockerCounter;

    public static void UpdateSystemBlocker()
    {
        if (isValid && instance.systemBlocker.sceneObject != null) instance.systemBlocker.sceneObject.ActiveSelf = instance.IsEnableSystemBlocker();
    }

    protected virtual bool IsEnableSystemBlocker() =>
        systemBlockerFlags != 0 || quollSystemBlockerFlags != 0 || systemBlockerCounter != 0 || UITweenManager.isPlayingRequest
        || isEnableSystemBlockerInquiry?.Invoke() == true;

    // The blockers between canvases

    protected virtual UIOnScreen.BlockerType GetBlockerType(in CanvasItem canvasItem) => canvasItem.blockerType;

    /// <summary>Called when the effect blocker has moved to another canvas; -1 stands for none.</summary>
    protected virtual void OnEffectBlockerChanged(int oldOrder, int newOrder) { }

    /// <summary>Puts each blocker right below the top canvas that asks for it.</summary>
    /// <param name="effectEndUpdateCamera">Also release the canvases behind an effect that no canvas asks for any more.</param>
    public void UpdateBlockers(bool effectEndUpdateCamera)
    {
        if (ignoreUpdateBlocker || !colorBlocker.isValid) return;
        GetBlockerTargets(blockerTargets);
        PutBelow(clearBlocker, blockerTargets[(int)UIOnScreen.BlockerType.Clear]);

        var colorTarget = blockerTargets[(int)UIOnScreen.BlockerType.Color];
        colorBlockerFade.target = colorTarget != null ? 1 : 0;
        // It remains visible while it fades out, but no longer blocks pointers.
        colorBlocker.raycaster.Enabled = colorTarget != null;
        if (colorTarget != null) PutBelow(colorBlocker, colorTarget);

        var effectTarget = blockerTargets[(int)UIOnScreen.BlockerType.Effect];
        if (effectBlocker.isValid)
        {
            int before = EffectBlockerOrder();
            PutBelow(effectBlocker, effectTarget);
            int now = EffectBlockerOrder();
            if (now != before) OnEffectBlockerChanged(before, now);
        }
        blockerEffectFade.target = effectTarget != null ? 1 : 0;
        // An effect that ends before it was seen has nothing to fade out.
        bool isUnseen = blockerEffectFade is { now: 0, target: 0 } && effectScreenCamera != null && effectScreenCamera.Owner.ActiveSelf;
        if (effectTarget != null || effectEndUpdateCamera || isUnseen) UpdateCanvasCameras(blockerTargets);
    }

    /// <summary>The screen for which a blocker lies where it is, or null.</summary>
    public Transform GetBlockerParent(SceneObject blocker)
    {
        var canvas = blocker == null ? null : UIUtility.GetParentCanvas(blocker.Transform);
        if (canvas == null) return null;
        int served = canvas.SortingOrder / CanvasContainer.depthStep * CanvasContainer.depthStep + CanvasContainer.depthStep;
        return canvasContainer.GetCanvasItem(served, out var item) ? item.GetUI() : null;
    }

    private int EffectBlockerOrder() => effectBlocker.sceneObject.ActiveSelf ? effectBlocker.canvas.SortingOrder : -1;

    private static void PutBelow(in CanvasItem blocker, Canvas target)
    {
        EventSystem.ForgetClick(blocker.transform); // a double click beside a window would close the one below it, too
        if (target != null) blocker.SetSortingOrder(target.SortingOrder - 1);
        blocker.sceneObject.ActiveSelf = target != null;
    }

    private void GetBlockerTargets(Canvas[] targets)
    {
        Array.Clear(targets);
        var blocks = canvasContainer.sortings.list;
        for (int i = blocks.count - 1, found = 0; i >= 0; i--)
        {
            var items = blocks.datas[i].value.list;
            for (int k = items.count - 1; k >= 0; k--)
            {
                ref var item = ref items.datas[k].value;
                if (!item.canvasGroup.Interactable || !item.visible) continue;
                int type = (int)GetBlockerType(item);
                if (type < 0 || targets[type] != null) continue;
                targets[type] = item.canvas;
                if (++found == targets.Length) return;
            }
        }
    }

    private void CreateBlockers()
    {
        clearBlocker = CreateBlocker("ClearBlocker", out _);
        colorBlocker = CreateBlocker("ColorBlocker", out colorBlockerGraphic);
        colorBlockerGraphic.expand = 8;
        rendererList.Add(colorBlocker.canvas);
        systemBlocker = CreateBlocker("SystemBlocker", out _);
        systemBlocker.sceneObject.Get<ButtonEx>().Clicked.Add(EventSystem.IgnoreClick);
        systemBlocker.SetSortingOrder(CanvasContainer.maxSortingOrder);
        systemBlocker.canvas.PlaneDistance = uiCamera.Near;
    }

    /// <summary>A blocker whose clicks go to the page above it.</summary>
    private CanvasItem CreateBlocker(string name, out Blocker graphic)
    {
        var item = canvasContainer.Get(name, -1, true, true, UIOnScreen.TweenType.None, UIOnScreen.BlockerType.None);
        graphic = item.sceneObject.Add<Blocker>();
        graphic.Color = Color.Clear;
        var button = item.sceneObject.Add<ButtonEx>();
        button.tweenType = ButtonEx.TweenType.None;
        button.clickEventName = "BLOCKER";
        button.Transition = Transition.None;
        button.Cursor = MouseCursor.Arrow;
        item.sceneObject.ActiveSelf = false;
        return item;
    }

    private void UpdateBlockerFades(float dt)
    {
        if (colorBlocker.sceneObject.ActiveSelf)
        {
            colorBlockerFade.Update(dt);
            colorBlockerGraphic.Color = normalBlockerColor with { A = normalBlockerColor.A * colorBlockerFade.now };
            if (colorBlockerFade is { isMoving: false, now: 0 }) colorBlocker.sceneObject.ActiveSelf = false;
        }
        if (blockerEffect is null || !blockerEffectFade.isMoving) return;
        blockerEffect.SetRate(blockerEffectFade.Update(dt));
        if (blockerEffectFade is { isMoving: false, now: 0 }) UpdateBlockers(true);
    }
}
