namespace Game;

/// <summary>What the screens between matches take from content: addresses, and templates that no page names.</summary>
public sealed partial class OutGameSettings : ComponentSingleton<OutGameSettings>
{
    /// <summary>Sent along with what players share.</summary>
    [Saved] public string shareGooglePlayStoreURL = "";

    /// <summary>Opens the messenger's own sharing, with the text behind it. Without it texts go the way of pictures.</summary>
    [Saved] public string shareMessengerURL = "";

    [Saved] public SceneObject tutorialMaskTemplate;
}
