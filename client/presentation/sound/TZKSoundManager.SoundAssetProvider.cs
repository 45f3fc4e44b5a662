namespace Game;

public partial class TZKSoundManager
{
    /// <summary>The loaded clips of a sound group.</summary>
    public sealed class SoundAssetProvider(string group, AssetLoader loader)
    {
        private readonly IntKeyDictionary<AudioClip> soundTable = new();

        /// <summary>Loads the clips that the sound table lists for the group.</summary>
        public IEnumerator Initialize()
        {
            var rows = SoundContainer.instance.Get(group);
            if (!rows.isValid) yield break;
            // All clips lie in one bundle. Loading them one by one would take a frame for each.
            var path = new AssetPath(AssetEncrypt.xor, "sound", group, "");
            var first = rows.GetTop();
            first.asset_name(ref path.asset);
            var load = loader.Load<AudioClip>(path, AssetLoadFlag.LoadAllAssets);
            while (load.isLoading) yield return null;
            for (var row = first; row.isValid; row.index++)
            {
                AsciiString name = default;
                row.asset_name(ref name);
                soundTable.Add((int)row.key, load.FindAsset<AudioClip>(name.ToString()));
            }
        }

        public AudioClip Get(SOUND_ID id) => soundTable[(int)id];

        /// <summary>Releases the clips, which also stops those that are playing.</summary>
        public void Release() => EngineObject.Destroy(loader);
    }
}
