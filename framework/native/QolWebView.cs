namespace Quoll;

/// <summary>A web page in a view of the system. The keys of the game's keyboard are passed on to it.</summary>
public partial class QolWebView : QolPlatformView
{
    [Saved] public string url = "about:blank";
    [Saved] public bool longClickDisable, addressLinkDisable;

    /// <summary>Empty for that of the system.</summary>
    [Saved] public string userAgent = "";

    /// <summary>The page wants to go to an address that the game looks after.</summary>
    public Action<string> cbHookLoadRequest;

    public Action<string> cbShouldStartLoad, cbDidFinishLoad;

    /// <summary>The typed text that has not been sent yet.</summary>
    private string inputString = "";

    public virtual void Init() =>
        InitAndSettings(url, manualWidth, manualHeight, longClickDisable, addressLinkDisable, userAgent == "" ? null : userAgent, show: true, remove_cookies: false);

    public virtual bool InitAndSettings(string url, int manual_width, int manual_height, bool long_click_disable,
        bool address_link_disable, string user_agent, bool show, bool remove_cookies) =>
        InitAndSettings(url, null, manual_width, manual_height, long_click_disable, address_link_disable, user_agent, show, remove_cookies);

    /// <param name="body">Is sent with the request for the first page; null for a plain one.</param>
    public virtual bool InitAndSettings(string url, string body, int manual_width, int manual_height, bool long_click_disable,
        bool address_link_disable, string user_agent, bool show, bool remove_cookies)
    {
        if (isInit) return false;
        this.url = url;
        userAgent = user_agent ?? "";
        (longClickDisable, addressLinkDisable) = (long_click_disable, address_link_disable);
        MakePlugin("jp.brackwater.quoll.QolWebViewPlugin");
        pluginObject?.Call("Init", Owner.Name, long_click_disable, address_link_disable, user_agent);
        if (!InitCommonParam(manual_width, manual_height, show)) return false;
        if (remove_cookies) RemoveAllCookies();
        if (body is null) LoadURL(url);
        else LoadURL(url, body);
        return true;
    }

    public void RemoveAllCookies() => pluginObject?.Call("removeAllCookies");

    public virtual void LoadURL(string url)
    {
        this.url = url;
        pluginObject?.Call("LoadURL", url);
    }

    public virtual void LoadURL(string url, string body)
    {
        this.url = url;
        pluginObject?.Call("LoadURL", url, body);
    }

    public void ReloadURL() => LoadURL(url);

    public virtual void EvaluateJS(string script) => pluginObject?.Call("LoadURL", "javascript:" + script);

    // Called by the plugin
    public virtual void OnHookLoadRequest(string message) => cbHookLoadRequest?.Invoke(message);
    public virtual void OnShouldStartLoad(string url) => cbShouldStartLoad?.Invoke(url);
    public virtual void OnDidFinishLoad(string message) => cbDidFinishLoad?.Invoke(message);

    protected override void OnStart()
    {
        base.OnStart();
        Init();
    }

    protected override void OnFrame()
    {
        if (pluginObject is null) return;
        if (Input.KeyDown(Key.Backspace)) pluginObject.Call("PushKeyEvent", 67);
        else if (Input.KeyDown(Key.Left)) pluginObject.Call("PushKeyEvent", 21);
        else if (Input.KeyDown(Key.Right)) pluginObject.Call("PushKeyEvent", 22);
        else if (Input.KeyDown(Key.Escape)) pluginObject.Call("CloseKeyboard");
        else PushTyped();
    }

    protected override void OnRemove()
    {
        pluginObject?.Call("CloseKeyboard");
        base.OnRemove();
    }

    // The view takes one character a frame.
    private void PushTyped()
    {
        inputString += Input.TypedText;
        if (inputString == "") return;
        pluginObject.Call("PushStrKeyEvent", inputString[..1]);
        inputString = inputString[1..];
    }
}
