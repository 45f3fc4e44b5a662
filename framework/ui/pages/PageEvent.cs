namespace Quoll;

/// <summary>
/// Something that happened on a screen: a click, a dialog's answer, the back key, a step of a script. It is pooled:
/// to keep one beyond the call that brings it, take a reference and release it later.
/// </summary>
public sealed partial class PageEvent : RefCountPoolableObject<PageEvent>
{
    /// <summary>The command that sets one change control, with its number and 0 or 1 as arguments.</summary>
    public const string ChangeCtrlCommandName = "_cc";

    // The answers of dialogs, and the way to the page before. Pages need no transition for them.
    public const string Ok = "[OK]", Yes = "[YES]", No = "[NO]", Cancel = "[CANCEL]", Back = "[BACK]";

    /// <summary>The pointer's data while a click or drag is being delivered, else null.</summary>
    public static PointerData currentPointerEventData;

    public string name;

    /// <summary>Handed on from page to page.</summary>
    public object inheritData;

    public SceneObject sender;

    /// <summary>The object that passed the event on last, see <see cref="Resend"/>.</summary>
    public SceneObject relayer;

    /// <summary>Name of the page it belongs to.</summary>
    public string page;

    public int id;
    public readonly List<int> ints = new();
    public readonly List<long> longs = new();
    public readonly List<float> floats = new();
    public readonly List<string> strings = new();
    public readonly List<object> objects = new();

    /// <summary>Free for the game's own use.</summary>
    public object pageData, sceneData;

    /// <summary>Bit n: this event decides change control n, to the value of that bit in <see cref="changeControlFlags"/>.</summary>
    public int changeControlUseFlags;

    public int changeControlFlags;

    /// <summary>What an event may decide about the page change it causes, instead of the definition of the target page.</summary>
    public enum ChangeControlType
    {
        ClearHistory = 2,
        ResetMemory = 3,
        FadeOut = 4,
        /// <summary>Stay faded out at the end.</summary>
        KeepFadeOut = 5,
        NoHistory = 8,
        IgnoreSceneChange = 10,
        /// <summary>Open the page in the present context, whatever its scene says.</summary>
        IgnoreContextChange = 26,
        /// <summary>Close the page that is left, or keep it open.</summary>
        CloseUI = 27,
        OpenUI = 28,
        DestroyAllPage = 29,
        /// <summary>Mark the context as preferred until it is empty.</summary>
        Preferential = 30,
    }

    /// <summary>Takes events: pages, their manager, and controls that pass on what their elements send.</summary>
    public interface IReceiver
    {
        void OnReceive(PageEvent ev);
    }

    /// <summary>Sends events; tells the name that goes with an id.</summary>
    public interface ISender
    {
        string GetPageEvent(out int id);
    }

    /// <summary>Names in brackets are carried out by the page change itself, whatever the page's transitions are.</summary>
    public bool isSpecial => IsSpecial(name);

    public bool isOkOrYes => name is Yes or Ok;

    public static bool IsSpecial(string name) => !string.IsNullOrEmpty(name) && name[0] == '[';

    public static PageEvent Get(SceneObject sender, string eventName, int eventID = 0)
    {
        var ev = Get();
        ev.sender = sender;
        ev.name = eventName;
        ev.id = eventID;
        return ev;
    }

    public void SetChangeControlFlag(ChangeControlType type, bool b)
    {
        int bit = 1 << (int)type;
        changeControlUseFlags |= bit;
        changeControlFlags = b ? changeControlFlags | bit : changeControlFlags & ~bit;
    }

    /// <summary>Carries out the command named <see cref="ChangeCtrlCommandName"/>. Ignores all others.</summary>
    public void SetChangeControlFlag(CommandData command)
    {
        if (command?.name == ChangeCtrlCommandName) SetChangeControlFlag((ChangeControlType)command.GetInt(0), command.GetInt(1) != 0);
    }

    public void SetChangeControlFlag(CommandData[] commands)
    {
        if (commands is null) return;
        foreach (var command in commands) SetChangeControlFlag(command);
    }

    /// <summary>What the event decides, or the default.</summary>
    public bool GetChangeControlFlag(ChangeControlType type, bool defaultFlag)
    {
        int bit = 1 << (int)type;
        return (changeControlUseFlags & bit) != 0 ? (changeControlFlags & bit) != 0 : defaultFlag;
    }

    public void Clear()
    {
        name = page = null;
        sender = relayer = null;
        inheritData = pageData = sceneData = null;
        id = changeControlUseFlags = changeControlFlags = 0;
        ints.Clear();
        longs.Clear();
        floats.Clear();
        strings.Clear();
        objects.Clear();
    }

    protected override void OnPool()
    {
        base.OnPool();
        Clear();
    }
}

/// <summary>Reads an event's arguments. Missing ones, and those of a missing event, give the default.</summary>
public static class PageEventArguments
{
    public static int GetInt(this PageEvent ev, int index) => At(ev?.ints, index);
    public static long GetLong(this PageEvent ev, int index) => At(ev?.longs, index);
    public static float GetFloat(this PageEvent ev, int index) => At(ev?.floats, index);
    public static string GetString(this PageEvent ev, int index) => At(ev?.strings, index) ?? "";
    public static object GetObject(this PageEvent ev, int index) => At(ev?.objects, index);

    private static T At<T>(List<T> list, int index) => list is not null && (uint)index < (uint)list.count ? list.datas[index] : default;
}
