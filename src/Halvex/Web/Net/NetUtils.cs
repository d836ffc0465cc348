using System;
using System.Linq;
using System.Net;
using System.Net.NetworkInformation;
using System.Net.Sockets;

namespace Quellin.Halvex.Web;

/// <summary>Determines whether IPv4 or IPv6 addresses should be used.</summary>
public static class NetUtils
{
    public static bool IsIPv4Address(string text) => IPAddress.TryParse(text, out var address) && address.AddressFamily == AddressFamily.InterNetwork;

    /// <summary>False in networks that support only IPv6.</summary>
    public static bool IsIPv4Available()
    {
        var networks = NetworkInterface.GetAllNetworkInterfaces().Where(IsReal)
            .Select(each => (each.NetworkInterfaceType, Addresses: each.GetIPProperties().UnicastAddresses.Select(unicast => unicast.Address).ToArray()))
            .Where(each => each.Addresses.Length > 0).ToArray();
        return networks.Any(each => each.Addresses.Any(IsIPv4)) && !networks.Any(each => each.NetworkInterfaceType == NetworkInterfaceType.Ethernet
            && !each.Addresses.Any(IsIPv4) && !each.Addresses.All(address => address.IsIPv6LinkLocal));
    }

    public static AddressFamily GetAddressFamilyFromHost(string host)
    {
        if (IPAddress.TryParse(host, out var address)) return address.AddressFamily;
        return !Socket.OSSupportsIPv6 || IsIPv4Available() ? AddressFamily.InterNetwork : AddressFamily.InterNetworkV6;
    }

    static bool IsReal(NetworkInterface network) => network.OperationalStatus == OperationalStatus.Up
        && network.NetworkInterfaceType is not (NetworkInterfaceType.Tunnel or NetworkInterfaceType.Loopback)
        && !network.Name.Contains("utun", StringComparison.Ordinal);

    static bool IsIPv4(IPAddress address) => address.AddressFamily == AddressFamily.InterNetwork;
}
