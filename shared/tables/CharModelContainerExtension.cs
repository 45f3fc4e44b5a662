namespace Game;

public static class CharModelContainerExtension
{
    /// <summary>The character's specialty level for a material: a row of the status table.</summary>
    public static int GetSpecialtyValue(this CharModelContainer.Access model, ItemMaterialType material) => material switch
    {
        ItemMaterialType.Stone => model.specialty_stone,
        ItemMaterialType.Wood => model.specialty_wood,
        ItemMaterialType.Machine => model.specialty_machine,
        _ => 0,
    };
}
