using Brisko.Core.Util;
using Lexaloo.Common.Identifiers;
using Lexaloo.Common.Json;
using Lexaloo.Wire;
using Newtonsoft.Json;

namespace Lexaloo.Game;

/// <summary>What players tell of themselves.</summary>
public sealed class ProfileModel : IIdentifiable<Pid>
{
    public Pid BriskoAccountId { get; set; }
    public HqxId HqxId { get; set; }
    public string? Username { get; set; }

    /// <summary>Only of the player himself, and in no file.</summary>
    [JsonIgnore]
    public string? Email { get; set; }

    public string? FirstName { get; set; }
    public string? LastName { get; set; }

    /// <summary>The address of the picture.</summary>
    public string? Image { get; set; }

    /// <summary>One letter.</summary>
    public string? Gender { get; set; }

    public int? Age { get; set; }
    public bool? ConsentForAds { get; set; }
    public long? CreatedAtTimestamp { get; set; }
    public string? School { get; set; }
    public Location? Location { get; set; }
    public string? ProfileFrameId { get; set; }
    public int? BadgeCount { get; set; }

    /// <summary>By the ids of the badges; none before any was told.</summary>
    public Dictionary<int, BadgeUserDataModel>? BadgeUserData { get; set; }

    Pid IIdentifiable<Pid>.Identifier => BriskoAccountId;

    /// <summary>Takes over what the back end tells of a player. What it leaves out stays.</summary>
    public void UpdateFromResponse(UserResponse response)
    {
        (BriskoAccountId, HqxId) = (response.BriskoAccountId, response.Id);
        // What is missing here isn't told any more. Of others there is only the country.
        (Age, Gender, Location) = (response.Age, response.Gender, response.Location);
        ConsentForAds = response.ConsentForAds;
        CreatedAtTimestamp = response.CreatedAtTimestamp ?? CreatedAtTimestamp;
        Email = response.Login ?? Email;
        Image = response.Image ?? Image;
        ProfileFrameId = response.ProfileFrameID ?? ProfileFrameId;
        Username = response.Name ?? Username;
        School = response.School ?? School;
        FirstName = response.FirstName?.Trim() ?? FirstName;
        LastName = response.LastName?.Trim() ?? LastName;
    }

    /// <summary>Takes over a whole profile: a missing age or place was cleared.</summary>
    public void UpdateFromProfileUpdateResponse(NetworkAccountUpdateProfileResponse response)
    {
        if (response.Profile is not { } profile)
            return;
        FirstName = profile.FirstName ?? FirstName;
        LastName = profile.LastName ?? LastName;
        Gender = profile.Gender ?? Gender;
        Age = profile.Age;
        ConsentForAds = profile.ConsentForAds;
        ProfileFrameId = profile.ProfileFrameID is { Length: > 0 } frame ? frame : ProfileFrameId;
        Image = profile.Image is { Length: > 0 } image ? image : Image;
        Location = new()
        {
            City = profile.City,
            CountryCode = profile.CountryCode,
            State = profile.State,
            Zip = profile.Zip,
        };
    }

    public void AddBadgeData(BadgeModel badge, string? awardedAt)
    {
        BadgeUserData ??= [];
        BadgeUserData[badge.BadgeID] = new BadgeUserDataModel { Badge = badge, AwardedAt = awardedAt };
    }

    /// <summary>The latest first.</summary>
    public IEnumerable<BadgeUserDataModel> GetAllBadges() =>
        (BadgeUserData?.Values ?? Enumerable.Empty<BadgeUserDataModel>()).OrderByDescending(
            static badge => badge.AwardedAt,
            StringComparer.Ordinal
        );
}
