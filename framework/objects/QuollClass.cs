namespace Quoll;

/// <summary>Base of the framework's plain classes.</summary>
public abstract class QuollClass;

/// <summary>Base of the framework's components.</summary>
public abstract class QuollComponent : Component;
