namespace Game;

public partial class PlayerObject
{
    public void Equip(int equipmentId) { }

    /// <summary>The model that shows, and with <paramref name="isOriginal"/> the player's own.</summary>
    public void SetupModelInfo(int modelId, bool isKira, bool isOriginal) { }

    public EffectCtrl CreateEffect(string effectName, Color color, Transform parent) => default;

    /// <summary>Shows another model in place of the present one, with the same item in its hand.</summary>
    public void ChangeModel(SceneObject modelObject, bool isHideOld) { }

    public void SetPlayerColor(Color color) { }
    public void UpdateStealth() { }
}
