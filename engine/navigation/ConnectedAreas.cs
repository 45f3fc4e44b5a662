namespace Engine;

/// <summary>Tells which free cells are connected. Runs of free cells are joined row by row, which is far quicker than flooding.</summary>
internal sealed class ConnectedAreas
{
    private int[] runOfCell = [];
    private readonly List<int> joined = []; // each run points to an earlier one of its area, the first to itself

    public void Find(bool[] free, int width, int depth)
    {
        if (runOfCell.Length < width * depth) runOfCell = new int[width * depth];
        joined.Clear();
        joined.Add(0); // no run: cells that are not free
        for (int row = 0; row < depth; row++)
        {
            int run = 0;
            for (int cell = row * width, end = cell + width; cell < end; cell++)
            {
                if (!free[cell]) run = 0;
                else
                {
                    if (run == 0)
                    {
                        run = joined.Count;
                        joined.Add(run);
                    }
                    if (row > 0 && runOfCell[cell - width] is var below && below != 0) Join(run, below);
                }
                runOfCell[cell] = run;
            }
        }
    }

    public bool AreOne(int a, int b) => runOfCell[a] != 0 && First(runOfCell[a]) == First(runOfCell[b]);

    private void Join(int a, int b)
    {
        (a, b) = (First(a), First(b));
        if (a < b) joined[b] = a;
        else joined[a] = b;
    }

    private int First(int run)
    {
        while (joined[run] != run) run = joined[run] = joined[joined[run]];
        return run;
    }
}
