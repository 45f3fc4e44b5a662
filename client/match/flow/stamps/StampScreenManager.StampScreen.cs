namespace Game;

public partial class StampScreenManager
{
    /// <summary>Puts a bubble over the head of each player who has a stamp.</summary>
    public class StampScreen(AssetLoader assetLoader, SceneObject stampTemplate, UITransform rectTransform) : IStampScreen, IStampEventReceiver
    {
        public UITransform rectTransform { get; } = rectTransform;

        public void Open() => UIManager.instance.stampCanvas.OpenUIInstant();
        public void Close() => UIManager.instance.stampCanvas.CloseUIInstant();

        public void OnAddStamp(int senderId, IStamp stamp)
        {
            var view = EngineObject.Copy(stampTemplate, rectTransform);
            stamp.stampObject = view.Get<IStampObject>();
            stamp.stampObject.Initialize(stamp, assetLoader, "", 0);
            if (PlayerManager.isValid && PlayerManager.instance.GetPlayer(senderId) is { } sender && sender.chara != null && PlayerManager.instance.selfPlayer is { } self)
                view.Get<TransformTracker>().SetTrackingData(self.chara.Transform, sender.chara.Transform);
        }

        public void OnRemoveStamp(int senderId, IStamp stamp)
        {
            if (!EngineObject.Exists(stamp.stampObject)) return;
            stamp.stampObject.Hide();
            EngineObject.Destroy(stamp.stampObject.sceneObject);
            stamp.stampObject = null;
        }
    }
}
