/*
 * Numbers the topics; Help uses them as indexes into tipsIDList.
 */
namespace Game;

public partial class Help
{
    public enum TipsType { ALL, Capsule, Avater, Psychopath, Job, Help, PsychopathTutorial }
}
