namespace Quoll;

/// <summary>The way back: names of pages, oldest first. The last is normally the page on top.</summary>
public sealed class PageHistory
{
    private readonly List<string> list = new(8);

    public int count => list.count;
    public string last => list.Back();

    public List<string> GetList() => list;

    /// <summary>Empty when there is no such entry.</summary>
    public string Get(int index) => (uint)index < (uint)list.count ? list.datas[index] : "";

    /// <summary>A page that is in the history already becomes the newest entry: all later ones are removed.</summary>
    public void Push(string pageName)
    {
        for (int i = list.count - 1; i >= 0; i--)
        {
            if (list.datas[i] != pageName) continue;
            list.RemoveRange(i + 1, -1);
            return;
        }
        list.Add(pageName);
    }

    public string Pop() => list.PopBack();

    /// <summary>Forgets the newest entries.</summary>
    public void ApplyBack(int backNum)
    {
        for (int i = 0; i < backNum && list.count > 0; i++) list.PopBack();
    }

    public void Clear() => list.Clear();
}
