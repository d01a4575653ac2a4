using Brisko.Core.Util;
using Lexaloo.Common.Identifiers;

namespace Lexaloo.Game;

public sealed class LoginManagerModel
{
    /// <summary>The user of the game's back end who plays on this device.</summary>
    public HqxId HqxId { get; set; }

    /// <summary>The account by which he is that user.</summary>
    public Pid LastMatchingPid { get; set; }

    public string? FacebookId { get; set; }

    public HashSet<string>? TrackedIdAssociation { get; set; }
}
