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
            stamp.stampObject = Take(senderId);
            stamp.stampObject.Initialize(stamp, assetLoader, "", 0);
        }

        public void OnRemoveStamp(int senderId, IStamp stamp)
        {
            if (!EngineObject.Exists(stamp.stampObject)) return;
            Return(stamp.stampObject);
            stamp.stampObject = null;
        }

        /// <summary>A bubble with a player's name. It stays until it is returned.</summary>
        public StampObject ShowName(PlayerManager.PlayerInfo player)
        {
            var view = Take(player.id);
            view.ShowName(player, assetLoader);
            return view;
        }

        public void Return(IStampObject view)
        {
            view.Hide();
            view.sceneObject.ActiveSelf = false;
            spare.Add(view.sceneObject);
        }

        /// <summary>A bubble over a player's head.</summary>
        private StampObject Take(int userId)
        {
            Prepare(1);
            var view = spare.PopBack();
            view.ActiveSelf = true;
            if (PlayerManager.isValid && PlayerManager.instance.GetPlayer(userId) is { } player && player.chara != null && PlayerManager.instance.selfPlayer is { } self)
                view.Get<TransformTracker>().SetTrackingData(self.chara.Transform, player.chara.Transform);
            return view.Get<StampObject>();
        }
    }
}
