namespace Quoll;

public partial struct TweenEvent
{
    /// <summary>Plays the sound of "OneShotSE" events: a clip, and its volume in percent.</summary>
    public class BasicHandler : IHandler
    {
        public virtual void OnTweenEvent(in TweenEvent ev)
        {
            if (ev.name != "OneShotSE" || !SoundManagerBase.isValid) return;
            var clip = GetSoundClip(ev.data.GetObject(0));
            if (clip == null) return;
            var master = GetTransform(ev.data.data);
            float volume = ev.data.GetInt(1, 0) * 0.01f;
            if (UISystemManager.IsUI(master)) SoundManagerBase.instance.OneShot(clip, volume);
            else SoundManagerBase.instance.OneShot(master, clip, volume);
        }

        public virtual EngineObject GetSoundClip(EngineObject obj) => obj;

        /// <summary>The transform of the object that plays the event. Its sound comes from there.</summary>
        public virtual Transform GetTransform(object data) => data switch
        {
            Transform transform => transform,
            Component component => component.Transform,
            SceneObject owner => owner.Transform,
            _ => null,
        };
    }
}
