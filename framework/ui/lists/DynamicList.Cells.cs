/*
 * Shows a large grid of items with a small set of cells that are reused as the content scrolls.
 * InitializeList measures the grid, then calls MakeBands and CreateListItem in that order. On each
 * move OnValueChanged tests the row and column bands against the view; a band that comes into
 * view, or shows another round of a loop, gives its cells new indices through MoveListItemX or
 * MoveListItemY. Scrolling changes no cells while requestCount is above zero.
 */
namespace Quoll;

// The cells, and which items they show
public partial class DynamicList
{
    /// <summary>The cells in the order of their making: slot k is always the same place of the virtual grid.</summary>
    private readonly List<DynamicListItemBase> itemList = new();

    private VisibleInfo[] rectItemRow, rectItemColumn;

    /// <summary>Cells that are still being made.</summary>
    private int requestCount;

    /// <summary>The requester of the list's cells. Destroying it cancels the requests.</summary>
    private SceneObject instantiateRequestMaster;

    /// <summary>
    /// New bands start out of view, so the next OnValueChanged takes those in view as new and
    /// updates their cells.
    /// </summary>
    private void MakeBands()
    {
        rectItemRow = Bands(isLoop ? listInfo.loopRow : listInfo.realRow, listInfo.cellSize.Y, 0);
        rectItemColumn = Bands(isLoop ? listInfo.loopColumn : listInfo.realColumn, listInfo.cellSize.X, columnMargin);

        static VisibleInfo[] Bands(int count, float length, float margin)
        {
            var bands = new VisibleInfo[count];
            // Rows count downwards from the top. With cells 100 wide and a margin of 20, column 1
            // spans 80 to 220, so it comes into view 20 units early.
            for (int i = 0; i < count; i++) (bands[i].positionMin, bands[i].positionMax) = (length * i - margin, length * (i + 1) + margin);
            return bands;
        }
    }

    private void CreateListItem()
    {
        for (int i = 0; i < itemList.count; i++)
        {
            var (x, y) = Slot(i);
            itemList.datas[i].SetIndex(GetShownIndex(x, y), x, y);
        }
        int missing = listInfo.virtualItemCount - itemList.count;
        if (missing > 0)
        {
            requestCount = missing;
            for (int i = itemList.count, end = listInfo.virtualItemCount; i < end; i++) CreateItem(i);
            return;
        }
        while (itemList.count > listInfo.virtualItemCount) Destroy(itemList.PopBack().Owner);
        // A running animation would pull the content on to a target of the former grid, so it ends
        // before the place is clamped.
        EndFocus();
        if (!isRepositioning && !isLoop) KeepInside();
        UpdateShowItem(isRepositioning);
    }

    /// <summary>
    /// With 3 virtual columns, slot 5 is column 2 of row 1. Filled column by column with 3 virtual
    /// rows, it is column 1, row 2.
    /// </summary>
    private (int X, int Y) Slot(int i) => listInfo.direction == Direction.LeftToRight
        ? (i % listInfo.virtualColumn, i / listInfo.virtualColumn)
        : (i / listInfo.virtualRow, i % listInfo.virtualRow);

    private void CreateItem(int i)
    {
        if (!settings.useInstantiateManager || !InstantiateManager.isValid)
        {
            CreateItemInitialize(InstantiateUtility.Instantiate(settings.itemTemplate, Content), i);
            return;
        }
        if (instantiateRequestMaster == null)
        {
            instantiateRequestMaster = new SceneObject(nameof(instantiateRequestMaster)) { ActiveSelf = false };
            instantiateRequestMaster.Transform.SetParent(Transform, keepWorld: false);
        }
        InstantiateManager.Request(instantiateRequestMaster, settings.itemTemplate,
            () => CreateItemInitialize(InstantiateManager.current.instantiatedSceneObject, i),
            Content, Owner.Layer, settings.instantiateWeight);
    }

    private void CreateItemInitialize(SceneObject made, int i)
    {
        // Counts down before the null check, so that a cell that could not be made does not block
        // OnValueChanged for good.
        requestCount--;
        if (made == null) return;
        var cell = made.GetInChildren<DynamicListItemBase>(inactiveToo: true);
        made.Name = "item" + i;
        made.Transform.LocalScale = Vector3.One;
        if (settings.useCustomItemSize || settings.fillsWidth) cell.rectTransform.SizeDelta = listInfo.cellSize;
        var (x, y) = Slot(i);
        int index = GetShownIndex(x, y);
        OnCreateItemCallback?.Invoke(cell, index, x, y);
        Show(cell, index, x, y);
        // Stays hidden until OnValueChanged finds both its row and its column in view.
        cell.SetActive(false);
        itemList.Add(cell);
    }

    /// <summary>After a change the list may be shorter than where it was scrolled to, or its view wider.</summary>
    private void KeepInside()
    {
        var place = Content.LocalPosition;
        place.X = float.Clamp(place.X, -listInfo.scrollableSize.X, 0);
        place.Y = float.Clamp(place.Y, 0, listInfo.scrollableSize.Y);
        Content.LocalPosition = place;
    }

    /// <summary>
    /// The last line of the grid may be partly empty: 10 items in rows of 4 make 12 places, and
    /// indices 10 and 11 get BaseUpdate instead of an item.
    /// </summary>
    private void Show(DynamicListItemBase cell, int index, int x, int y)
    {
        if (index < listInfo.realItemCount) cell.UpdateItem(index, x, y);
        else cell.BaseUpdate(index, x, y);
    }

    /// <summary>Called when the content has moved: gives cells to the rows and columns that came into view.</summary>
    private void OnValueChanged(Vector2 _)
    {
        if (requestCount > 0 || rectItemRow is null) return;
        Vector2 content = Content.Rect.Size, view = Viewport.Rect.Size;
        var place = Content.LocalPosition;
        bool moved = MoveBands(rectItemColumn, -place.X, content.X, view.X, Horizontal, isColumn: true);
        // The operator does not short-circuit, so rows get their cells even when a column has
        // moved. They come second and pick up the columns just set.
        moved |= MoveBands(rectItemRow, place.Y, content.Y, view.Y, Vertical, isColumn: false);
        if (!moved) return;
        for (int i = 0; i < itemList.count; i++)
        {
            var cell = itemList.datas[i];
            GetContentItemIndex(cell.rectTransform.LocalPosition, out int x, out int y);
            // A cell in another round of the loop lies outside the bands; the remainder leads back
            // to its band.
            if (isLoop) (x, y) = (Mod(x, rectItemColumn.Length), Mod(y, rectItemRow.Length));
            cell.SetActive(cell.nowIndex < listInfo.realItemCount && rectItemRow[y].isVisible && rectItemColumn[x].isVisible);
        }
    }

    /// <summary>True when a row or column has come into view or has left it.</summary>
    private bool MoveBands(VisibleInfo[] bands, float from, float length, float view, bool scrolls, bool isColumn)
    {
        int round = 0;
        if (isLoop)
        {
            // Truncates towards zero, and the remainder keeps its sign. With a length of 1000,
            // 1250 gives round 1 and 250, while -250 gives round 0 and -250; there a band at 800
            // to 900 is found through 750, in round -1.
            round = (int)(from / length);
            from %= length;
        }
        bool moved = false;
        for (int i = 0; i < bands.Length; i++)
        {
            ref var band = ref bands[i];
            bool isVisible = IsInView(band, from);
            int loop = round;
            if (isLoop && scrolls && !isVisible)
            {
                // The view may reach into the rounds before and after.
                if (IsInView(band, from - length)) (isVisible, loop) = (true, round + 1);
                else if (IsInView(band, from + length)) (isVisible, loop) = (true, round - 1);
            }
            // A band that stays in view but changes its round needs new indices too, since its
            // cells must move by a whole round.
            bool isNew = isVisible && (!band.isVisible || band.loopCount != loop);
            moved |= isNew || isVisible != band.isVisible;
            (band.isVisible, band.loopCount) = (isVisible, loop);
            if (!isNew) continue;
            if (isColumn) MoveListItemX(i + loop * listInfo.loopColumn);
            else MoveListItemY(i + loop * listInfo.loopRow);
        }
        return moved;

        bool IsInView(in VisibleInfo band, float at) => band.positionMax > at && band.positionMin < at + view;
    }

    /// <summary>Gives a column the cells that its place in the virtual grid has.</summary>
    private void MoveListItemX(int x)
    {
        // With 3 virtual columns, columns 7 and -2 both use slot 1: cells 1, 4, 7 and so on when
        // filled row by row.
        int slot = Mod(x, listInfo.virtualColumn);
        for (int row = 0; row < listInfo.virtualRow; row++)
        {
            int i = listInfo.direction == Direction.LeftToRight ? slot + row * listInfo.virtualColumn : slot * listInfo.virtualRow + row;
            // Outside a loop there are no more cells than items, so the last places of the virtual
            // grid may have none.
            if (i >= itemList.count) continue;
            var cell = itemList.datas[i];
            Show(cell, GetShownIndex(x, cell.yIndex), x, cell.yIndex);
        }
    }

    private void MoveListItemY(int y)
    {
        int slot = Mod(y, listInfo.virtualRow);
        for (int column = 0; column < listInfo.virtualColumn; column++)
        {
            int i = listInfo.direction == Direction.LeftToRight ? slot * listInfo.virtualColumn + column : slot + column * listInfo.virtualRow;
            if (i >= itemList.count) continue;
            var cell = itemList.datas[i];
            Show(cell, GetShownIndex(cell.xIndex, y), cell.xIndex, y);
        }
    }

    private void DestroyList()
    {
        Velocity = Vector2.Zero;
        // Without bands OnValueChanged returns at once, so moving the content back below touches
        // no cells.
        rectItemRow = rectItemColumn = null;
        if (requestCount > 0) DestroyNow(instantiateRequestMaster);
        requestCount = 0;
        Stop(waitRequest);
        waitRequest = null;
        for (int i = 0; i < itemList.count; i++)
            if (itemList.datas[i] != null) Destroy(itemList.datas[i].Owner);
        itemList.Clear();
        if (Content != null) Content.LocalPosition = Vector3.Zero;
    }
}
