using System.Net;
using System.Runtime.InteropServices;
using Servers.Rooms;

namespace Servers;

/// <summary>Limits how often each address may ask for something.</summary>
public sealed class CallerLimits(double atOnce, double perSecond)
{
    private const int MostCallers = 1000;

    private readonly Dictionary<IPAddress, RateLimit> limits = [];

    /// <summary>Counts one request. False if the caller has made too many.</summary>
    public bool Take(IPAddress? caller, double now)
    {
        if (limits.Count > MostCallers) limits.Clear();
        ref var limit = ref CollectionsMarshal.GetValueRefOrAddDefault(limits, caller ?? IPAddress.None, out bool isKnown);
        if (!isKnown) limit = new RateLimit(atOnce, perSecond);
        return limit.Take(now);
    }
}
