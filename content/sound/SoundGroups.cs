/*
 * Renders the clips for the sound table and puts them into the pack. Build hashes the source files
 * beside this one, lets BuildCache return or render the samples of each row in parallel, then adds
 * the clips one after another in table order. Play chooses between a piece of music and a sound
 * effect, and Samples turns either into 16-bit bytes, which Build casts back to shorts. MusicOf
 * decides both what Play renders and how many channels Build declares, so the two agree.
 */
using System.IO;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using System.Security.Cryptography;
using System.Threading.Tasks;
using static Game.SOUND_ID;

namespace Game.Content;

/// <summary>The clips of all sounds in the sound table: music in two channels, everything else in one.</summary>
public sealed class SoundGroups : ContentPart
{
    public override void Build(Pack pack)
    {
        string sources = HashOfSources();
        var samples = new byte[Sounds.Rows.Length][];
        // Iterations may run on several threads at once. They need no lock for the array, because
        // each writes its own slot.
        Parallel.For(0, samples.Length, i =>
        {
            string name = Sounds.Rows[i].asset_name;
            // The key holds the name and the hash, so an edit to one source file gives new keys to
            // all sounds, not just to the one that changed.
            samples[i] = BuildCache.Get($"sound {name} {sources}", () => Play(name));
        });
        for (int i = 0; i < samples.Length; i++)
        {
            var row = Sounds.Rows[i];
            int channels = MusicOf(row.asset_name) is null ? 1 : 2;
            // This compares enum values, so a sound inserted between these two in SOUND_ID gets
            // the pitch variation too.
            bool isBlow = row.key is >= SE_AttackBareHands and <= SE_HitObjectMachine;
            pack.Add($"xor/dir/sound/{row.container_key}/{row.asset_name}",
                new AudioClip(MemoryMarshal.Cast<byte, short>(samples[i]).ToArray(), channels, SoundBuffer.Rate) { PitchVariation = isBlow ? 0.05f : 0 });
        }
    }

    private static Func<SoundBuffer> MusicOf(string name) => name switch
    {
        "bgm_title" => Music.Title,
        "bgm_outgamehome" => Music.Home,
        "bgm_ingamemain" => Music.Island,
        "bgm_ingamehurryup" => Music.HurryUp,
        "me_ingameresultwin" => Music.Win,
        "me_ingameresultlose" => Music.Lose,
        _ => null,
    };

    private static byte[] Play(string name)
    {
        if (MusicOf(name) is { } music)
        {
            var piece = music();
            // Left and right alternate: samples 0 and 1 are the first frame, and sample 7 is
            // Right[3].
            return Samples(piece.Length * 2, i => i % 2 == 0 ? piece.Left[i / 2] : piece.Right[i / 2]);
        }
        var effect = SoundEffects.Make(name).Finish();
        return Samples(effect.Length, i => (effect.Left[i] + effect.Right[i]) / 2);
    }

    private static byte[] Samples(int count, Func<int, float> sample)
    {
        var samples = new short[count];
        // Full scale 1 becomes 32767 and -1 becomes -32767. Samples must stay in that range,
        // because the cast to short doesn't clamp.
        for (int i = 0; i < count; i++) samples[i] = (short)MathF.Round(sample(i) * short.MaxValue);
        return MemoryMarshal.AsBytes(samples.AsSpan()).ToArray();
    }

    // A changed instrument is heard after the next build.
    private static string HashOfSources([CallerFilePath] string path = "")
    {
        using var hash = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);
        // GetFiles promises no order, and the hash depends on it. Sorting by ordinal keeps the
        // cache keys equal from build to build.
        foreach (string file in Directory.GetFiles(Path.GetDirectoryName(path), "*.cs").Order(StringComparer.Ordinal)) hash.AppendData(File.ReadAllBytes(file));
        return Convert.ToHexStringLower(hash.GetHashAndReset());
    }
}
