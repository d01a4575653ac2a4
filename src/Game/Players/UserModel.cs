using Brisko.Core.Util;
using Lexaloo.Common.Enumerations;
using Lexaloo.Common.Identifiers;
using Lexaloo.Common.Json;
using Lexaloo.Common.Localisation;
using Lexaloo.Common.Players;
using Lexaloo.Common.Time;
using Lexaloo.Simulation.Record;
using Lexaloo.Wire;
using Newtonsoft.Json;

namespace Lexaloo.Game;

/// <summary>A player. There is one object for each, which whoever shows the player holds.</summary>
public class UserModel : IUserModel, IIdentifiable<HqxId>
{
    private string? _displayName;

    public UserModel() { }

    public UserModel(HqxId id, UserFlavor flavor) => (HqxId, Flavor) = (id, flavor);

    [JsonIgnore]
    public UserFlavor Flavor { get; set; } = new();

    [JsonProperty("id")]
    public HqxId HqxId { get; set; }

    /// <summary>The account, by which networks and chat know the player.</summary>
    [JsonProperty("brisko_account_id")]
    public Pid BriskoAccountId { get; set; }

    [JsonProperty("name")]
    public string? Name { get; set; }

    public UserGroup UserGroups { get; set; }
    public StringEnum<LocaleCode> Locale { get; set; } = new(LocaleCode.EN);
    public IReadOnlyList<StringEnum<LocaleCode>> EnabledLocales { get; set; } = [];
    public int? Level { get; set; }

    /// <summary>Why the player was suggested.</summary>
    public StringEnum<SourceType> SourceSet { get; set; }

    public IReadOnlyCollection<HqxId> MutualOpponentIds { get; set; } = [];

    /// <summary>When the player was made the match of the day, in ticks of the server's clock.</summary>
    public long? MotdDate { get; set; }

    public long? CreatedAtTimestamp { get; set; }
    public string? CustomTilesetId { get; set; }
    public long? LastActiveTimestamp { get; set; }

    /// <summary>When the player came back after a long time.</summary>
    public long? ReactivatedTimestamp { get; set; }

    /// <summary>Only his games are left.</summary>
    public bool IsDeleted { get; set; }

    public long? SupportedGameModeVersion { get; set; }
    public long? Suspicious { get; set; }

    /// <summary>Kept by its own manager.</summary>
    [JsonIgnore]
    public ProfileModel? Profile
    {
        get;
        set => (field, _displayName) = (value, null);
    }

    HqxId IIdentifiable<HqxId>.Identifier => HqxId;

    [JsonIgnore]
    public virtual bool IsCurrentUser => false;

    internal string FullName => PersonName.Full(Profile?.FirstName, Profile?.LastName, Name);

    /// <summary>Others' last names are shortened, but for friends and those who aren't people.</summary>
    [JsonIgnore]
    public string DisplayName =>
        _displayName ??=
            IsCurrentUser || IsInGroup(UserGroup.FacebookFriends) || this.IsOpenPracticePartnerBot || this.IsCelebribot
                ? FullName
                : PersonName.Shorten(FullName);

    /// <summary>For lists in which the player looks for himself. What marks him there needs its room.</summary>
    [JsonIgnore]
    public string NameAmongOthers =>
        IsCurrentUser ? LocMain.Text("name_you", PersonName.Shorten(DisplayName)) : DisplayName;

    /// <summary>Of all the bits.</summary>
    public bool IsInGroup(UserGroup userGroup) => (UserGroups & userGroup) == userGroup;

    public void AddToGroup(UserGroup userGroup) => UserGroups |= userGroup;

    public void RemoveFromGroup(UserGroup userGroup) => UserGroups &= ~userGroup;

    /// <param name="gameType">The game that the back end has several values for.</param>
    internal void MergeDataResponse(UserResponse response, string gameType)
    {
        HqxId = response.Id;
        BriskoAccountId = response.BriskoAccountId;
        Name = response.Name;
        // Only an answer with suggestions names the reason.
        SourceSet =
            this.IsPracticePartnerBot ? new(SourceType.PlaysBackQuickly)
            : response.SourceSet.BackingValue is null ? SourceSet
            : response.SourceSet;
        CustomTilesetId = response.CustomTilesetId is { Length: > 0 } tiles ? tiles : CustomTilesetId;
        CreatedAtTimestamp = response.CreatedAtTimestamp ?? CreatedAtTimestamp;
        EnabledLocales = response.EnabledLocales
            ?? response.UserEnabledLocales?.GetValueOrDefault(gameType)
            ?? EnabledLocales;
        if (response.AchievementLevel?.TryGetValue(gameType, out var level) == true)
            Level = level;
        Level = response.Level ?? Level;
        if (response.UserLocales?.TryGetValue(gameType, out var locale) == true)
            Locale = locale;
        Locale = response.Locale ?? Locale;
        // None is news, too: whoever has blocked him is left out.
        MutualOpponentIds = response.MutualOpponents?.ToHashSet() ?? MutualOpponentIds;
        SupportedGameModeVersion = response.SupportedGameVersion ?? SupportedGameModeVersion;
        Suspicious = response.Suspicious ?? Suspicious;
        LastActiveTimestamp = TimeOf(response.LastActiveAtTimes, gameType) ?? LastActiveTimestamp;
        ReactivatedTimestamp = TimeOf(response.ReactivatedTimes, gameType) ?? ReactivatedTimestamp;
        IsDeleted |= response.IsDeleted == true;
        _displayName = null;
    }

    private static long? TimeOf(Dictionary<string, string>? times, string gameType) =>
        times?.GetValueOrDefault(gameType) is { } text && TimeUtils.TryParseTimestamp(text, out var time) ? time : null;
}
