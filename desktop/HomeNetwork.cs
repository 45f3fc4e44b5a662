using System.Linq;
using System.Net;
using System.Net.NetworkInformation;
using System.Net.Sockets;

namespace Desktop;

internal static class HomeNetwork
{
    /// <summary>Where others in the network find this machine. Its name, when it has no address.</summary>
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
                    // The one with a way out is no network of virtual machines. A tunnel to elsewhere names 0.0.0.0 as its way.
                    if (properties.GatewayAddresses.Any(static way => !way.Address.Equals(IPAddress.Any))) return own.Address.ToString();
                    found ??= own.Address.ToString();
                }
            }
            return found ?? Environment.MachineName;
        }
    }
}
