using Lexaloo.Common.Customisation;

namespace Lexaloo.Game;

// What the player has, has begun and can still get, and which of it is new to him.
public sealed partial class CustomTilesManager
{
    private const string Achievements = "achievements";
    private const string Clubs = "clubs";
    private const string Collections = "collections";
    private const string SeasonPass = "season_pass";

    private static readonly Dictionary<string, MilestoneFeatureNames> Gates = new()
    {
        [Achievements] = MilestoneFeatureNames.Achievements,
        [Clubs] = MilestoneFeatureNames.Clubs,
        [Collections] = MilestoneFeatureNames.RewardsPass,
        [SeasonPass] = MilestoneFeatureNames.RewardsPass,
    };

    /// <summary>What each feature gives now.</summary>
    private readonly Dictionary<string, IReadOnlyList<string>> _earnable = [];

    private readonly CustomTileUserDataModel _default = new() { TilesetId = DefaultTilesetId };

    public IEnumerable<CustomTileUserDataModel> AllTilesetUserData => [DefaultUserData, .. Model.UserData.Values];

    /// <summary>The latest first.</summary>
    public IEnumerable<CustomTileUserDataModel> OwnedTilesets =>
        AllTilesetUserData.Where(static style => style.Completed).OrderByDescending(static style => style.CompletedAt);

    /// <summary>What comes in pieces. The style that is closest to its end comes first.</summary>
    public IEnumerable<CustomTileUserDataModel> InProgressTilesets =>
        AllTilesetUserData
            .Where(style =>
                !style.Completed
                && (style.CollectionProgress > 0 || GetStaticData(style.TilesetId)?.TileRollGroup is { Length: > 0 })
            )
            .OrderBy(static style => style.DoobersToGo);

    /// <summary>Of these, what a feature gives.</summary>
    public IEnumerable<CustomTileUserDataModel> InProgressBasicTileSets =>
        InProgressTilesets.Where(style => !string.IsNullOrEmpty(GetStaticData(style.TilesetId)?.FeatureSource));

    /// <summary>What the season's pass still gives.</summary>
    public IEnumerable<CustomTileUserDataModel> LimitedTimeEarnableTiles => EarnableOf(SeasonPass);

    public IEnumerable<CustomTileUserDataModel> PermanentEarnableTiles =>
        [.. EarnableOf(Achievements), .. EarnableOf(Clubs)];

    /// <summary>Nothing to choose from.</summary>
    public bool HasOnlyOneTileStyles => OwnedTilesets.Count() < 2;

    public bool OwnsDeluxeTileStyle =>
        OwnedTilesets.Any(static style => CustomTileExtensions.IsDeluxeTileset(style.TilesetId));

    /// <summary>What the player hasn't looked at since he has it or can earn it.</summary>
    public int UnseenTilesCount => Unseen.Count();

    /// <summary>The way to the styles on the board hasn't been explained yet, and now it leads somewhere.</summary>
    public bool ShouldShowCustomTileBadgeFtue =>
        IsDisplayEnabled
        && !Model.HasSeenCustomTileBadgeFtue
        && MinimumForIntroduction is { } needed
        && OwnedTilesets.Count() >= needed;

    public bool HasSeenCustomTilesBadgeFtue => Model.HasSeenCustomTileBadgeFtue;

    /// <summary>There is nothing to choose from yet.</summary>
    public bool ShouldShowNoTilesTooltip => MinimumForIntroduction is { } needed && OwnedTilesets.Count() < needed;

    private int? MinimumForIntroduction =>
        int.TryParse(_rows.GetSetting("MinimumTileStylesToTriggerFTUE")?.StringValue, out var number) ? number : null;

    /// <summary>Everybody has it from the beginning on.</summary>
    private CustomTileUserDataModel DefaultUserData
    {
        get
        {
            _default.CompletedAt = _users.CurrentUser?.CreatedAtTimestamp ?? 1;
            if (!_default.HasBeenSeen(CustomizationSection.Owned))
                _default.MarkAsSeen(CustomizationSection.Owned);
            return _default;
        }
    }

    private IEnumerable<(CustomTileUserDataModel Style, CustomizationSection Section)> Unseen =>
        Enumerable
            .Concat(
                OwnedTilesets.Select(static style => (style, CustomizationSection.Owned)),
                LimitedTimeEarnableTiles.Select(static style => (style, CustomizationSection.Earnable))
            )
            .Concat(PermanentEarnableTiles.Select(static style => (style, CustomizationSection.Locked)))
            .Where(static entry => !entry.style.HasBeenSeen(entry.Item2));

    public void SetSeasonPassTilesData(IEnumerable<string> tilesetIds) => SetEarnable(SeasonPass, tilesetIds);

    public void SetAchievementTilesData(IEnumerable<string> tilesetIds) => SetEarnable(Achievements, tilesetIds);

    public void SetGuildTilesData(IEnumerable<string> tilesetIds) => SetEarnable(Clubs, tilesetIds);

    /// <summary>Of the season's pass, once the player has that feature.</summary>
    public List<CustomTileModel> GetLimitedEarnableTiles() => ToShow(LimitedTimeEarnableTiles);

    /// <summary>Of features that the player has.</summary>
    public List<CustomTileModel> GetPermanentEarnableTiles() => ToShow(PermanentEarnableTiles);

    public bool IsTilesetOwned(string productIdentifier) =>
        productIdentifier == DefaultTilesetId
        || TryGetUserDataForTileset(productIdentifier, out var style) && style.Completed;

    public void MarkAsSeenTile(string tileId, CustomizationSection section)
    {
        var style = GetOrAddUserDataForTileSet(tileId);
        if (style.HasBeenSeen(section))
            return;
        style.MarkAsSeen(section);
        Save();
    }

    public void MarkAllAsSeenTile()
    {
        foreach (var (style, section) in Unseen.ToList())
            MarkAsSeenTile(style.TilesetId, section);
    }

    public void MarkCustomTileBadgeFtueSeen()
    {
        Model.HasSeenCustomTileBadgeFtue = true;
        Save();
    }

    private void SetEarnable(string source, IEnumerable<string> tilesetIds) => _earnable[source] = [.. tilesetIds];

    private IEnumerable<CustomTileUserDataModel> EarnableOf(string source) =>
        _earnable
            .GetValueOrDefault(source, [])
            .Select(GetOrAddUserDataForTileSet)
            .Where(static style => !style.Completed);

    private List<CustomTileModel> ToShow(IEnumerable<CustomTileUserDataModel> styles) =>
        [.. styles.Select(style => GetStaticDataOrDefault(style.TilesetId)).Where(IsOpen)];

    private bool IsOpen(CustomTileModel style) =>
        !Gates.TryGetValue(style.FeatureSource ?? "", out var feature)
        || _progression()?.IsFeatureUnlocked(feature) is true;
}
