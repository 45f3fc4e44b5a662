namespace Quoll;

// What a page finds in its definition, and its tweens
public partial class PageBase
{
    /// <summary>A text of the page's definition, or null.</summary>
    public virtual string FindString(string key) => hierarchyData?.pageData.FindString(key) is { } text ? ProcessString(text) : null;

    /// <summary>A text of the page's definition with its places {0}, {1} and {2} filled in; empty when there is none.</summary>
    public virtual string GetString(string key, string first = null, string second = null, string third = null)
    {
        string text = FindString(key) ?? "";
        if (third is not null) return Format(text, first, second, third);
        if (second is not null) return Format(text, first, second);
        return first is not null ? Format(text, first) : text;
    }

    /// <summary>Lets a subclass change all texts of its definition.</summary>
    protected virtual string ProcessString(string str) => str;

    /// <summary>Fills the places {0}, {1}, … A text whose braces mean something else stays as it is.</summary>
    protected static string Format(string text, params object[] values)
    {
        try
        {
            return string.Format(text, values);
        }
        catch (FormatException)
        {
            return text;
        }
    }

    /// <summary>Writes the definition's texts into the text objects whose names begin with "STR_".</summary>
    public void SetupTextComponents(SceneObject go)
    {
        if (go == null || hierarchyData is null) return;
        var texts = Temporary.textList;
        go.GetAllInChildren(texts, inactiveToo: true);
        foreach (var text in texts)
        {
            if (!text.Name.StartsWith("STR_", StringComparison.Ordinal)) continue;
            string content = GetString(text.Name);
            text.Content = content != "" ? content : $"??? ({text.Name})";
        }
        texts.Clear();
    }

    public CommandData GetCommand(string name) => hierarchyData?.pageData.FindCommand(name);

    /// <summary>One of the templates that were loaded with the page, or null.</summary>
    public SceneObject GetTemplate(string name) => hierarchyData?.GetLoadObject(name)?.GetTemplate();

    public void PlayTweenGroup(string tweenGroupName, bool isPlayingBusy = false, Action onComplete = null) =>
        PlayTweenGroup(Owner, tweenGroupName, isPlayingBusy, onComplete);

    public void PlayTweenGroup(SceneObject go, string tweenGroupName, bool isPlayingBusy = false, Action onComplete = null) =>
        PlayTweenGroup(TweenGroup.Find(go, tweenGroupName), isPlayingBusy, onComplete);

    /// <summary>Plays a group; on demand the page is busy until it ends.</summary>
    public void PlayTweenGroup(TweenGroup tweenGroup, bool isPlayingBusy = false, Action onComplete = null)
    {
        if (tweenGroup == null) return;
        if (!isPlayingBusy)
        {
            tweenGroup.PlayTweens(onComplete);
            return;
        }
        Busy();
        // The group keeps this callback and calls it again whenever it is played again.
        bool isDone = false;
        tweenGroup.PlayTweens(End);
        // A group without a tween that ends would leave the screen blocked for ever.
        if (!tweenGroup.isPlaying) End();

        void End()
        {
            if (isDone) return;
            isDone = true;
            onComplete?.Invoke();
            Unbusy();
        }
    }

    public void ResetTweenGroup(string tweenGroupName) => ResetTweenGroup(Owner, tweenGroupName);

    public void ResetTweenGroup(SceneObject go, string tweenGroupName)
    {
        var group = TweenGroup.Find(go, tweenGroupName);
        if (group != null) group.ResetTweens();
    }
}
