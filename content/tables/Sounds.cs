namespace Game.Content;

/// <summary>The clips of the sound groups: each is "xor/dir/sound/GROUP/NAME", and its name is that of its number.</summary>
internal static class Sounds
{
    public static readonly SoundContainer.Row[] Rows =
    [
        .. Enum.GetValues<TZKSoundManager.SOUND_ID>().Select(id => new SoundContainer.Row(TZKSoundManager.GetSoundGroup(id), id, id.ToString().ToLowerInvariant())),
    ];
}
