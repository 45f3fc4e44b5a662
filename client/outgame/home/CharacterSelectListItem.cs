namespace Game;

/// <summary>
/// A place in the ring of characters: shows one of them alive in a monitor, as a mere shape while the player doesn't have
/// him, and nearer the closer he stands to the middle.
/// </summary>
public sealed partial class CharacterSelectListItem : DynamicListItemBase
{
    [Saved] public Monitor monitor;
    [Saved] public Shader unlockCharaShader, lockCharaShader;
    [Saved] public Color lockCharaColor = Color.Black;
    [Saved] public ButtonEx selectButton;

    /// <summary>Marks a character that the player has not looked at yet, and its places in the middle and beside it.</summary>
    [Saved] public SceneObject newImg;
    [Saved] public UITransform t_CenterNewPos, t_OtherNewPos;

    /// <summary>The lock over a character whom the player doesn't have.</summary>
    [Saved] public SceneObject lockImg;

    /// <summary>How far the camera comes closer in the middle.</summary>
    [Saved] public float zoomDistance = 1;

    private HomeTop owner;
    private AssetLoader loader;
    private DynamicList parentList;
    private MonitorItem monitorItem;
    private SceneObject character;
    private Material unlockCharaMaterial, lockCharaMaterial;
    private UITransform newImgRectTrans;

    /// <summary>The model that is shown or on its way.</summary>
    private AsciiString lastLoadPath;
    private bool isLastLoadKira;

    private Vector3 defaultMonitorCameraPos, defaultMonitorCameraAngle;

    /// <summary>The camera's place in its scene for a character beside the middle.</summary>
    private Vector3 adjustedMonitorCameraPos;

    public void Initialize(HomeTop owner, AssetLoader loader)
    {
        this.owner = owner;
        this.loader = loader;
        parentList = GetInParents<DynamicList>(inactiveToo: true);
        monitorItem = monitor.GetMonitorItem();
        unlockCharaMaterial = new Material(unlockCharaShader);
        lockCharaMaterial = new Material(lockCharaShader);
        lockCharaMaterial.Set(PropertyId.Color, lockCharaColor);
        newImgRectTrans = (UITransform)newImg.Transform;
        if (!monitorItem.isValid) return;
        defaultMonitorCameraPos = monitorItem.cameraTransform.Position;
        defaultMonitorCameraAngle = monitorItem.cameraTransform.Euler;
        adjustedMonitorCameraPos = monitorItem.cameraTransform.LocalPosition;
    }

    public override void UpdateItem(int index, int xIndex, int yIndex)
    {
        base.UpdateItem(index, xIndex, yIndex);
        selectButton.clickEventID = index;
        if (!monitorItem.isValid) return;
        var row = owner.GetCharModelData(index);
        int key = row.isValid ? row.container_key : 0;
        newImg.ActiveSelf = UserManager.instance.IsNewModel(key);

        AsciiString path = default;
        if (row.isValid) row.asset_name(ref path);
        bool isKira = UserManager.instance.IsKiraModeModel(key); // a draw may just have brought him the glitter
        if (!path.Equals(lastLoadPath) || isKira != isLastLoadKira)
        {
            (lastLoadPath, isLastLoadKira) = (path, isKira);
            RemoveCharacter();
            if (!path.isEmpty) loader.Run(LoadCharacterModel(path, key));
        }
        bool isUnlocked = UserManager.instance.IsUnlockModel(key);
        monitor.Material = isUnlocked ? unlockCharaMaterial : lockCharaMaterial;
        lockImg.ActiveSelf = !isUnlocked;
    }

    protected override void OnFrame()
    {
        if (parentList == null || !monitorItem.isValid) return;
        // 1 in the middle of the list, 0 from the next place on.
        var view = parentList.UITransform;
        float away = view.ToLocal(rectTransform.ToWorld(new Vector3(rectTransform.Rect.Center, 0))).X - view.Rect.Center.X;
        float near = float.Clamp(1 - float.Abs(away) / rectTransform.Rect.Width, 0, 1);
        monitorItem.cameraTransform.LocalPosition = adjustedMonitorCameraPos + monitorItem.cameraTransform.Forward * (near * zoomDistance);
        newImgRectTrans.AnchoredPosition = Vector2.Lerp(t_OtherNewPos.AnchoredPosition, t_CenterNewPos.AnchoredPosition, near);
    }

    protected override void OnRemove()
    {
        Destroy(unlockCharaMaterial);
        Destroy(lockCharaMaterial);
    }

    private IEnumerator LoadCharacterModel(AsciiString path, int key)
    {
        var load = loader.Load<SceneObject>(new AssetPath(path));
        while (load.isLoading) yield return null;
        // One in a frame: drivers take long to find memory for the pictures.
        InstantiateManager.Request(this, load.GetAsset<SceneObject>(), () =>
        {
            var made = InstantiateManager.current.instantiatedSceneObject;
            // The place may show somebody else by now.
            if (path.Equals(lastLoadPath)) PlaceCharacter(made, key);
            else Destroy(made);
        }, monitorItem.rootTransform, weight: 1);
    }

    private void PlaceCharacter(SceneObject made, int key)
    {
        RemoveCharacter();
        character = made;
        ShownCharacter.Place(character, monitorItem.rootTransform, new Vector3(0, 180, 0), isLastLoadKira);
        monitorItem.cameraTransform.Position = defaultMonitorCameraPos;
        monitorItem.cameraTransform.Euler = defaultMonitorCameraAngle;
        OutGameManager.instance.AdjustMonitorModelRotation(key, false, monitorItem, character.Transform);
        adjustedMonitorCameraPos = monitorItem.cameraTransform.LocalPosition;
        monitorItem.SetLayerChildren();
        monitor.Show();
    }

    private void RemoveCharacter()
    {
        // Hidden at once, because the old character would still be visible in this frame.
        if (character != null) character.ActiveSelf = false;
        Destroy(character);
        character = null;
    }
}
