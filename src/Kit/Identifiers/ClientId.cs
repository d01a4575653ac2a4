/*
 * Names kinds of client by number: the fields hold the named ones, and the constructor admits
 * other numbers. Equality, hash and order go by the number, while the name serves ToString alone.
 */
using Brisko.Core.ErrorHandling;

namespace Brisko.Core.Util;

/// <summary>The kind of client that a device is. The number alone identifies it.</summary>
public readonly record struct ClientId : IComparable<ClientId>
{
    public static readonly ClientId Unknown = new(-1, "Unknown");
    public static readonly ClientId Web = new(1, "Web");
    public static readonly ClientId iPhone = new(2, "iPhone");
    public static readonly ClientId iPad = new(25, "iPad");
    public static readonly ClientId AndroidPhone = new(3, "AndroidPhone");
    public static readonly ClientId AndroidTablet = new(13, "AndroidTablet");
    public static readonly ClientId Kindle = new(24, "Kindle");
    public static readonly ClientId PC = new(273, "PC");
    public static readonly ClientId MAC = new(274, "MAC");
    public static readonly ClientId ArmMAC = new(275, "ArmMAC");
    public static readonly ClientId WebGLFacebook = new(438, "WebGLFacebook");
    public static readonly ClientId CoreRuntime = new(348, "CoreRuntime");

    private readonly int _value;
    private readonly string? _name;

    public ClientId(int value, string? name)
    {
        _value = value;
        // A missing name is made from the number, so that 7 prints as "Unknown (7)". It still
        // isn't equal to Unknown, whose number is -1.
        _name = Preconditions.NotNullOrEmpty(name, "name") ? name : FormattableString.Invariant($"Unknown ({value})");
    }

    public static implicit operator int(ClientId clientId) => clientId._value;

    public bool Equals(ClientId other) => _value == other._value;

    public override int GetHashCode() => _value;

    public int CompareTo(ClientId other) => _value.CompareTo(other._value);

    /// <summary>
    /// The name is null in a default value, which no constructor has filled; its number is 0.
    /// </summary>
    public override string ToString() => _name ?? string.Empty;
}
