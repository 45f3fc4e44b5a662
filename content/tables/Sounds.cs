namespace Game.Content;

/// <summary>The clips of the sound groups, by their numbers. A clip's address is "xor/dir/sound/GROUP/NAME".</summary>
internal static class Sounds
{
    public static readonly SoundContainer.Row[] Rows =
    [
        .. Enum.GetValues<SOUND_ID>().Select(id => new SoundContainer.Row(TZKSoundManager.GetSoundGroup(id), id, id.ToString().ToLowerInvariant())),
    ];
}
