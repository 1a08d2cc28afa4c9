using System.ComponentModel.DataAnnotations;
using System.Net;
using System.Net.Sockets;

namespace App;

/// <summary>A text that must be the IPv4 address of one machine, because other machines connect to it as it is written.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class MachineAddressAttribute : ValidationAttribute
{
    public override bool IsValid(object? value) =>
        value is string text
        && IPAddress.TryParse(text, out var address)
        && address.AddressFamily == AddressFamily.InterNetwork
        && !address.Equals(IPAddress.Any)
        // Short forms are parsed too: "1" would be 0.0.0.1.
        && address.ToString() == text;
}
