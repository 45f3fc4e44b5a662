namespace Game;

public static class AvatarJobContainerExtension
{
    /// <summary>Whether these are favourite weapons of the job, which handles them faster.</summary>
    public static bool Favours(this AvatarJobContainer.Access job, EquipmentType type) =>
        job.isValid && type != EquipmentType.None && (type == job.equipType1 || type == job.equipType2 || type == job.equipType3);
}
