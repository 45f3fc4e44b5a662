namespace Game;

/// <summary>Marks a character in demo scenes.</summary>
public class Brennick : Component;
