namespace Quoll;

// Dialogs of the system: they show one after the other, and everything else waits for them.
public abstract partial class PageSystemManager
{
    protected virtual PageContextBase GetOpenSystemPageContext() => systemContext;

    /// <summary>Stands above a question that is asked without a title.</summary>
    protected virtual string defaultQuestionTitle => null;

    /// <summary>Opens a page above all others once those before it are gone. The callback gets the event that closes it.</summary>
    public void OpenSystemPage(string pageName, Action<PageEvent> onComplete, string message, params string[] objects)
    {
        var ev = PageEvent.Get();
        if (message is not null) ev.strings.Add(message);
        foreach (string text in objects)
            if (text is not null) ev.objects.Add(text);
        // Only a change with a callback waits for the dialog before it.
        GetOpenSystemPageContext().Change(pageName, ev, onComplete ?? (static _ => { }));
        PageEvent.Release(ref ev);
    }

    public void OpenSystemMessage(string message, Action onComplete = null) => OpenSystemPage("SystemMessage", WhenClosed(onComplete), message);

    public void OpenSystemEffectMessage(string message, Action onComplete = null) =>
        OpenSystemPage("SystemEffectMessage", WhenClosed(onComplete), message);

    /// <summary>The callback gets true for yes.</summary>
    public void OpenSystemYesNo(string message, Action<bool> onComplete = null, string title = null) =>
        OpenSystemPage("SystemYesNo", ev => onComplete?.Invoke(ev.name == PageEvent.Yes), message, title ?? defaultQuestionTitle);

    /// <summary>The callback gets 1 for yes, 0 for no and -1 for neither.</summary>
    public void OpenSystemYesNoCancel(string message, Action<int> onComplete = null) =>
        OpenSystemPage("SystemYesNoCancel", ev => onComplete?.Invoke(ev.name switch { PageEvent.Yes => 1, PageEvent.No => 0, _ => -1 }), message);

    protected static Action<PageEvent> WhenClosed(Action onComplete) => _ => onComplete?.Invoke();
}
