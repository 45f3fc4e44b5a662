/*
 * Holds the blocks of the help page, which switch their own scene objects on and off while
 * InGameHelp decides what they say. A block with an icon gets its text at once through Show, and
 * its picture later, when the loader calls ShowIcon. Blocks that can be empty carry a separate
 * object for that message.
 */
namespace Game;

// The parts of the page
public partial class InGameHelp
{
    [Saved]
    public partial class DescriptionDataBase
    {
        public SceneObject root;

        public virtual void Hide() => root.ActiveSelf = false;
    }

    /// <summary>An icon with its meaning.</summary>
    [Saved]
    public partial class DescriptionData : DescriptionDataBase
    {
        public SplitAlphaImage icon;
        public TextEx description;

        public void Show(string text)
        {
            root.ActiveSelf = true;
            description.Content = text;
        }

        /// <summary>Called by the loader, possibly after the page has closed.</summary>
        public void ShowIcon(ImageEx.SpriteData sprite, int id)
        {
            // The icon may be destroyed by then, or the load may have brought no sprite; either
            // way the image is left as it was.
            if (icon == null || sprite.sprite == null) return;
            icon.spriteData = sprite;
            icon.Enabled = true;
        }
    }

    [Saved]
    public partial class JobSkillData : DescriptionDataBase
    {
        public DescriptionData skill;
        public TextEx spWeapon, jobSkillName;
    }

    [Saved]
    public partial class ActiveSkillData : DescriptionDataBase
    {
        public DescriptionData skill_1, skill_2;
        public SceneObject emptyText;

        /// <summary>
        /// Leaves root as it is, unlike the base method, so that the block can stay in view with
        /// its empty text. NotEmpty must follow once a skill is shown.
        /// </summary>
        public override void Hide()
        {
            skill_1.Hide();
            skill_2.Hide();
            emptyText.ActiveSelf = true;
        }

        public void NotEmpty() => emptyText.ActiveSelf = false;
    }

    [Saved]
    public partial class CapsuleData : DescriptionDataBase
    {
        public DescriptionData capsule, helpCapsule;
        public SceneObject emptyText;

        public void SetEmpty(bool isEmpty) => emptyText.ActiveSelf = isEmpty;
    }
}
