namespace Engine;

/// <summary>Finds the shortest way over the cells of a surface, then pulls it tight.</summary>
internal static partial class PathSearch
{
    private const int Straight = 10, Diagonal = 14;

    private static readonly (int X, int Z)[] ways = [(1, 0), (-1, 0), (0, 1), (0, -1), (1, 1), (1, -1), (-1, 1), (-1, -1)];
    private static readonly PriorityQueue<int, int> open = new();
    private static readonly List<int> cells = [];

    // Values per cell, valid only if the cell was visited in this search.
    private static int[] seen = [], costs = [], cameFrom = [];
    private static int search;

    /// <summary>Corners from one place to another, both included. Their cells must be connected.</summary>
    public static void Find(NavigationSurface surface, int start, int goal, Vector3 from, Vector3 to, List<Vector3> corners)
    {
        Walk(surface, start, goal);
        cells.Clear();
        for (int cell = goal; cell != start; cell = cameFrom[cell]) cells.Add(cell);
        cells.Add(start);

        corners.Clear();
        corners.Add(from);
        var at = from;
        for (int i = cells.Count - 1; i > 0; i--)
        {
            if (surface.IsClear(at, i == 1 ? to : surface.MiddleOf(cells[i - 1]))) continue;
            at = surface.MiddleOf(cells[i]);
            corners.Add(at);
        }
        corners.Add(to);
    }

    /// <summary>Called when a surface is built, so that the first search doesn't hold up a frame.</summary>
    public static void MakeRoom(int cells)
    {
        if (seen.Length >= cells) return;
        seen = new int[cells];
        costs = new int[cells];
        cameFrom = new int[cells];
        open.EnsureCapacity(cells / 8); // it holds only the border of the searched area
        PathSearch.cells.EnsureCapacity(cells / 64);
    }

    private static void Walk(NavigationSurface surface, int start, int goal)
    {
        search++;
        open.Clear();
        (seen[start], costs[start]) = (search, 0);
        open.Enqueue(start, 0);
        int width = surface.Width, goalX = goal % width, goalZ = goal / width;
        while (open.TryDequeue(out int cell, out _) && cell != goal)
        {
            int x = cell % width, z = cell / width;
            foreach (var (wayX, wayZ) in ways)
            {
                // No squeezing past corners.
                if (!surface.IsFree(x + wayX, z + wayZ) || !surface.IsFree(x + wayX, z) || !surface.IsFree(x, z + wayZ)) continue;
                int next = cell + wayZ * width + wayX;
                int cost = costs[cell] + (wayX != 0 && wayZ != 0 ? Diagonal : Straight);
                if (seen[next] == search && costs[next] <= cost) continue;
                seen[next] = search;
                costs[next] = cost;
                cameFrom[next] = cell;
                int restX = Math.Abs(goalX - x - wayX), restZ = Math.Abs(goalZ - z - wayZ);
                open.Enqueue(next, cost + Straight * Math.Max(restX, restZ) + (Diagonal - Straight) * Math.Min(restX, restZ));
            }
        }
    }
}
