using System.Linq;
using System.Net;
using System.Net.NetworkInformation;
using System.Net.Sockets;

namespace Desktop;

internal static class HomeNetwork
{
    /// <summary>Where others in the network find this machine. Empty while it is in none.</summary>
    public static string Address
    {
        get
        {
            string? found = null;
            foreach (var card in NetworkInterface.GetAllNetworkInterfaces())
            {
                if (card.OperationalStatus != OperationalStatus.Up || card.NetworkInterfaceType == NetworkInterfaceType.Loopback) continue;
                var properties = card.GetIPProperties();
                foreach (var own in properties.UnicastAddresses)
                {
                    if (own.Address.AddressFamily != AddressFamily.InterNetwork) continue;
                    // Networks of virtual machines have no gateway. Tunnels have one, but it is 0.0.0.0.
                    if (properties.GatewayAddresses.Any(static gateway => !gateway.Address.Equals(IPAddress.Any))) return own.Address.ToString();
                    found ??= own.Address.ToString();
                }
            }
            return found ?? "";
        }
    }
}
