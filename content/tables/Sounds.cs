namespace Game.Content;

/// <summary>The clips of the sound groups: each is "xor/dir/sound/GROUP/NAME", and its name is that of its number.</summary>
internal static class Sounds
{
    public static readonly SoundContainer.Row[] rows =
    [
        .. Enum.GetValues<TZKSoundManager.SOUND_ID>().Select(id => new SoundContainer.Row(GroupOf(id), id, id.ToString().ToLowerInvariant())),
    ];

    private static string GroupOf(TZKSoundManager.SOUND_ID id) => (int)id switch
    {
        < 10 => "bgm_title",
        < 20 => "bgm_outgame",
        < 100 => "bgm_ingame",
        < 1000 => "me",
        < 1000000 => "se",
        _ => "se_common",
    };
}
