namespace Engine;

/// <summary>A request to a service of the system. It always ends, in a later frame.</summary>
public sealed class ServiceRequest : AsyncOperation
{
    internal ServiceRequest(string error = "")
    {
        Error = error;
        Background.Post(Finish);
    }

    /// <summary>"" on success.</summary>
    public string Error { get; }
}
