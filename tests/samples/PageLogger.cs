namespace SampleTests;

/// <summary>Writes the names of the open pages, context by context, each time they have come to rest.</summary>
public sealed class PageLogger : Component
{
    private string told;

    protected override void OnLateFrame()
    {
        var pages = PageSystemManager.instance;
        if (pages == null || pages.contexts.count == 0 || pages.isChanging || UISystemManager.instance.isSystemBlocking) return;
        string now = "";
        for (int c = 0; c < pages.contexts.count; c++)
            for (int i = 0; i < pages.contexts.datas[c].hierarchy.count; i++) now += " " + pages.contexts.datas[c].hierarchy.Get(i).name;
        if (now == told || now == "") return;
        told = now;
        Console.WriteLine("open:" + now);
    }
}
