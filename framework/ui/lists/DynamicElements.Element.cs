namespace Quoll;

public partial class DynamicElements
{
    /// <summary>Something in the list. Positions count from the content's upper left corner, y downwards.</summary>
    public struct Element
    {
        public Rect rect;
        public int modelIndex;

        // For the screen's own use
        public int id;
        public object obj;
    }

    /// <summary>Lends the instances in place of the list's own copies.</summary>
    public interface IElementInstance
    {
        DynamicElementBase GetDynamicElementInstance(DynamicElements list, int modelIndex);
        void ReleaseDynamicElementInstance(DynamicElements list, int modelIndex, DynamicElementBase instance);
    }

    /// <summary>Shows the elements in place of their instances.</summary>
    public interface IElementRefresh
    {
        void RefreshDynamicElement(DynamicElements list, int elementIndex, DynamicElementBase instance, ref Element element);
    }

    /// <summary>Is told of elements that leave the view, in place of their instances.</summary>
    public interface IElementRelease
    {
        void ReleaseDynamicElement(DynamicElements list, int elementIndex, DynamicElementBase instance);
    }

    /// <summary>Is told whenever the list has come to rest at another place.</summary>
    public interface IElementSnapCheck
    {
        void SnapCheckDynamicElements(DynamicElements list);
    }
}
