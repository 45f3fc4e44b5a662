namespace Engine;

/// <summary>A short film in place of an advertisement: the camera walks past a scene while a line tells what it is about.</summary>
[Saved]
public sealed partial class AdFilm
{
    /// <summary>Picture files: the scene, and whoever stands between it and the camera.</summary>
    public byte[] Scene = [], Front = [];

    public string Line = "";
}
