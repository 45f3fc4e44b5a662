namespace Game;

/// <summary>How the game starts: its built-in content, its first scene, and the settings of the framework.</summary>
public static class ProjectConfing
{
    private const string BuiltInFile = "builtin";

    /// <summary>Has the boot scene loaded in the next frame. False when the program's own files are missing.</summary>
    public static bool Launch()
    {
        var builtIn = Bundle.Open(Path.Combine(Files.ShippedFolder, BuiltInFile));
        if (builtIn is null) return false;
        BuiltIn.Add(builtIn);
        if (BuiltIn.Find<Texture2D>("AppIcon") is var icon && icon != null) Window.SetIcon(icon);
        Scenes.SceneLoaded += FirstSceneLoaded;
        Scenes.Load("Main");
        return true;

        static void FirstSceneLoaded(Scene scene, bool isAdditive)
        {
            Scenes.SceneLoaded -= FirstSceneLoaded;
            RuntimeInitializeOnLoad();
        }
    }

    /// <summary>Runs when the objects of the first scene are there, before their first frame, and again at each reset.</summary>
    public static void RuntimeInitializeOnLoad()
    {
        Common();
        EffectManager.nameToPath = static (string name, out AssetPath path) => path = new AssetPath(AssetPacking.one, AssetEncrypt.xor, "ef_prefab", name);
        // Many small files are there sooner when they are read side by side.
        AssetLoadManager.enableSingleAsync = false;
        UISystemManager.faderSortID = SortID.Fader;
        UISystemManager.faderColor = Color.Hex("#0B2226");
        UISystemManager.normalBlockerColor = UISystemManager.faderColor with { A = 0.72f };
    }

    public static void Common() => UIUtility.screenSize = ConstCL.SCREEN_SIZE;
}
