namespace Game.Content;

internal static class Posts
{
    public static readonly PostContainer.Row[] rows =
    [
        new(1, PostType.Review),
        new(2, PostType.Sns),
    ];
}
