namespace Game;

/// <summary>
/// Loads the tables that the very first screens need. They stay as long as this component.
/// </summary>
public class InitialContainerLoader : AssetLoader
{
    protected override void OnCreate()
    {
        base.OnCreate();
        Load<StringContainer>(new AssetPath("xor/one/container/string"));
        Load<SoundContainer>(new AssetPath("xor/one/container/sound"));
    }
}
