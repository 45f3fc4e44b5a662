namespace Quoll;

// Events of a script
public partial class PageContextBase
{
    /// <summary>
    /// Delivers events one after another to whatever page is on top, each once all pages have come to rest. Nothing
    /// happens while another script plays.
    /// </summary>
    public void PlayAutoEvents(PageBase.AutoEventData[] datas, Action onComplete = null, bool needFadeout = false)
    {
        if (!isAutoEventPlaying) PageSystemManager.instance.Run(DoAutoEvents(datas, onComplete, needFadeout));
    }

    protected virtual IEnumerator AutoEventsFadeOut()
    {
        UISystemManager.instance.FadeOut(false);
        while (UISystemManager.instance.isFadeAnimPlaying) yield return null;
    }

    protected virtual IEnumerator AutoEventsFadeIn()
    {
        UISystemManager.instance.FadeIn();
        while (UISystemManager.instance.isFadeAnimPlaying) yield return null;
    }

    private IEnumerator DoAutoEvents(PageBase.AutoEventData[] datas, Action onComplete, bool needFadeout)
    {
        SetAutoEventPlaying(true);
        if (needFadeout) yield return AutoEventsFadeOut();
        for (int index = 0; index < datas.Length; index++)
        {
            do yield return null;
            while (!IsQuietBesidesScript());
            Deliver(datas, index);
        }
        do yield return null;
        while (!IsQuietBesidesScript());
        if (needFadeout) yield return AutoEventsFadeIn();
        SetAutoEventPlaying(false);
        onComplete?.Invoke();
    }

    private void SetAutoEventPlaying(bool isPlaying)
    {
        isAutoEventPlaying = isPlaying;
        PageSystemManager.RefreshBlocker();
    }

    /// <summary>Whether all pages are at rest. The blocker that covers the screen during the script is left out.</summary>
    private bool IsQuietBesidesScript()
    {
        SetAutoEventPlaying(false);
        bool isQuiet = PageSystemManager.instance.isQuiet;
        SetAutoEventPlaying(true);
        return isQuiet;
    }

    private void Deliver(PageBase.AutoEventData[] datas, int index)
    {
        var page = topPage;
        if (string.IsNullOrEmpty(datas[index].eventName) || page == null) return;
        var ev = PageEvent.Get(null, datas[index].eventName, datas[index].eventID);
        try
        {
            page.OnQueryAuto(ev, datas, index);
            if (!string.IsNullOrEmpty(ev.name)) OnReceive(ev);
        }
        catch (Exception exception)
        {
            Log.Exception(exception, page);
        }
        PageEvent.Release(ref ev);
    }
}
