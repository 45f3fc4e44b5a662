namespace Game;

/// <summary>Base of the game's scene objects.</summary>
public class PageScene : PageSceneBase;
