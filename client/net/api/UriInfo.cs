namespace Kyv;

/// <summary>Builds the address of a request, from its parts or from an address that a server has given.</summary>
public class UriInfo : PoolableObject<UriInfo>
{
    public bool https;
    public string host = "", path = "", port = "";
    private string explicitEndpoint = "", explicitUrl = "";

    public static UriInfo Http()
    {
        var uri = Get();
        uri.port = "80";
        return uri;
    }

    public static UriInfo Https()
    {
        var uri = Get();
        uri.https = true;
        uri.port = "443";
        return uri;
    }

    /// <summary>Everything before the path, with a slash at its end.</summary>
    public string endpoint
    {
        get
        {
            if (!string.IsNullOrEmpty(explicitEndpoint)) return explicitEndpoint;
            return (https ? "https://" : "http://") + host + (string.IsNullOrEmpty(port) ? "" : ":" + port) + "/";
        }
        set => explicitEndpoint = value is null || value.EndsWith('/') ? value : value + "/";
    }

    public string url
    {
        get => string.IsNullOrEmpty(explicitUrl) ? endpoint + path : explicitUrl;
        set => explicitUrl = value;
    }

    protected override void OnPool()
    {
        https = false;
        host = path = null;
        port = "80";
        explicitEndpoint = explicitUrl = null;
    }
}
