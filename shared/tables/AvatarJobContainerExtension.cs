namespace Game;

public static class AvatarJobContainerExtension
{
    /// <summary>Whether these are favourite weapons of the job, which handles them faster.</summary>
    public static bool Favours(this AvatarJobContainer.Access job, EquipmentType type) =>
        job.isValid && type != EquipmentType.None && (type == job.equipType1 || type == job.equipType2 || type == job.equipType3);

    /// <summary>How long a player with this job needs to help up another, of the usual time: a medic is faster.</summary>
    public static float RescueTime(this AvatarJobContainer.Access job, float usual) => job.isValid && job.param1 > 0 ? usual / job.param1 : usual;
}
