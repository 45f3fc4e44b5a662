namespace Game;

/// <summary>Prompts that the server can raise: to review the game or to share it.</summary>
[Table]
public partial class PostContainer : IntKeyColumnContainerBase
{
    public record Row(int container_key, PostType post_type);
}
