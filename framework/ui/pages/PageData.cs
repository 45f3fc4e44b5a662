namespace Quoll;

/// <summary>Definition of a page: how it opens, its template, its texts, and which event leads to which page.</summary>
[Saved]
public partial class PageData
{
    /// <summary>Identity of the page, the target of transitions.</summary>
    public Int4 guid;

    /// <summary>Unique among all pages.</summary>
    public string name;

    /// <summary>Class of the page component, for main objects that bring none.</summary>
    public string className;

    /// <summary>With <see cref="ignoreSceneChange"/>: may be entered from another scene without changing the scene.</summary>
    public bool entrance;

    /// <summary>"[BACK_POINT]" goes back to the nearest page with this mark.</summary>
    public bool backPoint;

    public bool clearHistory;

    /// <summary>Opening it clears the memory, which takes time.</summary>
    public bool resetMemory;

    public bool fadeOut;
    public bool keepFadeOut;

    /// <summary>Opens over the page before, which stays.</summary>
    public bool popup;

    /// <summary>A page in which this differs from <see cref="popup"/> is modal: above all others, over a blocker.</summary>
    public bool modalOrModeless;

    public bool noHistory;

    /// <summary>Goes as soon as another page opens above it.</summary>
    public bool alwaysDestroy;

    public bool ignoreSceneChange;
    public CommandData[] commands = [];

    /// <summary>The first is the page's main object.</summary>
    public TemplateData[] templates = [];

    public TransitionData[] transitions = [];
    public StringData[] strings = [];

    public TransitionData FindTransition(string eventName) =>
        transitions is null ? null : Array.Find(transitions, transition => transition.eventName == eventName);

    public string FindString(string key) => strings is null ? null : Array.Find(strings, entry => entry.key == key)?.text;

    public CommandData FindCommand(string name) => CommandData.Find(commands, name);

    /// <summary>A template by the rest of its address; a name with a path is also found by its last parts.</summary>
    [Saved]
    public partial class TemplateData
    {
        public string name;
    }

    [Saved]
    public partial class TransitionData
    {
        public string eventName;

        /// <summary>Identity of the target, or (k, 0, 0, 0) for number k of <see cref="PageSystemManager.specialNames"/>.</summary>
        public Int4 nextPage;

        /// <summary>May decide change controls of the event that causes the transition.</summary>
        public CommandData[] commands = [];
    }

    [Saved]
    public partial class StringData
    {
        public string key;

        /// <summary>May hold the places {0}, {1} and {2}.</summary>
        public string text;
    }
}
