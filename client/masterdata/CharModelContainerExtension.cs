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

    /// <summary>The character in a few words: what the job brings, and what he is better at than others with it.</summary>
    public static string GetWords(this CharModelContainer.Access model) => StringContainer.GetText("CharaWords", model.container_key);

    /// <summary>The job and the words, for players who don't know the character yet.</summary>
    public static string GetIntroduction(this CharModelContainer.Access model) =>
        AvatarJobContainer.instance.Get(model.job_type) is { isValid: true } job ? $"{job.name}. {model.GetWords()}." : "";
}
