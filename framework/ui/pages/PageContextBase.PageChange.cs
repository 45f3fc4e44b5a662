/*
 * Carries one page change from the request to the started page, as steps that the manager runs
 * over many frames. Decide turns the page name and the event into flags and places in the stack;
 * the pages that would go may then still cancel. After that Leave, Destroy, Create and Open run in
 * this order and hand their results on through the fields, while the context's flags stay open to
 * its hooks. The context's isChanging lets one change through at a time, so each way out has to
 * clear it and give back the event.
 */
namespace Quoll;

public partial class PageContextBase
{
    /// <summary>
    /// One page change, from top to bottom in the order on which every page relies. After nearly each step it waits until
    /// the context and the pages concerned have come to rest: their hooks may ask servers, play tweens or open dialogs.
    /// A hook that fails is logged, and the change goes on.
    /// </summary>
    private sealed class PageChange(PageContextBase context, string pageName, PageEvent ev, Action<PageEvent> onComplete)
    {
        /// <summary>
        /// Higher than any place in the stack, so loops that run down to destroyPageIndex do
        /// nothing and no entry is popped.
        /// </summary>
        private const int None = int.MaxValue;

        private readonly PageHierarchy hierarchy = context.hierarchy;
        private readonly PageSystemManager manager = PageSystemManager.instance;

        /// <summary>The page on top before, and the one on top afterwards.</summary>
        private PageHierarchy.Data prev, next;

        /// <summary>
        /// Entries to drop from the history. Decide works it out, but Leave applies it, so a
        /// cancelled change leaves the history as it was.
        /// </summary>
        private int backNum;

        /// <summary>Pages from this place of the stack up are destroyed.</summary>
        private int destroyPageIndex = None;

        /// <summary>The place of the page to return to, or -1.</summary>
        private int nextPageIndex = -1;

        /// <summary>
        /// Set only when a new page is to be made. It stays null on a return and when the name has
        /// become empty, and Create then makes no entry.
        /// </summary>
        private PageData newPageData;
        /// <summary>
        /// The first belongs to the new page. The second is filled only for a scene change and may
        /// be null even then, when the last page goes and no scene follows.
        /// </summary>
        private PageSceneData pageSceneData, newSceneData;
        private PageSceneBase newScene;
        private bool isSceneChange;

        /// <summary>True when templates of the new page could not be loaded.</summary>
        private bool isMissing;

        /// <summary>True when one frame has passed since the page was ready. By then it has been drawn.</summary>
        private bool isVented;

        private bool isReturn => nextPageIndex != -1;
        /// <summary>
        /// Tells of the fader itself. The context's own isFadeOut tells whether this context asked
        /// for the cover, and that one decides whether Open fades in.
        /// </summary>
        private bool isFadeOut => UISystemManager.instance.isFadeOut;

        public IEnumerator DoChange()
        {
            while (context.isChanging || onComplete is not null && hierarchy.count > 0) yield return null;
            // No yield lies between the last test of the loop and this line, so of several waiting
            // changes only one gets past.
            context.isChanging = true;
            context.changingEvent = ev;
            PageSystemManager.RefreshBlocker();

            if (Decide())
            {
                yield return Tell(() => context.OnBeforeChangeCancel(prev, nextPageIndex, newPageData, newSceneData));
                yield return AskWhetherToGo();
                if (!context.isCancel)
                {
                    yield return Leave();
                    yield return Destroy();
                    yield return Create();
                    if (isMissing)
                    {
                        // Abort comes first: isChanging is then clear, and a change started from
                        // OnPageMissing need not wait for this one.
                        Abort();
                        Guard(() => context.OnPageMissing(newPageData));
                        yield break;
                    }
                    yield return Open();
                    Start();
                    yield break;
                }
            }
            End();
        }

        /// <summary>The change has failed. The player must not be left with a covered or blocked screen.</summary>
        public void Abort()
        {
            // Does nothing unless the context has covered the screen. End must follow in any case,
            // because later changes of this context wait until isChanging is false.
            context.FadeIn();
            End();
        }

        private void End()
        {
            context.isChanging = false;
            context.changingEvent = null;
            Release();
        }

        /// <summary>Decides on the change. False when there is nothing to do.</summary>
        private bool Decide()
        {
            // These flags live in the context and still hold the values of the change before. Here
            // they get defaults, then the page's definition may set them, and last the event.
            context.needIgnoreSceneChange = context.needFadeOut = context.needClearMemory = context.needClearHistory = false;
            context.needFadeIn = context.needHistory = true;
            context.needUIOpen = ev.GetChangeControlFlag(PageEvent.ChangeControlType.OpenUI, true);
            context.needDestroyAllPage = ev.GetChangeControlFlag(PageEvent.ChangeControlType.DestroyAllPage, false);
            context.nextPageIndexInPageHierarchy = -1;
            // Only ever switched on here. It lasts over further changes until Release finds the
            // stack empty.
            context.isPreferential |= ev.GetChangeControlFlag(PageEvent.ChangeControlType.Preferential, false);
            // A Cancel from before this point is forgotten; it counts from OnBeforeChangeCancel
            // until the last OnQueryFinal.
            context.isCancel = false;

            prev = hierarchy.last;
            bool isSpecial = PageEvent.IsSpecial(pageName);
            int from = hierarchy.GetIndex(ev.page);
            // Going back starts at the page that sent the event, or at the top when it has none in
            // the stack. With A, B, C both in the history and open, "[BACK]" from C gives the name
            // B and backNum 1; B has place 1, so destroyPageIndex becomes 2 and C goes.
            backNum = context.GetHistoryBack(ref pageName, from >= 0 ? from : hierarchy.count - 1);
            if (!context.needDestroyAllPage)
            {
                // The page is on top already. With DestroyAllPage this test and the search below
                // are skipped, so the same page is torn down and built anew.
                if (prev is not null && prev.name == pageName) return false;
                nextPageIndex = hierarchy.GetIndex(pageName);
            }

            if (!isReturn && pageName != "")
            {
                if (!DecideNewPage(isSpecial)) return false;
            }
            else if (prev is not null)
            {
                // No new page: either one below returns or the stack becomes empty. The page being
                // left decides on the fade, and only the empty name ends the scene as well.
                context.needFadeOut = prev.pageData.fadeOut;
                isSceneChange = pageName == "";
            }

            // The second argument is the value so far, which holds unless the event says
            // otherwise. KeepFadeOut and NoHistory are negative, so the value is turned round on
            // the way in and out: needHistory false goes in as true and comes back as false.
            context.needClearHistory = ev.GetChangeControlFlag(PageEvent.ChangeControlType.ClearHistory, context.needClearHistory);
            context.needClearMemory = ev.GetChangeControlFlag(PageEvent.ChangeControlType.ResetMemory, context.needClearMemory);
            context.needFadeOut = ev.GetChangeControlFlag(PageEvent.ChangeControlType.FadeOut, context.needFadeOut);
            context.needFadeIn = !ev.GetChangeControlFlag(PageEvent.ChangeControlType.KeepFadeOut, !context.needFadeIn);
            context.needHistory = !ev.GetChangeControlFlag(PageEvent.ChangeControlType.NoHistory, !context.needHistory);

            if (isSceneChange) newSceneData = pageSceneData;
            // In a stack of four, places 0 to 3, a return to place 1 gives 2, so 3 and 2 go. A top
            // page with alwaysDestroy gives 3, so it goes alone. In the remaining case None stays
            // and the new page opens above the others.
            if (context.needDestroyAllPage || pageName == "" || isSceneChange && hierarchy.count > 0 && newPageData is { popup: false })
                destroyPageIndex = 0;
            else if (isReturn) destroyPageIndex = nextPageIndex + 1;
            else if (prev is { pageData.alwaysDestroy: true }) destroyPageIndex = hierarchy.count - 1;

            // Its first value has already gone into isSceneChange. From here on the flag belongs
            // to the hooks: one that sets it before Leave keeps the scene.
            context.needIgnoreSceneChange = false;
            context.nextPageIndexInPageHierarchy = nextPageIndex;
            return true;
        }

        private bool DecideNewPage(bool isSpecial)
        {
            // Also yields the scene to which the page belongs, needed below to compare it with
            // that of the page on top.
            newPageData = manager.sceneContainer.FindPage(pageName, out pageSceneData);
            if (newPageData is null)
            {
                Log.Error($"PageData[ {pageName} ] is not found");
                return false;
            }
            context.needFadeOut = newPageData.fadeOut;
            context.needFadeIn = !newPageData.keepFadeOut;
            context.needClearHistory = newPageData.clearHistory;
            context.needClearMemory = newPageData.resetMemory;
            context.needHistory = !newPageData.noHistory;
            // The definition's wish counts only for an entrance page that is no popup and was
            // asked for by its own name, not by a special one. The event can overrule it.
            context.needIgnoreSceneChange = ev.GetChangeControlFlag(PageEvent.ChangeControlType.IgnoreSceneChange,
                newPageData.ignoreSceneChange && !isSpecial && newPageData is { entrance: true, popup: false });

            if (prev is null) isSceneChange = true;
            else
            {
                manager.sceneContainer.FindPage(prev.name, out var prevSceneData);
                // A popup keeps the scene of the page beneath it, even when it is defined in
                // another one. Only as the first page, with prev null, does it bring its scene.
                isSceneChange = prevSceneData != pageSceneData && !newPageData.popup && !context.needIgnoreSceneChange;
            }
            return true;
        }

        private IEnumerator AskWhetherToGo()
        {
            // From the top down, ending at the first page that cancels; those below it are not
            // asked. With None no page is asked at all.
            for (int i = hierarchy.count - 1; i >= destroyPageIndex && !context.isCancel; i--)
            {
                var page = hierarchy.Get(i).page;
                yield return Ask(page, () => page.OnQueryFinal(ev));
            }
            if (isSceneChange && !context.isCancel) yield return Ask(context.currentScene, scene => scene.OnQueryFinal(ev));
        }

        private IEnumerator Leave()
        {
            // A hook may have decided that the scene stays.
            if (isSceneChange && context.needIgnoreSceneChange && destroyPageIndex == 0)
            {
                // All three must change together: None keeps the open pages, and without a scene
                // change no new scene is made and the current one is not finalized.
                isSceneChange = context.needIgnoreSceneChange = false;
                newSceneData = null;
                destroyPageIndex = None;
            }
            if (isSceneChange)
            {
                // The data changes here, but currentScene remains the old object until Destroy has
                // finalized it. Hooks in between see new data beside the old scene.
                context.prevSceneData = context.currentSceneData;
                context.currentSceneData = newSceneData;
            }
            // Nobody can cancel any more, so the history may change now.
            context.history.ApplyBack(backNum);
            yield return Tell(() => context.OnChangeStart());

            if (isSceneChange)
            {
                // When creating the scene fails, the error is logged, newScene stays null and the
                // change goes on without a scene object.
                yield return Tell(() =>
                {
                    newScene = context.CreatePageSceneInstance(ev, newSceneData);
                    context.OnSceneChange(ref newScene);
                });
                yield return Ask(newScene, scene => scene.OnPretreat(ev));
            }
            if (context.needFadeOut)
            {
                // The cover must be complete before Destroy closes canvases, or the player would
                // see the pages vanish.
                context.FadeOut();
                while (context.IsWaitFade()) yield return null;
            }
            if (isSceneChange)
            {
                Guard(context.onSceneChange.Invoke);
                Guard(context.onSceneChangeWR.Invoke);
                UISystemManager.instance.rendererList.Cleanup();
            }
            yield return Tell(() => context.OnAfterFadeOut(isSceneChange, isFadeOut));
        }

        private IEnumerator Destroy()
        {
            // First pass: the pages say goodbye and their canvases close, but the entries stay.
            // Requests sent from OnPostProcess can thus be answered before the second pass calls
            // OnFinalize.
            for (int i = hierarchy.count - 1; i >= destroyPageIndex; i--)
            {
                var data = hierarchy.Get(i);
                yield return Ask(data.page, () => data.page.OnPostProcess(ev));
                yield return Close(data, needBlockerUpdate: !isReturn);
            }
            if (isSceneChange) yield return Ask(context.currentScene, scene => scene.OnPostProcess(ev));

            // Each page that becomes visible, down to the one that stays on top
            for (int i = hierarchy.count - 2; isReturn && i >= nextPageIndex; i--)
            {
                // Returning from place 3 to 1 calls OnReturn on 2 and then on 1, although 2 is
                // destroyed right after. The top page gets none.
                var data = hierarchy.Get(i);
                yield return Tell(() => context.OnPageReturn(data));
                yield return Ask(data.page, () => data.page.OnReturn(ev));
            }
            while (context.IsNetworkBusy() || context.IsLoadingBusy()) yield return null;

            for (int i = hierarchy.count - 1; i >= destroyPageIndex; i--)
            {
                // Entries are popped only after this loop, so places in the stack hold while the
                // hooks run.
                var data = hierarchy.Get(i);
                yield return Tell(() => context.OnPageFinalize(data));
                yield return Ask(data.page, () => data.page.OnFinalize(ev));
            }
            while (hierarchy.count > destroyPageIndex) Remove(hierarchy.Pop());
            // The page before may just have been removed and its entry released. Create must not
            // call OnLeave for it then.
            if (prev is not null && prev.page == null) prev = null;

            if (isSceneChange)
            {
                var scene = context.currentScene;
                yield return Ask(scene, scene => scene.OnFinalize(ev));
                if (scene is not null)
                {
                    Guard(scene.OnDelete);
                    scene._Finalize();
                }
                // Here the old scene has had its last call. Without a new one currentScene stays
                // null.
                context.prevScene = scene;
                context.currentScene = null;
            }
            if (newScene is not null)
            {
                context.currentScene = newScene;
                yield return Ask(newScene, scene => scene.OnInitialize(ev));
            }
        }

        private IEnumerator Create()
        {
            if (newPageData is not null)
            {
                // The entry joins the stack only at the end of Create. Until then hooks get it as
                // an argument and cannot find it on top.
                next = PageHierarchy.Data.Get();
                next.context = context;
                next.name = pageName;
                next.pageData = newPageData;
                next.sceneData = pageSceneData;
                next.uiSortID = context.uiSortID;
                // Asked again after the event had its say, so a page defined to clear the history
                // does so even if the event declined.
                context.needClearHistory |= newPageData.clearHistory;
                yield return Tell(() => context.OnPageInitialize(next));
            }
            yield return Tell(() => context.OnBeforeClearMemory(context.needClearMemory, isSceneChange, isFadeOut, next));
            if (context.needClearMemory) yield return new SafeSteps(context.DoClearMemory);
            yield return Tell(() => context.OnAfterClearMemory(context.needClearMemory, isSceneChange, isFadeOut, next));
            if (next is null) yield break;

            // Has to come before the canvas is fetched, because it may change the uiSortID under
            // which the canvas is made.
            bool isModal = context.SetupSortID(next);
            next.canvasItem = UISystemManager.instance.canvasContainer.Get(
                pageName, next.uiSortID, visibleCanvas: false, enableRaycasts: true, UIOnScreen.TweenType.None, UIOnScreen.BlockerType.None);
            // Compared again once the page is built. If loading took no time the number is the
            // same, and no extra frame is spent.
            int frame = Time.FrameCount;
            Guard(() => context.LoadPageTemplates(next));
            while (context.IsLoadingPageTemplates(next) || context.isWait) yield return null;
            var main = context.GetMainObject(next);
            if (main == null && !newPageData.templates.IsNullOrEmpty())
            {
                // Only a definition that names templates counts as failed. One without any gets an
                // empty object in PutOnCanvas.
                GiveUp();
                yield break;
            }
            PutOnCanvas(main, isModal);
            // The first frame with large new content takes long.
            if (Time.FrameCount != frame) yield return null;

            yield return Tell(() => context.OnPagePretreat(next));
            // The new page prepares itself, still invisible, while the one before is open; only
            // then does that one leave. OnInitialize follows when all answers have come.
            yield return Ask(next.page, () => next.page.OnPretreat(ev));
            if (prev is not null) yield return LeavePrevious();
            while (context.IsNetworkBusy() || context.IsLoadingBusy()) yield return null;
            yield return Ask(next.page, () => next.page.OnInitialize(ev));
            // It opens in the next frame. Between two windows the blocker would flicker.
            UISystemManager.ignoreUpdateBlocker = true;
            hierarchy.Add(next);
            UISystemManager.ignoreUpdateBlocker = false;
        }

        // The page before is still open, unless it belongs to another scene.
        private void GiveUp()
        {
            // No page component has been made yet, so no _Finalize would ever call onComplete. It
            // is called here, before Abort releases the event.
            isMissing = true;
            next.canvasItem.Release();
            PageHierarchy.Data.Release(ref next);
            // The page's opener must not wait for it.
            Guard(() => onComplete?.Invoke(ev));
        }

        private void PutOnCanvas(SceneObject main, bool isModal)
        {
            if (main == null)
            {
                main = new SceneObject("Page", new UITransform());
                ((UITransform)main.Transform).Fill();
            }
            main.Transform.SetParent(next.canvasItem.transform, keepWorld: false);

            var settings = main.Get<UIOnScreen>();
            if (settings == null)
            {
                settings = main.Add<UIOnScreen>();
                settings.openCloseTweenType = UIOnScreen.TweenType.None;
                settings.blockerType = UIOnScreen.BlockerType.None;
            }
            // The settings must be taken first: the next line looks at the blocker they bring and
            // gives a modal page one only if it has none. Apply comes last to put the result into
            // effect.
            next.canvasItem.TakeSettings(settings);
            if (isModal && next.canvasItem.blockerType == UIOnScreen.BlockerType.None) next.canvasItem.blockerType = UIOnScreen.BlockerType.Color;
            UISystemManager.instance.canvasContainer.Apply(next.canvasItem);

            next.page = GetOrAddPageBaseComponent(main, newPageData);
            // Needs the canvas, whose order becomes the page's key in the manager. From here the
            // page holds the callback and calls it in _Finalize.
            Guard(() => next.page._Initialize(next, ev, onComplete));
        }

        private IEnumerator LeavePrevious()
        {
            yield return Tell(() => context.OnPageLeave(prev));
            yield return Ask(prev.page, () => prev.page.OnLeave(ev));
            // A popup leaves the canvas below it open unless the event says otherwise. A closed
            // page keeps its entry, and Open shows its canvas again on return.
            if (!ev.GetChangeControlFlag(PageEvent.ChangeControlType.CloseUI, !newPageData.popup)) yield break;
            yield return Close(prev, needBlockerUpdate: false, isSeen: true);
        }

        private IEnumerator Open()
        {
            // Comes before the push, so that the page now opening is the first entry of the fresh
            // history.
            if (context.needClearHistory) context.history.Clear();
            // On a return Create made no entry, so the page to return to is fetched here. It is
            // null when no page is left.
            next ??= hierarchy.Get(nextPageIndex);
            if (next is not null)
            {
                while (next.canvasItem.isPlaying) yield return null;
                // After a popup has closed, the canvas below is often still open and needs no
                // opening.
                if (context.needUIOpen && !next.canvasItem.isOpen)
                {
                    yield return null;
                    isVented = true;
                    UISystemManager.instance.eventSystem.Select(null); // the keys no longer go to a field of a page below
                    next.canvasItem.OpenUI();
                    while (next.canvasItem.isPlaying) yield return null;
                }
                if (context.needHistory) context.history.Push(next.pageData.name);
            }
            yield return Tell(() => context.OnBeforeFadeIn(isSceneChange, isFadeOut));
            yield return Ask(newScene, scene => scene.OnStartScene(ev));
            // With needFadeIn false the cover stays, and the context keeps its isFadeOut for a
            // later change to lift.
            if (context.needFadeIn && context.isFadeOut)
            {
                if (!isVented) yield return null;
                context.FadeIn();
                while (context.IsWaitFade()) yield return null;
            }
            yield return null;
            // Makes up for the blocker updates held back while canvases were closed and the page
            // was added.
            UISystemManager.instance.UpdateBlockers(false);
            yield return Tell(() => context.OnChangeEnd());
        }

        private void Start()
        {
            // Cleared before the page's hooks, so that the page is quiet in OnPageStart and a
            // change it asks for there can begin.
            context.isChanging = false;
            context.changingEvent = null;
            // A page may close itself at once, and its entry then belongs to another one.
            var page = next?.page;
            if (page != null)
            {
                Guard(page.OnPageStart);
                // An event that the page held when others opened above it
                Guard(page.ProcessTransitionEvent);
            }
            Release();
        }

        private void Release()
        {
            // Follows the clearing of isChanging in both End and Start. The event goes after it,
            // giving back the reference that Change took.
            PageSystemManager.RefreshBlocker();
            PageEvent.Release(ref ev);
            if (hierarchy.count == 0) context.isPreferential = false;
        }

        /// <summary>Closes a page's canvas if it is open. Only one tween plays at a time, so another canvas may have to end first.</summary>
        private IEnumerator Close(PageHierarchy.Data data, bool needBlockerUpdate, bool isSeen = false)
        {
            while (data.canvasItem.isPlaying) yield return null;
            if (!data.canvasItem.isOpen) yield break;
            data.canvasItem.CloseUI(false, null, needBlockerUpdate);
            while (data.canvasItem.isPlaying) yield return null;
            // Only when the player can see the screen is one frame given to the closed state.
            if (isSeen && !isFadeOut && !UISystemManager.instance.isFadeAnimPlaying) yield return null;
        }

        private void Remove(PageHierarchy.Data data)
        {
            if (data.page != null)
            {
                // The callback runs while the page still has its entry. LeaveHierarchy must come
                // before the entry is released, since the next page may get the same one.
                Guard(() => data.page._Finalize(ev));
                data.page.LeaveHierarchy();
            }
            // Below a page that stays, blockers must not move before the end.
            UISystemManager.ignoreUpdateBlocker = isReturn;
            data.canvasItem.Release();
            UISystemManager.ignoreUpdateBlocker = false;
            PageHierarchy.Data.Release(ref data);
        }

        /// <summary>Calls a hook of the context and waits until the context is free.</summary>
        private IEnumerator Tell(Action hook)
        {
            Guard(hook);
            while (context.isWait) yield return null;
        }

        /// <summary>Runs a hook of a page, if it is still there, to its end and waits until the page is free.</summary>
        private IEnumerator Ask(PageBase page, Func<IEnumerator> hook)
        {
            if (page == null) yield break;
            // The steps may end while the page is still busy; the change then waits for the last
            // Unbusy. A page destroyed meanwhile no longer holds it up.
            yield return new SafeSteps(hook, page);
            while (context.IsWait(page)) yield return null;
        }

        private IEnumerator Ask(PageSceneBase scene, Func<PageSceneBase, IEnumerator> hook)
        {
            if (scene is null) yield break;
            // The hook gets the scene as an argument, so it does not depend on currentScene or
            // newScene staying the same while the steps run.
            yield return new SafeSteps(() => hook(scene));
            while (context.IsWait(scene)) yield return null;
        }

        /// <summary>
        /// Catches only what is thrown during the call itself. Hooks that return steps go through
        /// SafeSteps instead, because their code runs later.
        /// </summary>
        private static void Guard(Action action)
        {
            try
            {
                action();
            }
            catch (Exception exception)
            {
                Log.Exception(exception);
            }
        }
    }
}
