using Lexaloo.App;
using Lexaloo.Wire;

namespace Lexaloo.Game;

/// <summary>Changes on their way to the back end. Each further change makes another one of these.</summary>
public sealed record UnsentSettings
{
    /// <summary>Of the player's record.</summary>
    public UserUpdateFields? Fields { get; init; }

    /// <summary>Of the player's data.</summary>
    public Dictionary<UserDataField, bool> Data { get; init; } = [];

    /// <summary>Of the player's profile.</summary>
    public bool? ConsentForAds { get; init; }

    public UnsentSettings With(UserUpdateFields change)
    {
        var fields = new UserUpdateFields();
        if (Fields is not null)
            Told<UserUpdateFields>.TakeOver(Fields, fields);
        Told<UserUpdateFields>.TakeOver(change, fields);
        return this with { Fields = fields };
    }
}
