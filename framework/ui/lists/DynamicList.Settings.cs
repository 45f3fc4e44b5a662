namespace Quoll;

public partial class DynamicList
{
    /// <summary>Means any number of cells in a row or column.</summary>
    public const int CONSTRAINT_COUNT_INFINITY = 100000;

    /// <summary>Which way the items fill the grid.</summary>
    public enum Direction
    {
        /// <summary>Row by row, each of <see cref="DynamicListSettings.constraintCount"/> cells.</summary>
        LeftToRight = 0,

        /// <summary>Column by column.</summary>
        TopToBottom = 2,
    }

    /// <summary>Where the list comes to rest when it is let go.</summary>
    public enum SnapType
    {
        /// <summary>At the nearest cell, once it has slowed down.</summary>
        Center,

        /// <summary>At the next cell on its way, once it has slowed down.</summary>
        Forward,

        /// <summary>At a cell beside the place where it was let go, at once.</summary>
        Cell,
    }

    /// <summary>The settings of a list, made before <see cref="Initialize"/> is called.</summary>
    [Saved]
    public partial class DynamicListSettings
    {
        /// <summary>The cell, with a <see cref="DynamicListItemBase"/> on it or below.</summary>
        public SceneObject itemTemplate;

        public int itemCount;
        public Direction direction;

        /// <summary>Cells in a row, or in a column when those are filled first. 0 for any number.</summary>
        public int constraintCount;

        /// <summary>Spreads the creation of cells over frames; each cell takes this share of a frame.</summary>
        public bool useInstantiateManager;
        public float instantiateWeight = -1;

        public bool initializeOnStart;

        /// <summary>Size of a cell in place of the template's own.</summary>
        public bool useCustomItemSize;
        public Vector2 customSize;

        /// <summary>The cells of a row share the width of the view, whatever that is.</summary>
        public bool fillsWidth;

        /// <summary>Goes back to the start with each new initialisation.</summary>
        public bool isRepositionWhenInitialize = true;

        public void SetCustomItemSize(float x, float y) => (useCustomItemSize, customSize) = (true, new Vector2(x, y));
    }

    /// <summary>The grid: as it would be with a cell for each item (real), and the part of it that exists (virtual).</summary>
    private struct DynamicListInfo()
    {
        public int virtualItemCount, virtualRow, virtualColumn;
        public int realItemCount, realRow, realColumn;

        /// <summary>Number of rows and columns in one round of a loop.</summary>
        public int loopRow, loopColumn;

        /// <summary>Cells of the real grid, those after the last item too.</summary>
        public int rectCount;

        /// <summary>It loops along the way in which its items are filled in.</summary>
        public bool matchDirection;

        public Direction direction;
        public int constraintCount = CONSTRAINT_COUNT_INFINITY;
        public Vector2 cellSize;

        /// <summary>How far the content can move.</summary>
        public Vector2 scrollableSize;
    }

    /// <summary>A row or column: where it lies, and whether it is in view.</summary>
    private struct VisibleInfo
    {
        public float positionMin, positionMax;
        public bool isVisible;

        /// <summary>The round of the loop that it shows.</summary>
        public int loopCount;
    }

    /// <summary>An animation that brings an item into view.</summary>
    private struct FocusInfo
    {
        public float time, endTime;
        public Vector3 startPos, targetPos;
        public MovementType oldMovementType;
        public bool isSuspend;

        public readonly bool IsEnd => time >= endTime;

        /// <summary>How much of it is done after one more frame.</summary>
        public float TimeCount()
        {
            time = float.Min(time + Time.Delta, endTime);
            return IsEnd ? 1 : time / endTime;
        }
    }
}
