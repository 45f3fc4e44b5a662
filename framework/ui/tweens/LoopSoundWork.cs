namespace Quoll;

/// <summary>The looping sounds that an object's tween events have started.</summary>
public struct LoopSoundWork
{
    private IntKeyDictionary<SoundPlayer> dict; // by loop id; null while nothing plays

    public readonly bool isPlaying(int id) => dict?.ContainsKey(id) == true;

    /// <summary>Handles "PlayLoopSE" and "StopLoopSE". False for any other event.</summary>
    public bool OnTweenEvent(in TweenEvent ev)
    {
        switch (ev.name)
        {
            case "PlayLoopSE":
                if (TweenEvent.handler is not TweenEvent.BasicHandler handler) return true;
                var clip = handler.GetSoundClip(ev.data.GetObject(0));
                var master = handler.GetTransform(ev.data.data);
                bool isFlat = master == null || UISystemManager.IsUI(master);
                var type = isFlat ? SoundManagerBase.Type.SE2D : SoundManagerBase.Type.SE3D;
                if (clip != null) Play(ev.data.GetInt(2, 0), type, master, clip, ev.data.GetInt(1, 0) * 0.01f);
                return true;
            case "StopLoopSE":
                // Content may write the loop id alone, or put a volume before it as "PlayLoopSE" does.
                Stop(ev.data.GetInt(2, ev.data.GetInt(1, 0)));
                return true;
            default:
                return false;
        }
    }

    public void Play(int id, SoundManagerBase.Type type, Transform master, EngineObject clip, float volume)
    {
        if (isPlaying(id) || !SoundManagerBase.isValid) return;
        var player = SoundManagerBase.instance.Play(type, master, clip, volume, true, -1, 0);
        if (player is null) return;
        dict ??= ObjectPool<IntKeyDictionary<SoundPlayer>>.Get();
        dict.Add(id, player);
    }

    public void Stop(int id)
    {
        if (dict is null || !dict.TryGetValue(id, out var player, withRemove: true)) return;
        player.Stop(false);
        if (dict.list.count == 0) Clear();
    }

    public void Clear()
    {
        if (dict is null) return;
        for (int i = dict.list.count - 1; i >= 0; i--) dict.list.datas[i].value.Stop(false);
        dict.Clear();
        ObjectPool<IntKeyDictionary<SoundPlayer>>.Release(ref dict);
    }
}
