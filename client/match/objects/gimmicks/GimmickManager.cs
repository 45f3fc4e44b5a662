namespace Game;

/// <summary>
/// All gimmicks of the match by the id that the server gave them. It creates, changes and removes them as the server says,
/// and lights up those near the player.
/// </summary>
public partial class GimmickManager : ComponentSingleton<GimmickManager>, IPrerenderEventReceive
{
    /// <summary>Hears of every gimmick that comes, changes or goes.</summary>
    public interface IEventReceiver
    {
        void OnCreateGimmick(int id, Gimmick gimmick);

        /// <summary>The gimmick is null when nobody knew the id.</summary>
        void OnDestroyGimmick(int id, Gimmick gimmick);

        void OnUpdateGimmick(int id, Gimmick gimmick);
    }

    public IEventReceiver eventReceiver;

    /// <summary>Where the gimmicks of the stage may stand.</summary>
    public GimmickLocationContainer locationContainer { get; private set; }

    public IntKeyDictionary<Gimmick> All => default;

    /// <summary>Sets up the gimmicks that stand there from the start.</summary>
    public IEnumerator InitializeStage(int stageId, RoomManager.StartDataCL startData) => default;

    /// <summary>False when there is one with this id.</summary>
    public bool CreateGimmick(int id, int gimmickKey, int locationKey) => default;
    public bool CreateGimmick(int id, int gimmickKey, float x, float y, float z, float eulerX, float eulerY, float eulerZ, bool visible) => default;

    /// <summary>Takes over an object that stands in the tutorial's stage.</summary>
    public void CreateTutorialGimmick(SceneObject obj, int id, int gimmickKey, Vector3 position, Vector3 eulerAngles) { }

    public void DestroyGimmick(int id, bool isTimeOver) { }
    public void UpdateGimmickParameter(FieldMsgPackGen.UpdateGimmickNotice notice) { }

    /// <summary>The players have escaped: what stands for a time only goes now.</summary>
    public void OnGameClear() { }

    public void HideAccessIcon() { }

    /// <summary>Says whether walkers of this kind go round the gimmicks that don't matter on the way home.</summary>
    public void UpdateSurfaceMode(int agentType, bool isReturnHome) { }

    public Gimmick Get(int id) => default;
    public bool IsExists(int id) => default;
    public int GenerateNewId() => default;

    public void OnPreRenderEvent() { }
    public void FinishPreRenderEvent() { }
}
