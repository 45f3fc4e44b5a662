using SOUND_ID = Game.TZKSoundManager.SOUND_ID;

namespace Game;

// Sounds by their ids, whose groups are loaded first
public static partial class GameUtility
{
    public static void PlaySE2D(SOUND_ID id) { }

    public static void PlayBGM(SOUND_ID id) { }

    public static void StopBGM(string groupName) { }
}
