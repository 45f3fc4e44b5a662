namespace Game;

/// <summary>Lets the camera see the player through trees and other things in between.</summary>
public static class Peephole
{
    // In units of the world, so that it shrinks with the distance.
    private const float radius = 1.3f;

    private static readonly int property = PropertyId.Of("_Peephole");

    /// <summary>Call this in every frame.</summary>
    public static void Show(Camera camera, Vector3 player)
    {
        var middle = player + new Vector3(0, 0.5f, 0);
        Vector3 place = camera.WorldToScreen(middle), edge = camera.WorldToScreen(middle + camera.Transform.Right * radius);
        Shader.Globals.Set(property, new Vector4(place.X, place.Y, edge.X - place.X, Vector3.Distance(camera.Transform.Position, middle)));
    }

    public static void Close() => Shader.Globals.Set(property, Vector4.Zero);
}
