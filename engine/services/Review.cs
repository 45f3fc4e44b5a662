namespace Engine;

/// <summary>
/// The system's own form for rating the program. First it is asked for, then shown. There is no shop on a desktop:
/// both succeed and nothing is shown.
/// </summary>
public static class Review
{
    public static ServiceRequest Request() => new();
    public static ServiceRequest Show() => new();
}
