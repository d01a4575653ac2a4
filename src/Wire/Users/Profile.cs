using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed class Profile
{
    /// <summary>The most pixels of an edge of the picture: players upload no larger ones, nor show those of others.</summary>
    public const int PictureSide = 256;

    /// <summary>Below it lie the faces of those who have uploaded no photo.</summary>
    public const string Portraits = "portraits/";

    public string? FirstName { get; set; }
    public string? LastName { get; set; }
    public string? Image { get; set; }
    public string? Gender { get; set; }
    public int? Age { get; set; }
    public string? Locale { get; set; }
    public string? City { get; set; }
    public string? State { get; set; }
    public string? Zip { get; set; }
    public string? CountryCode { get; set; }
    public bool? ConsentForAds { get; set; }
    public string? ProfileFrameID { get; set; }
}
