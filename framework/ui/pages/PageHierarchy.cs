namespace Quoll;

/// <summary>The open pages of a context, bottom first.</summary>
public sealed partial class PageHierarchy
{
    public readonly List<Data> dataList = new();

    /// <summary>While above 0 none of the pages is visible.</summary>
    private int hideCount;

    public int count => dataList.count;

    /// <summary>The page on top, or null.</summary>
    public Data last => dataList.Back();

    public Data Get(int index) => (uint)index < (uint)dataList.count ? dataList.datas[index] : null;

    /// <summary>The highest place of a page of that name, or -1.</summary>
    public int GetIndex(string name)
    {
        for (int i = dataList.count - 1; i >= 0; i--)
            if (dataList.datas[i].name == name) return i;
        return -1;
    }

    public void Add(Data data)
    {
        dataList.Add(data);
        UpdateHide();
    }

    public Data Pop() => dataList.PopBack();

    public void Hide()
    {
        if (hideCount++ == 0) UpdateHide();
    }

    public void Show()
    {
        if (hideCount <= 0) return;
        if (--hideCount == 0) UpdateHide();
    }

    private void UpdateHide()
    {
        for (int i = 0; i < dataList.count; i++) dataList.datas[i].canvasItem.visible = hideCount == 0;
        UISystemManager.instance?.UpdateBlockers(false);
    }
}
