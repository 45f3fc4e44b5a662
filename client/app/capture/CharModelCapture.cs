/*
 * Loads the character table, then shows the model of whichever entry modelIndex selects, lit,
 * placed and posed for its picture. GetDataLists must run after the table is loaded; it builds
 * parallel arrays in which one index means the same entry, table rows first and extraAsset after
 * them. OnFrame notices a new modelIndex and passes LoadModel to Change, which lets each load wait
 * for the one before. LoadModel ends in SetUp, which may start a motion and the countdown in
 * motionTime. OnFrame runs that countdown and then freezes the pose by disabling the animator.
 */
namespace Game;

/// <summary>Takes the portraits of characters: those of the table, then extra models that no player can choose.</summary>
public partial class CharModelCapture : ModelCapture
{
    /// <summary>Switches on what shaders do differently for portraits.</summary>
    public const string shaderKeyword = "CAPTURE_SCENE";

    /// <summary>The entry of the lists to show.</summary>
    public int modelIndex = -1;

    [Saved] public SceneObject lightObj_A, lightObj_B, lightObj_C;

    /// <summary>When motions are stopped for the picture. Others go on.</summary>
    [Saved] public CaptureMotionSetting[] motionsetting = [];

    [Saved] public ExtraModelSetting[] extraAsset = [];

    // What GetDataLists makes, an element for each entry
    public int[] dataListID { get; private set; }
    public bool[] isExtra { get; private set; }
    public CaptureSetting[] captureSetting { get; private set; }

    public PlayerObject player { get; private set; }

    /// <summary>Seconds until the pose freezes.</summary>
    public float motionTime { get; private set; }

    /// <summary>
    /// The index that OnFrame handled last. It starts equal to modelIndex, so nothing is loaded or
    /// logged until an entry is selected.
    /// </summary>
    private int oldModelIndex = -1;

    protected override int selected => modelIndex;
    protected override bool hasModel => player != null;

    public override void GetDataLists()
    {
        // Before the table is loaded this leaves dataList null, so the caller can simply ask
        // again. Once made, the lists are kept, and indices stay valid.
        if (!isLoaded || dataList is not null) return;
        int rows = CharModelContainer.instance.length, count = rows + extraAsset.Length;
        dataList = new string[count];
        dataListID = new int[count];
        isExtra = new bool[count];
        captureSetting = new CaptureSetting[count];
        var row = CharModelContainer.instance.GetTop();
        for (int i = 0; i < rows; i++, row.Next())
        {
            AsciiString asset = default, motion = default;
            row.asset_name(ref asset);
            row.capture_motion_name(ref motion);
            (dataList[i], dataListID[i]) = (asset.ToString().Replace('/', '_'), row.container_key);
            captureSetting[i] = new CaptureSetting(row.model_type)
            {
                need_light_a = row.capture_need_light_A, need_light_b = row.capture_need_light_B, need_light_c = row.capture_need_light_C,
                motion_name = motion.ToString(),
            };
        }
        ExtraDataSetup(rows);
        // Makes OnFrame treat the present modelIndex as new. An index that was selected before the
        // lists existed was refused there, and is now tried again.
        oldModelIndex = -1;
    }

    protected override void OnStart() => Run(Begin());

    protected override void OnDisabled() => Shader.SetKeyword(shaderKeyword, false);

    protected override void OnFrame()
    {
        if (modelIndex != oldModelIndex)
        {
            // Stored before the range check, so that a bad index is logged once and not in every
            // frame.
            oldModelIndex = modelIndex;
            if (IsInRange(nameof(dataList), dataList) && IsInRange(nameof(dataListID), dataListID)) Change(LoadModel(modelIndex));
        }
        if (motionTime <= 0) return;
        motionTime -= Time.Delta;
        if (motionTime <= 0 && player != null) player.animator.Enabled = false;
    }

    private IEnumerator Begin()
    {
        yield return LoadTable<CharModelContainer>("charmodel");
        Shader.SetKeyword(shaderKeyword, true);
    }

    private bool IsInRange(string name, Array list)
    {
        int count = list?.Length ?? 0;
        // A negative index turns into a huge number as uint, so one comparison covers both ends:
        // -1 becomes 4294967295 and fails for any length. A null list counts as empty.
        if ((uint)modelIndex < (uint)count) return true;
        Log.Error($"{name} : index out of range. len={count}, index={modelIndex}", this);
        return false;
    }

    private void ExtraDataSetup(int first)
    {
        for (int i = 0; i < extraAsset.Length; i++)
        {
            var extra = extraAsset[i];
            // With 200 rows in the table, the extra at 3 becomes entry 203. LoadModel subtracts
            // the row count again to find its asset.
            int entry = first + i;
            // An extra without an asset name still takes up its entry, with an empty name and no
            // setting. Leaving it out would shift the later ones away from their place in
            // extraAsset.
            dataList[entry] = "";
            if (extra.asset_name == "") continue;
            (dataList[entry], isExtra[entry]) = ("追加_" + extra.asset_name.Replace('/', '_'), true);
            captureSetting[entry] = new CaptureSetting(extra.model_type)
            {
                need_light_a = extra.need_light_a, need_light_b = extra.need_light_b, need_light_c = extra.need_light_c,
                motion_name = extra.motion_name,
            };
        }
    }

    private IEnumerator LoadModel(int index)
    {
        if (player != null) DestroyNow(player.Owner);
        // Stops the countdown that belonged to the old model. SetUp begins a new one only for an
        // entry with a motion.
        motionTime = 0;
        if (isExtra[index])
        {
            string asset = extraAsset[index - CharModelContainer.instance.length].asset_name;
            PlayerManager.instance.Capture_CreateModel(loader, asset, false, charaRoot, false, made => SetUp(made, captureSetting[index]));
            yield break;
        }
        bool isMade = false;
        PlayerManager.instance.CreateModel(loader, dataListID[index], false, charaRoot, false, made =>
        {
            // Set even when no model was made, or the loop below would never end and would hold up
            // all later changes.
            isMade = true;
            if (made != null) SetUp(made, captureSetting[index]);
        });
        while (!isMade) yield return null;
    }

    /// <summary>
    /// The setting may be null: the model then stands at the origin, unturned, with the three
    /// lights off and no motion.
    /// </summary>
    private void SetUp(PlayerObject made, CaptureSetting setting)
    {
        player = made;
        // Off unless a motion is named below, and without gravity, so that the model keeps the
        // place it is given.
        player.animator.Enabled = false;
        player._rigidbody.UseGravity = false;
        player.adjustModelAngle = false;
        (player.Transform.LocalEuler, player.Transform.LocalPosition) = (setting?.angle ?? default, setting?.position ?? default);
        lightObj_A.ActiveSelf = setting is { need_light_a: true };
        lightObj_B.ActiveSelf = setting is { need_light_b: true };
        lightObj_C.ActiveSelf = setting is { need_light_c: true };
        if (setting is { motion_name.Length: > 0 })
        {
            player.animator.Enabled = true;
            player.PlayMotion(Animator.Hash(setting.motion_name), 0.2f, 0);
            // A motion without an entry in motionsetting gets 0, which OnFrame takes as no
            // countdown, so it plays on. With a stop_time of 1.5 the animator is switched off in
            // the first frame that brings the total to 1.5 seconds or more.
            motionTime = Array.Find(motionsetting, motion => motion.motion_name == setting.motion_name)?.stop_time ?? 0;
        }
        player.StopFootPrints(isClear: true);
    }

    /// <summary>How an entry is photographed. The kind of the model decides where it stands.</summary>
    public class CaptureSetting(CharaModelType type)
    {
        public bool need_light_a, need_light_b, need_light_c;
        public string motion_name = "";
        public Vector3 position = Of(OutGameSettings.instance.capturePosition, type), angle = Of(OutGameSettings.instance.captureAngle, type);

        /// <summary>
        /// A type beyond the end of the configured array gets a zero vector instead of an
        /// exception.
        /// </summary>
        private static Vector3 Of(Vector3[] values, CharaModelType type) => (uint)type < (uint)values.Length ? values[(int)type] : default;
    }

    [Saved]
    public partial class CaptureMotionSetting
    {
        public string motion_name = "";

        /// <summary>Seconds.</summary>
        public float stop_time;
    }

    [Saved]
    public partial class ExtraModelSetting
    {
        public string asset_name = "";
        public CharaModelType model_type;
        public string motion_name = "";
        public bool need_light_a, need_light_b, need_light_c;
    }
}
