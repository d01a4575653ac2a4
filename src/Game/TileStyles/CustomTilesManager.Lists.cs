using Lexaloo.Common.Customisation;

namespace Lexaloo.Game;

// What the player has, has begun and can still get, and which of it is new to him.
public sealed partial class CustomTilesManager
{
    private const string Achievements = "achievements";
    private const string Clubs = "clubs";
    private const string SeasonPass = "season_pass";

    private static readonly Dictionary<string, MilestoneFeatureNames> Gates = new()
    {
        [Achievements] = MilestoneFeatureNames.Achievements,
        [Clubs] = MilestoneFeatureNames.Clubs,
        [SeasonPass] = MilestoneFeatureNames.RewardsPass,
    };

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

    /// <summary>What the season's pass gives, once the player has that feature.</summary>
    public IEnumerable<CustomTileModel> LimitedEarnableTiles =>
        (_season()?.TileRewards ?? []).Select(GetStaticDataOrDefault).Where(IsToEarn);

    /// <summary>What other features give at any time.</summary>
    public IEnumerable<CustomTileModel> PermanentEarnableTiles =>
        Model.StaticData.Values.Where(style => style.FeatureSource is Achievements or Clubs && IsToEarn(style));

    /// <summary>No style out of boxes lacks any.</summary>
    public bool HasAllPieces =>
        HasUserData
        && HasStyles
        && Model.StaticData.Values.All(style =>
            string.IsNullOrEmpty(style.TileRollGroup) || IsTilesetOwned(style.TilesetId)
        );

    /// <summary>Nothing to choose from.</summary>
    public bool HasOnlyOneTileStyles => OwnedTilesets.Count() < 2;

    public bool OwnsDeluxeTileStyle =>
        OwnedTilesets.Any(static style => CustomTileExtensions.IsDeluxeTileset(style.TilesetId));

    /// <summary>Those that the player has got and not looked at yet.</summary>
    public int UnseenTilesCount =>
        Unseen.Count(static entry => entry.Section == CustomizationSection.Owned && entry.Id != DefaultTilesetId);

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

    private IEnumerable<(string Id, CustomizationSection Section)> Unseen =>
        from entry in (IEnumerable<(string Id, CustomizationSection Section)>)
            [
                .. OwnedTilesets.Select(static style => (style.TilesetId, CustomizationSection.Owned)),
                .. LimitedEarnableTiles.Select(static style => (style.TilesetId, CustomizationSection.Earnable)),
                .. PermanentEarnableTiles.Select(static style => (style.TilesetId, CustomizationSection.Locked)),
            ]
        where !GetOrAddUserDataForTileSet(entry.Id).HasBeenSeen(entry.Section)
        select entry;

    /// <summary>That which the player wears comes first, then the latest.</summary>
    /// <param name="gameId">None for what he wears in all games.</param>
    public IReadOnlyList<CustomTileModel> GetOwnedStyles(long? gameId) =>
        [
            .. OwnedTilesets
                .OrderByDescending(style => IsTileEquipped(style.TilesetId, gameId))
                .Select(style => GetStaticData(style.TilesetId))
                .OfType<CustomTileModel>(),
        ];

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
        foreach (var (id, section) in Unseen.ToList())
            MarkAsSeenTile(id, section);
    }

    public void MarkCustomTileBadgeFtueSeen()
    {
        Model.HasSeenCustomTileBadgeFtue = true;
        Save();
    }

    private bool IsToEarn(CustomTileModel style) =>
        !IsTilesetOwned(style.TilesetId)
        && Gates.TryGetValue(style.FeatureSource ?? "", out var feature)
        && _progression()?.IsFeatureUnlocked(feature) is true;
}
