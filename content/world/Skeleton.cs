namespace Game.Content;

/// <summary>
/// The bones that all characters share. The first, "root", lies on the ground below the hips and turns the whole
/// figure.
/// </summary>
public static class Skeleton
{
    /// <param name="Swings">It is moved by wind and weight, not by motions.</param>
    public readonly record struct Bone(string Name, int Parent, Vector3 Place, bool Swings = false);

    public static readonly Bone[] Bones = Read();

    /// <summary>Places of the bones in the figure at rest, where nothing is turned.</summary>
    public static readonly Vector3[] RestPlaces = Rest();

    public static int Index(string name)
    {
        int index = Array.FindIndex(Bones, bone => bone.Name == name);
        return index >= 0 ? index : throw new KeyNotFoundException($"There is no bone \"{name}\".");
    }

    private static Bone[] Read()
    {
        var bones = new List<Bone> { new("root", -1, Vector3.Zero) };
        foreach (string line in new DataFile("characters")["bones"].Lines)
        {
            string[] words = line.Split(' ');
            int parent = words[1] == "-" ? 0 : bones.FindIndex(bone => bone.Name == words[1]);
            bones.Add(new Bone(words[0], parent, ModelPart.Vector(words[2]), Swings: words.Length > 3));
        }
        return [.. bones];
    }

    private static Vector3[] Rest()
    {
        var places = new Vector3[Bones.Length];
        for (int i = 1; i < Bones.Length; i++) places[i] = places[Bones[i].Parent] + Bones[i].Place;
        return places;
    }
}
