namespace Game;

/// <summary>The stage's fixed installations, by the id of their model.</summary>
public partial class FacilityManager : ComponentSingleton<FacilityManager>
{
    /// <summary>Places the facilities of the start data, and ends when all stand.</summary>
    public IEnumerator LoadFacility(AssetLoader loader, int stageId, RoomManager.StartDataCL startData) => default;

    /// <summary>The first one of this type.</summary>
    public FacilityObject GetFacilityObject(FacilityType type) => default;
    public FacilityObject GetFacilityObject(int modelId) => default;

    public void HideAccessIcon() { }
}
