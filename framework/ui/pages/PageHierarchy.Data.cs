namespace Quoll;

public sealed partial class PageHierarchy
{
    /// <summary>Something that a page's definition names and that is loaded with the page.</summary>
    public interface ILoadObject
    {
        string GetName();

        /// <summary>Null until it is loaded.</summary>
        SceneObject GetTemplate();
    }

    /// <summary>An open page.</summary>
    public sealed class Data : PoolableObject<Data>
    {
        public string name;

        /// <summary>Block of its canvas.</summary>
        public int uiSortID;

        public PageContextBase context;
        public PageBase page;
        public PageData pageData;
        public PageSceneData sceneData;
        public CanvasItem canvasItem;

        /// <summary>One for each template of the definition, in the same order.</summary>
        public readonly List<ILoadObject> loadObjects = new();

        /// <summary>By the name of the template, or by the last parts of a name with a path.</summary>
        public ILoadObject GetLoadObject(string findName)
        {
            if (pageData?.templates is not { } templates) return null;
            for (int i = 0; i < loadObjects.count && i < templates.Length; i++)
                if (IsNamed(templates[i].name, findName)) return loadObjects.datas[i];
            return null;
        }

        protected override void OnPool()
        {
            context?.OnReleaseHierarchyData(this);
            name = null;
            uiSortID = 0;
            canvasItem = default;
            page = null;
            pageData = null;
            sceneData = null;
            context = null;
            loadObjects.Clear();
        }

        private static bool IsNamed(string full, string wanted) =>
            full == wanted || full is not null && wanted is not null && full.Length > wanted.Length
            && full.EndsWith(wanted, StringComparison.Ordinal) && full[full.Length - wanted.Length - 1] == '/';
    }
}
