namespace Quoll;

/// <summary>A font made of images: a sprite for each character.</summary>
public partial class ImageTextFontData : IntKeyContainerBase
{
    /// <summary>In the order of their character codes.</summary>
    [Saved] public Data[] fonts = [];

    /// <summary>Null when there is no image of the character.</summary>
    public Data Get(char c) => ContainerFinder.GetItem(fonts, c);

    [Saved]
    public partial class Data : ItemBase
    {
        public Sprite sprite;

        /// <summary>The part of a fixed step that the character takes.</summary>
        public float fixedStepWidthRate = 1;
    }
}
