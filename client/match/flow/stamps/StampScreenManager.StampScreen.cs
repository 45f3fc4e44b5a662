namespace Game;

public partial class StampScreenManager
{
    /// <summary>Puts a bubble over the head of each player who has a stamp.</summary>
    public class StampScreen(AssetLoader assetLoader, SceneObject stampTemplate, UITransform rectTransform) : IStampScreen, IStampEventReceiver
    {
        // Bubbles that have gone wait here for the next stamp.
        private readonly List<SceneObject> spare = new();

        public UITransform rectTransform { get; } = rectTransform;

        /// <summary>Makes this many bubbles beforehand, while nobody waits.</summary>
        public void Prepare(int count)
        {
            while (spare.count < count)
            {
                var view = EngineObject.Copy(stampTemplate, rectTransform);
                view.ActiveSelf = false;
                spare.Add(view);
            }
        }

        public void Open() => UIManager.instance.stampCanvas.OpenUIInstant();
        public void Close() => UIManager.instance.stampCanvas.CloseUIInstant();

        public void OnAddStamp(int senderId, IStamp stamp)
        {
            Prepare(1);
            var view = spare.PopBack();
            view.ActiveSelf = true;
            view.Transform.SetAsLast(); // over the others, like a new one
            stamp.stampObject = view.Get<IStampObject>();
            stamp.stampObject.Initialize(stamp, assetLoader, "", 0);
            if (PlayerManager.instance?.GetPlayer(senderId) is not { } sender || sender.chara == null || PlayerManager.instance.selfPlayer is not { } self) return;
            // A player who gets aboard leaves his object ashore. Only his model stands on deck.
            var body = sender.chara.model != null ? sender.chara.model : sender.chara.Owner;
            view.Get<TransformTracker>().SetTrackingData(self.chara.Transform, body.Transform);
        }

        public void OnRemoveStamp(int senderId, IStamp stamp)
        {
            if (!EngineObject.Exists(stamp.stampObject)) return;
            stamp.stampObject.Hide();
            stamp.stampObject.sceneObject.ActiveSelf = false;
            stamp.stampObject.sceneObject.Get<TransformTracker>().SetTrackingData(null, null); // else it keeps the whole match
            spare.Add(stamp.stampObject.sceneObject);
            stamp.stampObject = null;
        }
    }
}
