namespace Quoll;

// What subclasses give to a page change
public partial class PageContextBase
{
    // Where pages come from

    /// <summary>Starts loading what a page's definition names into the entry's load objects.</summary>
    public abstract void LoadPageTemplates(PageHierarchy.Data hierarchyData);

    public abstract bool IsLoadingPageTemplates(PageHierarchy.Data hierarchyData);

    /// <summary>The page's own object, which becomes the content of its canvas; null when it has none.</summary>
    public abstract SceneObject GetMainObject(PageHierarchy.Data hierarchyData);

    // What a change waits for

    /// <summary>Answers are still to come that pages need before they end or begin.</summary>
    public abstract bool IsNetworkBusy();

    public virtual bool IsLoadingBusy() => false;

    public virtual bool isWait => isContextBusy || isSystemContextActive;

    public virtual bool IsWait(PageSceneBase scene) => scene is not null && (scene.isBusy || isSystemContextActive);

    public virtual bool IsWait(PageBase page) => page != null && page.isBusy || isSystemContextActive;

    // Covering the screen

    public virtual void FadeOut()
    {
        if (isFadeOut) return;
        isFadeOut = true;
        UISystemManager.instance.FadeOut(false);
    }

    public virtual void FadeIn()
    {
        if (!isFadeOut) return;
        isFadeOut = false;
        UISystemManager.instance.FadeIn();
    }

    public virtual bool IsWaitFade() => UISystemManager.instance.isFadeAnimPlaying;

    // The hooks of a change in their order. isFadeOutNow: the fader covers the screen.

    /// <summary>An event leads to another page, whose name and context may be changed here.</summary>
    public virtual void OnProcessTransitionEvent(
        PageEvent ev, PageSceneData prevSceneData, PageData prevPageData, PageSceneData nextSceneData, PageData nextPageData,
        ref string nextPageName, ref int nextContextID)
    {
    }

    public virtual void OnBeforeChangeCancel(PageHierarchy.Data nowPage, int nextPageIndex, PageData nextPageData, PageSceneData nextSceneData) { }
    public virtual void OnChangeStart() { }

    /// <summary>May exchange the new scene object.</summary>
    public virtual void OnSceneChange(ref PageSceneBase newScene) { }
    public virtual void OnAfterFadeOut(bool isSceneChange, bool isFadeOutNow) { }
    public virtual void OnPageReturn(PageHierarchy.Data page) { }
    public virtual void OnPageFinalize(PageHierarchy.Data page) { }

    /// <summary>The new page has an entry, but no canvas yet.</summary>
    public virtual void OnPageInitialize(PageHierarchy.Data page) { }
    public virtual void OnBeforeClearMemory(bool isMemoryCleared, bool isSceneChange, bool isFadeOutNow, PageHierarchy.Data newPage) { }
    public virtual void OnAfterClearMemory(bool isMemoryCleared, bool isSceneChange, bool isFadeOutNow, PageHierarchy.Data newPage) { }
    public virtual void OnPagePretreat(PageHierarchy.Data page) { }
    public virtual void OnPageLeave(PageHierarchy.Data page) { }
    public virtual void OnBeforeFadeIn(bool isSceneChange, bool isFadeOutNow) { }
    public virtual void OnChangeEnd() { }

    /// <summary>A page could not be loaded, so the change to it has ended. The pages of its scene stay open.</summary>
    public virtual void OnPageMissing(PageData page) { }

    /// <summary>An entry goes back to its pool.</summary>
    public virtual void OnReleaseHierarchyData(PageHierarchy.Data data) { }

    // Clearing the memory

    public virtual IEnumerator DoClearMemory() => DoClearMamory(true, true, true);

    public virtual IEnumerator OnClearMemory() => null;

    protected IEnumerator DoClearMamory(bool deletePools, bool collectGarbage, bool unloadAssets)
    {
        if (OnClearMemory() is { } steps) yield return steps;
        if (deletePools) ObjectPoolBase.DeleteAllPools();
        if (collectGarbage)
        {
            GC.Collect();
            for (int i = 0; i < 3; i++) yield return null;
        }
        if (unloadAssets) yield return Assets.UnloadUnused();
    }
}
