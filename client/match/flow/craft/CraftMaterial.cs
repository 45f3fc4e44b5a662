namespace Game;

/// <summary>One material of a recipe: its name, how many are needed, and whether the inventory has them.</summary>
public partial class CraftMaterial : Component
{
    private const float gap = 5;

    [Saved] public TextEx itemName, itemNum;
    [Saved] public ImageEx checkMark;

    /// <summary>A tick, and an empty ring.</summary>
    [Saved] public Sprite foundIcon, missingIcon;

    [Saved] public Color foundMark = Color.White, missingMark = Color.White;
    [Saved] public Color foundName = Color.White, foundNum = Color.White, missingText = Color.White;

    /// <summary>The greatest width of the name.</summary>
    [Saved] public float room;

    public void Initialize(int itemId, int num, bool isFound)
    {
        Owner.ActiveSelf = itemId > 0;
        if (itemId <= 0) return;
        itemName.Content = ItemContainer.instance.Get(itemId) is { isValid: true } item ? item.name : "";
        itemNum.Content = num.ToString();
        checkMark.Sprite = isFound ? foundIcon : missingIcon;
        checkMark.Color = isFound ? foundMark : missingMark;
        itemName.Color = isFound ? foundName : missingText;
        itemNum.Color = isFound ? foundNum : missingText;

        // The number follows the name, which shrinks when it is too long.
        float width = itemName.PreferredWidth, scale = float.Min(1, room / float.Max(width, 1));
        itemName.UITransform.LocalScale = new Vector3(scale, scale, 1);
        itemNum.UITransform.AnchoredPosition = itemName.UITransform.AnchoredPosition + new Vector2(width * scale + gap, 0);
    }
}
