/*
 * Identifies login providers by number and keeps a table, shared by the whole process, of the
 * first name given to each number. The constructor enters its name there, and GetOrCreateSnid
 * looks there before it turns to the name it was given. Equality, hash and order go by the number
 * alone.
 */
using System.Collections.Concurrent;
using Brisko.Core.ErrorHandling;
using Brisko.Core.QLogger;

namespace Brisko.Core.Util;

/// <summary>
/// A social network or login provider. The number alone identifies it; its name is the first one under which the
/// process met the number.
/// </summary>
public readonly record struct Snid : IComparable<Snid>
{
    /// <summary>
    /// Must stay above the networks below: static fields are set in the order of the text, and the
    /// constructor already writes to this table.
    /// </summary>
    private static readonly ConcurrentDictionary<int, string> Names = [];

    public static readonly Snid Facebook = new(1, "Facebook");
    public static readonly Snid Twitter = new(13, "Twitter");
    public static readonly Snid Brisko = new(18, "Brisko");
    public static readonly Snid Email = new(19, "Email");
    public static readonly Snid GooglePlus = new(21, "GooglePlus");
    public static readonly Snid GoogleGames = new(39, "GoogleGames");
    public static readonly Snid Anonymous = new(24, "Anonymous");
    public static readonly Snid WindowsPhone = new(33, "WindowsPhone");
    public static readonly Snid AppleGameCenter = new(36, "AppleGameCenter");
    public static readonly Snid Steam = new(37, "Steam");
    public static readonly Snid AmazonGameCircle = new(38, "AmazonGameCircle");
    public static readonly Snid EmailLogin = new(40, "EmailLogin");
    /// <summary>
    /// A second field for number 40, which prints as EmailLogin. It has to come after that one, or
    /// it would copy a value not yet set.
    /// </summary>
    public static readonly Snid BriskoLogin = EmailLogin;
    public static readonly Snid IrvoGameAccount = new(47, "IrvoGameAccount");
    public static readonly Snid BriskoTurkey = new(48, "BriskoTurkey");
    public static readonly Snid IrvoUserAccount = new(51, "IrvoUserAccount");
    public static readonly Snid SignInWithApple = new(54, "SignInWithApple");
    public static readonly Snid Line = new(56, "Line");
    public static readonly Snid SignInWithGoogle = new(65, "SignInWithGoogle");

    private readonly int _value;
    private readonly string? _name;

    public Snid(int value, string name)
    {
        // Leaves a name that is there already, but this value keeps its own: new Snid(1, "FB")
        // prints FB, GetOrCreateSnid(1, "FB") Facebook.
        Names.TryAdd(value, name);
        _value = value;
        _name = name;
    }

    /// <summary>The network of that number under the name it is known by, else under the given one.</summary>
    public static Snid GetOrCreateSnid(int value, string? name)
    {
        const string noName = "Null or Empty name argument when trying to create new Snid";
        // The given name may be null; the check below catches that when the table has none either.
        var known = Names.GetValueOrDefault(value, name!);
        if (Preconditions.NotNullOrEmpty(known, noName))
            return new Snid(value, known);
        Log<Snid>.Warn(noName);
        return new Snid(value, "InvalidSnidName");
    }

    public static explicit operator int(Snid snid) => snid._value;

    public bool Equals(Snid other) => _value == other._value;

    public override int GetHashCode() => _value;

    public int CompareTo(Snid other) => _value.CompareTo(other._value);

    public override string ToString() => _name ?? string.Empty;
}
