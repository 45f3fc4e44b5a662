namespace Game;

public partial class TZKSoundManager
{
    /// <summary>The loaded clips of a sound group.</summary>
    public sealed class SoundAssetProvider(string group, AssetLoader loader)
    {
        private readonly IntKeyDictionary<AudioClip> soundTable = new();

        /// <summary>Steps that end when all that the sound table lists for the group has been loaded, or has failed to.</summary>
        public IEnumerator Initialize()
        {
            var rows = SoundContainer.instance.Get(group);
            if (!rows.isValid) yield break;
            var loads = new IntKeyDictionary<AssetLoadObject>();
            for (var row = rows.GetTop(); row.isValid; row.index++)
            {
                var path = new AssetPath(AssetEncrypt.xor, "sound", group, "");
                row.asset_name(ref path.asset);
                loads.Add((int)row.key, loader.Load<AudioClip>(path));
            }
            while (loader.isLoading) yield return null;
            for (int i = 0; i < loads.list.count; i++)
            {
                ref var load = ref loads.list.datas[i];
                soundTable.Add(load.key, load.value.GetAsset<AudioClip>());
            }
        }

        public AudioClip Get(SOUND_ID id) => soundTable[(int)id];

        /// <summary>Lets go of the clips; those that sound end.</summary>
        public void Release() => EngineObject.Destroy(loader);
    }
}
