namespace Game;

/// <summary>Titles shown beside a player's name, with the picture and tint of their plate.</summary>
[Table]
public partial class TitleContainer : IntKeyColumnContainerBase
{
    public record Row(int container_key, string name, [Ascii] string bg, short bg_color_r, short bg_color_g, short bg_color_b);
}
