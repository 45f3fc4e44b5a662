/*
 * Spreads the player's characters over the points of the areas that have a building.
 * ResetModelList fills a shuffled pool of IDs, and a change of an area leaves a record in
 * peoplePlacementInfo. Once the area's new object stands, CreatePeople takes that record, and
 * PlacementPeople moves IDs from the pool to free points and loads the models. RemovePeople
 * destroys an area's characters and gives their IDs back to the pool.
 */
namespace Game;

// The player's characters, who stand about the buildings
public partial class MyIsland
{
    /// <summary>Where people may stand.</summary>
    [Saved] public PeoplePointData[] peoplePoints = [];

    /// <summary>
    /// Holds only characters whose model has arrived. While one loads, its ID is neither here nor
    /// in the pool.
    /// </summary>
    private readonly List<PeopleData> showCharacters = new();

    /// <summary>The characters that are not shown, in random order.</summary>
    private readonly List<int> poolCharacterIDs = new();

    /// <summary>By area: the characters that appear once its object is there.</summary>
    private readonly IntKeyDictionary<PeoplePlacementData> peoplePlacementInfo = new();

    /// <summary>
    /// Scratch list of PlacementPeople, refilled on each run. The load callbacks keep their own
    /// point, so clearing it doesn't disturb them.
    /// </summary>
    private readonly List<PeoplePointData> tmpPeoplePoints = new();

    /// <summary>Makes a character, who calls back once he stands there.</summary>
    public void CreateModel(AssetLoader loader, int modelId, bool isModelKira, Transform parent, Action<SceneObject> callback)
    {
        var row = CharModelContainer.instance.Get(modelId);
        // A model that isn't valid ends here, and the callback is not called.
        if (!row.isValid) return;
        AsciiString path = default;
        row.asset_name(ref path);
        var root = parent == null ? Transform : parent;
        loader.Load<SceneObject>(new AssetPath(path), onComplete: () => InstantiateManager.Request(this, AssetLoadManager.current.GetAsset<SceneObject>(), () =>
        {
            var character = InstantiateManager.current.instantiatedSceneObject;
            ShownCharacter.Place(character, root, Vector3.Zero, isModelKira);
            callback?.Invoke(character);
        }, root));
    }

    /// <summary>
    /// Needs the area's new object in loadObjects already, as the people become its children. The
    /// record is removed when read, so one change places people once; an area without a record,
    /// such as one with trees, is left as it is.
    /// </summary>
    private void CreatePeople(int areaIndex)
    {
        if (!peoplePlacementInfo.TryGetValue(areaIndex, out var data, withRemove: true)) return;
        PlacementPeople(areaIndex, data.lv, data.isBuilding, loadObjects[areaIndex].go.Transform);
    }

    private void PlacementPeople(int areaIndex, int lv, bool isBuilding, Transform parent)
    {
        if (peoplePoints.Length == 0 || poolCharacterIDs.count == 0) return;
        // Comes before the counting below, because it returns IDs to the pool that may be used
        // again at once. A building site only loses its people.
        RemovePeople(areaIndex);
        if (isBuilding) return;
        tmpPeoplePoints.Clear();
        // Both bounds are included: a point from 2 to 4 is used at levels 2, 3 and 4.
        foreach (var point in peoplePoints)
            if (point.areaIndex == areaIndex && lv >= point.conditionLv && lv <= point.conditionLvLimit) tmpPeoplePoints.Add(point);
        // With 5 IDs and 3 points this is 3, so neither the pool nor the points can run out in the
        // loop.
        int most = int.Min(poolCharacterIDs.count, tmpPeoplePoints.count);
        if (most == 0) return;
        int count = most == 1 ? 1 : RandomNumbers.Range(1, most);
        // The loop takes points from the front, so the shuffle makes them a random choice without
        // repeats.
        Shuffle(tmpPeoplePoints);
        for (int i = 0; i < count; i++)
        {
            var point = tmpPeoplePoints.datas[i];
            // Taken before the model is loaded, so that another area can't choose the same
            // character meanwhile.
            int id = poolCharacterIDs.PopFront();
            CreateModel(loader, id, UserManager.instance.IsKiraModeModel(id), point._tras, character =>
            {
                if (character == null || parent == null) return;
                // The character was made at the point and keeps that place in the world while it
                // moves under the area's object.
                character.Transform.SetParent(parent, keepWorld: true);
                var animator = character.Get<Animator>();
                if (point.motionName != "" && animator != null) animator.CrossFade(point.motionName, 0);
                showCharacters.Add(new PeopleData { areaIndex = areaIndex, chara = character, chara_id = id });
            });
        }
    }

    private void RemovePeople(int areaIndex)
    {
        if (peoplePoints.Length == 0) return;
        for (int i = 0; i < showCharacters.count; i++)
        {
            var person = showCharacters.datas[i];
            if (person.areaIndex != areaIndex) continue;
            DestroyNow(person.chara);
            // Goes to the end, while PlacementPeople takes from the front, so those who have
            // waited longer come first.
            if (person.chara_id > 0) poolCharacterIDs.Add(person.chara_id);
            // The next entry moves into this place, so the index steps back to avoid skipping it.
            showCharacters.RemoveAt(i--);
        }
    }

    private void ResetModelList()
    {
        poolCharacterIDs.Clear();
        foreach (var person in showCharacters) DestroyNow(person.chara);
        showCharacters.Clear();
        var models = UserManager.instance?.userModelList;
        // Without a user manager or a model list the comparison with null is false, and the pool
        // stays empty.
        for (int i = 0; i < models?.count; i++) poolCharacterIDs.Add(models.datas[i].modelid);
        Shuffle(poolCharacterIDs);
    }

    /// <summary>
    /// Swaps each entry with a random one, in the list itself.
    /// </summary>
    private static void Shuffle<T>(List<T> list)
    {
        for (int i = 0; i < list.count; i++)
        {
            int other = RandomNumbers.Range(0, list.count);
            (list.datas[i], list.datas[other]) = (list.datas[other], list.datas[i]);
        }
    }

    /// <summary>A place for somebody while an area has one of some levels.</summary>
    [Saved]
    public partial class PeoplePointData
    {
        public Transform _tras;

        /// <summary>The motion of the character who stands there.</summary>
        public string motionName = "";

        /// <summary>
        /// The place of the area in placementPoints.
        /// </summary>
        public int areaIndex;

        /// <summary>The lowest and the highest level.</summary>
        public int conditionLv = 99, conditionLvLimit = 99;
    }

    /// <summary>
    /// Ties a shown character to its area and ID, which RemovePeople needs to find it and refill
    /// the pool.
    /// </summary>
    private class PeopleData
    {
        public int areaIndex;
        public SceneObject chara;
        public int chara_id;
    }

    /// <summary>
    /// Keeps the level from _Placement until the object has loaded; a newer change of the same area
    /// overwrites it.
    /// </summary>
    private class PeoplePlacementData
    {
        public int lv;
        public bool isBuilding;
    }
}
