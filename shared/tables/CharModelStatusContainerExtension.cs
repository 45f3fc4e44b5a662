namespace Game;

public static class CharModelStatusContainerExtension
{
    /// <summary>What a specialty level is worth for a material, in ten-thousandths.</summary>
    public static int GetSpecialtyRate(this CharModelStatusContainer.Access status, ItemMaterialType material) => material switch
    {
        ItemMaterialType.Stone => status.specialty_stone,
        ItemMaterialType.Wood => status.specialty_wood,
        ItemMaterialType.Machine => status.specialty_machine,
        _ => 0,
    };
}
