using Lexaloo.App;
using Lexaloo.Wire;

namespace Lexaloo.Game;

/// <summary>Changes on their way to the back end. Each further change makes another one of these.</summary>
public sealed class UnsentSettings
{
    /// <summary>Of the player's record.</summary>
    public UserUpdateFields? Fields { get; set; }

    /// <summary>Of the player's data.</summary>
    public Dictionary<UserDataField, bool> Data { get; set; } = [];

    /// <summary>Of the player's profile.</summary>
    public bool? ConsentForAds { get; set; }

    public UnsentSettings With(UserUpdateFields change)
    {
        var fields = new UserUpdateFields();
        if (Fields is not null)
            Told<UserUpdateFields>.TakeOver(Fields, fields);
        Told<UserUpdateFields>.TakeOver(change, fields);
        return new UnsentSettings
        {
            Fields = fields,
            Data = Data,
            ConsentForAds = ConsentForAds,
        };
    }

    public UnsentSettings With(UserDataField field, bool value) =>
        new()
        {
            Fields = Fields,
            Data = new Dictionary<UserDataField, bool>(Data) { [field] = value },
            ConsentForAds = ConsentForAds,
        };

    public UnsentSettings WithConsentForAds(bool value) =>
        new()
        {
            Fields = Fields,
            Data = Data,
            ConsentForAds = value,
        };
}
