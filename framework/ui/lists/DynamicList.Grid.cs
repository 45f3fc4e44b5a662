namespace Quoll;

// The grid, and where each item lies in it
public partial class DynamicList
{
    private DynamicListInfo listInfo = new();

    /// <summary>The upper left corner of an item's cell in the content, if wanted no further than the list can scroll.</summary>
    public Vector3 GetContentItemPosition(int index, bool isLimitListSize)
    {
        ref readonly var info = ref listInfo;
        if (info.rectCount == 0) return Vector3.Zero;
        int copies = isLoop ? index / info.rectCount : 0;
        index -= copies * info.rectCount;
        int column, row;
        if (info.direction == Direction.LeftToRight) (column, row) = Split(index, info.realColumn, Vertical);
        else (row, column) = Split(index, info.realRow, Horizontal);
        if (Horizontal) column += copies * info.realColumn;
        else row += copies * info.realRow;

        var place = new Vector2(column, -row) * info.cellSize;
        if (isLimitListSize) place = new Vector2(float.Min(place.X, info.scrollableSize.X), float.Max(place.Y, -info.scrollableSize.Y));
        return new Vector3(place, 0);
    }

    /// <summary>The item whose cell covers a point of the content, with its column and row.</summary>
    public int GetContentItemIndex(Vector3 position, out int xIndex, out int yIndex)
    {
        xIndex = Cell(position.X / listInfo.cellSize.X);
        yIndex = Cell(-position.Y / listInfo.cellSize.Y);
        return GetIndex(xIndex, yIndex);

        // Only a loop has cells before the first one.
        int Cell(float at) => (int)(isLoop ? float.Floor(at) : at);
    }

    public int GetContentItemIndex(Vector3 position) => GetContentItemIndex(position, out _, out _);

    /// <summary>The item in the middle of the view, or at a distance from there.</summary>
    public int GetShowCenterIndex(float adjustX, float adjustY) => GetCenterIndex(Content.LocalPosition, adjustX, adjustY);

    /// <summary>The same once a running animation has ended.</summary>
    public int GetNextCenterIndex() => GetCenterIndex(isFocusing ? focusInfo.targetPos : Content.LocalPosition, 0, 0);

    private int GetCenterIndex(Vector3 place, float adjustX, float adjustY)
    {
        if (listInfo.realItemCount == 0) return 0;
        var half = UITransform.Rect.Size / 2;
        int index = GetContentItemIndex(new Vector3(half.X + adjustX - place.X, -half.Y - adjustY - place.Y, 0));
        return isLoop ? Mod(index, listInfo.realItemCount) : int.Clamp(index, 0, listInfo.realItemCount - 1);
    }

    /// <summary>How many rounds a looping list has gone.</summary>
    public int GetLoopCount()
    {
        if (!isLoop || listInfo.realItemCount == 0) return 0;
        Vector2 size = Content.Rect.Size, cell = listInfo.cellSize;
        var place = Content.LocalPosition;
        return Horizontal
            ? (int)(((place.X > 0 ? cell.X - size.X : 0) - place.X) / size.X)
            : (int)((place.Y + (place.Y < 0 ? cell.Y - size.Y : 0)) / size.Y);
    }

    private void InitializeList()
    {
        isResized = false;
        var before = listInfo.cellSize;
        listInfo = MeasureGrid();
        if (listInfo.realItemCount == 0)
        {
            Content.SizeDelta = Vector2.Zero;
            DestroyList();
            return;
        }
        Content.SizeDelta = new Vector2(isLoop ? listInfo.loopColumn : listInfo.realColumn, isLoop ? listInfo.loopRow : listInfo.realRow)
            * listInfo.cellSize;
        if (before != listInfo.cellSize)
            for (int i = 0; i < itemList.count; i++) itemList.datas[i].rectTransform.SizeDelta = listInfo.cellSize;
        MakeBands();
        CreateListItem();
    }

    private DynamicListInfo MeasureGrid()
    {
        var cell = settings.useCustomItemSize ? settings.customSize : ((UITransform)settings.itemTemplate.Transform).SizeDelta;
        int count = settings.itemCount, constraint = settings.constraintCount;
        if (settings.fillsWidth) cell.X = UITransform.Rect.Width / constraint;
        var info = new DynamicListInfo { direction = settings.direction, constraintCount = constraint, cellSize = cell };
        // Cells without a size could never fill the view.
        if (count <= 0 || cell.X <= 0 || cell.Y <= 0 || settings.itemTemplate.GetInChildren<DynamicListItemBase>(inactiveToo: true) == null)
            return info;

        bool isRows = info.direction == Direction.LeftToRight;
        int line = int.Min(constraint, count), lines = (count - 1) / constraint + 1;
        (info.realItemCount, info.rectCount) = (count, line * lines);
        (info.realColumn, info.realRow) = isRows ? (line, lines) : (lines, line);

        var view = FitViewport(new Vector2(info.realColumn, info.realRow) * cell);
        int fitX = (int)float.Ceiling((view.X + columnMargin * 2) / cell.X), fitY = (int)float.Ceiling(view.Y / cell.Y);
        int fitLine = isRows ? fitX : fitY, fitLines = isRows ? fitY : fitX;
        // One more than fits, since the first is seldom in view as a whole.
        int shown = int.Min(constraint, fitLine) + (constraint > 1 && constraint > fitLine ? 1 : 0);
        int shownLines = int.Min(lines, fitLines) + (lines >= fitLines && constraint != CONSTRAINT_COUNT_INFINITY ? 1 : 0);
        (info.virtualColumn, info.virtualRow) = isRows ? (shown, shownLines) : (shownLines, shown);

        // Hidden scrollbars leave their space to the view.
        view.X += HiddenBar(VerticalBar, VerticalBarVisibility, VerticalBarSpacing, 0, info.virtualRow, fitY, cell.Y);
        view.Y += HiddenBar(HorizontalBar, HorizontalBarVisibility, HorizontalBarSpacing, 1, info.virtualColumn, fitX, cell.X);

        if (isLoop && Horizontal)
        {
            info.virtualColumn = int.Max(info.virtualColumn, fitX + 1);
            info.virtualRow = int.Min(info.virtualRow, count);
        }
        else if (isLoop && Vertical)
        {
            info.virtualRow = int.Max(info.virtualRow, fitY + 1);
            info.virtualColumn = int.Min(info.virtualColumn, count);
        }
        int cells = info.virtualColumn * info.virtualRow;
        info.virtualItemCount = isLoop ? int.Max(cells, 1) : int.Clamp(cells, 1, count);
        info.loopRow = int.Max(info.realRow, info.virtualRow);
        info.loopColumn = int.Max(info.realColumn, info.virtualColumn);
        info.matchDirection = isLoop && constraint != CONSTRAINT_COUNT_INFINITY && (isRows ? Horizontal : Vertical);

        var whole = isLoop ? new Vector2(info.loopColumn, info.loopRow) : new Vector2(info.realColumn, info.realRow);
        info.scrollableSize = Vector2.Max(whole * cell - view, Vector2.Zero);
        return info;
    }

    /// <summary>Leaves room for the scrollbars that a content needs, and returns the size of the view.</summary>
    private Vector2 FitViewport(Vector2 content)
    {
        Vector2 own = UITransform.Rect.Size, reserve = default;
        if (Viewport == UITransform) return own;
        if (own.X < content.X && VerticalBar != null) reserve.X = VerticalBar.UITransform.SizeDelta.X + VerticalBarSpacing;
        if (own.Y < content.Y && HorizontalBar != null) reserve.Y = HorizontalBar.UITransform.SizeDelta.Y + HorizontalBarSpacing;
        Viewport.AnchorMin = Vector2.Zero;
        Viewport.AnchorMax = Vector2.One;
        Viewport.SizeDelta = -reserve;
        return Viewport.Rect.Size;
    }

    /// <summary>The room of a bar that hides because everything along it fits.</summary>
    private float HiddenBar(Scrollbar bar, ScrollbarVisibility visibility, float gap, int axis, int cells, int fit, float cellLength)
    {
        if (bar == null || visibility != ScrollbarVisibility.AutoHideAndExpandViewport) return 0;
        float room = bar.UITransform.Rect.Size[axis] + gap;
        return cells > fit || cells * cellLength > UITransform.Rect.Size[1 - axis] - room ? 0 : room;
    }

    /// <summary>The item at a column and row. In a loop a place in another round has an index beyond the grid.</summary>
    private int GetIndex(int x, int y)
    {
        return listInfo.direction == Direction.LeftToRight
            ? Along(x, listInfo.realColumn) + y * listInfo.realColumn
            : Along(y, listInfo.realRow) + x * listInfo.realRow;

        // Where the loop runs along the lines, the end of a line leads to its own start.
        int Along(int at, int length) =>
            listInfo.matchDirection ? Mod(at, length) + (int)float.Floor((float)at / length) * listInfo.rectCount : at;
    }

    /// <summary>The item that a cell at a column and row shows; none when it is not below the number of items.</summary>
    private int GetShownIndex(int x, int y) => isLoop ? Mod(GetIndex(x, y), listInfo.rectCount) : GetIndex(x, y);

    /// <summary>
    /// An index as its place in a line, and the line. Before the first item of a loop come earlier lines where it scrolls
    /// across them, else earlier places.
    /// </summary>
    private (int Place, int Line) Split(int index, int length, bool scrollsAcross)
    {
        if (index >= 0) return (index % length, index / length);
        int place = index % length;
        return !scrollsAcross ? (place, (index + listInfo.rectCount) / length)
            : place == 0 ? (0, index / length)
            : (place + length, index / length - 1);
    }

    /// <summary>The remainder that is never negative.</summary>
    private static int Mod(int a, int b)
    {
        int rest = a % b;
        return rest < 0 ? rest + b : rest;
    }
}
