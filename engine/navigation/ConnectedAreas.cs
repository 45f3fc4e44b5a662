namespace Engine;

/// <summary>Tells which free cells are connected. It keeps runs of free cells, row by row, for there are far fewer of them than cells.</summary>
internal sealed class ConnectedAreas
{
    // Cells From up to but without To. Joined is an earlier run of the same area, or the run itself.
    private record struct Run(int From, int To, int Joined);

    private Run[] runs = [];
    private int count;
    private int[] rows = []; // the first run of each, and their number at the end
    private int width;

    /// <summary>For so many rows. Most have fewer than four runs.</summary>
    public void MakeRoom(int depth)
    {
        if (rows.Length <= depth) rows = new int[depth + 1];
        if (runs.Length < depth * 4) runs = new Run[depth * 4];
    }

    /// <summary>There must be room for as many rows.</summary>
    public void Find(ReadOnlySpan<bool> free, int width, int depth)
    {
        (this.width, count) = (width, 0);
        for (int row = 0; row < depth; row++)
        {
            int below = row == 0 ? 0 : rows[row - 1], belowEnd = count;
            rows[row] = count;
            var cells = free.Slice(row * width, width);
            for (int from = cells.IndexOf(true), to; from >= 0; from = Next(cells, to, true))
            {
                to = Next(cells, from, false) is var end and >= 0 ? end : width;
                int run = Add(from, to);
                while (below < belowEnd && runs[below].To <= from) below++;
                for (int other = below; other < belowEnd && runs[other].From < to; other++) Join(run, other);
            }
        }
        rows[depth] = count;
    }

    /// <summary>A number that all cells of one area share; -1 for a cell that isn't free.</summary>
    public int AreaOf(int cell)
    {
        int row = cell / width, column = cell % width;
        int low = rows[row], high = rows[row + 1];
        while (low < high)
        {
            int middle = (low + high) / 2;
            if (column >= runs[middle].To) low = middle + 1;
            else if (column < runs[middle].From) high = middle;
            else return First(middle);
        }
        return -1;
    }

    /// <summary>For each run of an area, its cell that is nearest to a column.</summary>
    public void GetNearest(int area, int column, List<int> cells)
    {
        cells.Clear();
        for (int row = 0, run = 0; run < count; run++)
        {
            while (run >= rows[row + 1]) row++;
            if (First(run) == area) cells.Add(row * width + Math.Clamp(column, runs[run].From, runs[run].To - 1));
        }
    }

    private static int Next(ReadOnlySpan<bool> cells, int from, bool value) =>
        cells[from..].IndexOf(value) is var found and >= 0 ? from + found : -1;

    private int Add(int from, int to)
    {
        if (count == runs.Length) Array.Resize(ref runs, count * 2);
        runs[count] = new Run(from, to, count);
        return count++;
    }

    private void Join(int a, int b)
    {
        (a, b) = (First(a), First(b));
        if (a < b) runs[b].Joined = a;
        else runs[a].Joined = b;
    }

    private int First(int run)
    {
        while (runs[run].Joined != run) run = runs[run].Joined = runs[runs[run].Joined].Joined;
        return run;
    }
}
