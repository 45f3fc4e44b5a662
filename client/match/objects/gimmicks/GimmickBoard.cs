namespace Game;

/// <summary>A gimmick that only shows a picture.</summary>
public class GimmickBoard : GimmickObject;
