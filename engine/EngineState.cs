namespace Engine;

/// <summary>
/// All static state of the engine. The generator finds the fields, so a new one needs no entry here. What belongs to the
/// window and its devices is marked <see cref="SurvivesResetAttribute"/>.
/// </summary>
internal static partial class EngineState
{
    public static void Reset()
    {
        // First ends all work and removes all objects: their hooks still use the static fields.
        Background.Reset();
        StepFunctions.Clear();
        Scenes.Clear();
        Bundle.UnloadAll();
        Destruction.Flush();

        PhysicsWorld.Close();
        Mixer.Clear();
        Files.DeletePassingFolder();
        Shader.ForgetKeywords();
        Screen.Reset();
        ResetFields(isNewProcess: false);
    }

    static partial void ResetFields(bool isNewProcess);
}
