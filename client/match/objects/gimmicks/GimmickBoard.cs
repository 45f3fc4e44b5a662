namespace Game;

/// <summary>A gimmick that is nothing but a board to look at.</summary>
public class GimmickBoard : GimmickObject;
