namespace Game;

/// <summary>Marks a terrain in demo scenes.</summary>
public class TerrainShaderUpdater : Component;
