/*
 * Works out which frames the player owns, can earn or can claim, and changes the one he wears. The
 * lists are built anew on each access from the economy's products, the season pass and the
 * unlocked features, so nothing here needs refreshing. EquipProfileFrameAsync writes the choice
 * through ProfileManager, and ProfileFrameId reads it back from there, even while the save is
 * under way. Views learn of changes through events on GameEventBus and then ask again.
 */
using Brisko.Core.Util;
using Lexaloo.Board;
using Lexaloo.Common.Customisation;
using Lexaloo.Common.Time;
using Lexaloo.Store;

namespace Lexaloo.People;

/// <summary>Knows the frames for players' pictures: which the player has or can get, and which one he wears.</summary>
public sealed class ProfileFramesManager : InjectableBase
{
    public const string NoFrame = "profile_frame_none";

    /// <summary>
    /// UpdateProfile writes under this key and LastWritten reads under it, so both must use the
    /// same one.
    /// </summary>
    private const string Field = "profile_frame_id";
    private const int NumLevelsPerGenre = 5;

    private readonly EconomyManager _economy;
    private readonly UserManager _users;
    private readonly ProfileManager _profiles;
    private readonly FeatureProgressionManager _progression;
    private readonly DialogManager _dialogs;
    private readonly IProtoDatabase _rows;
    /// <summary>
    /// Asked at each use, as there may be no pass; then no frame counts as earnable in the season
    /// or claimable from it.
    /// </summary>
    private readonly Func<IRewardsPassManager?> _pass;

    public ProfileFramesManager(
        EconomyManager economy,
        UserManager users,
        ProfileManager profiles,
        FeatureProgressionManager progression,
        DialogManager dialogs,
        IProtoDatabase rows,
        Func<IRewardsPassManager?> pass
    )
    {
        (_economy, _users, _profiles, _progression) = (economy, users, profiles, progression);
        (_dialogs, _rows, _pass) = (dialogs, rows, pass);
        Init(economy, users, profiles, progression, dialogs);
    }

    /// <summary>The one that the player wears, though the back end may not have agreed yet.</summary>
    public string ProfileFrameId => _profiles.LastWritten(Field, IdOf(_users.CurrentUser)) ?? NoFrame;

    /// <summary>That which he wears comes first, then the newest.</summary>
    public IReadOnlyList<FrameInfo> OwnedProfileFrames =>
        [
            .. All.Where(frame => _economy.HasProduct(frame.ProductIdentifier))
                .Append(null)
                .Select(static frame => new FrameInfo(frame, CustomizationSection.Owned))
                .OrderByDescending(frame => frame.FrameId == ProfileFrameId)
                .ThenByDescending(frame => GetUnlockTime(frame.FrameId)),
        ];

    /// <summary>What the player can earn, first in this season, then at any time.</summary>
    public IReadOnlyList<FrameInfo> LockedProfileFrames =>
        [
            .. from frame in All
            where !_economy.HasProduct(frame.ProductIdentifier)
            let section = GetLockedSection(frame)
            where section is not null
            orderby section
            select new FrameInfo(frame, section.Value),
        ];

    /// <summary>Those that the player has got.</summary>
    public int UnseenOwnedProfileFrames => OwnedProfileFrames.Count(static frame => !frame.HasBeenSeen);

    /// <summary>
    /// Unlike the count above, this one includes frames that the player has yet to earn.
    /// </summary>
    public int UnseenProfileFrames =>
        OwnedProfileFrames.Concat(LockedProfileFrames).Count(static frame => !frame.HasBeenSeen);

    private ProtoAchievementsDefinitions? Levels =>
        _rows.GetDataByTypeAndId<ProtoAchievementsDefinitions>("AchievementsUIDefinitions");

    /// <summary>
    /// A product without a client definition has no picture to show and is left out.
    /// </summary>
    private IEnumerable<CoinProductModel> All =>
        _economy.CoinProductMap.Values.Where(static product =>
            product is { ProductType.Value: CoinProductType.ProfileFrame, ClientDefinition: not null }
        );

    /// <returns>None for who wears no frame, or one that this version doesn't have.</returns>
    public AssetRef<object>? GetFrameImage(UserModel? user) =>
        GetFrameImage(user is { IsCurrentUser: true } ? ProfileFrameId : IdOf(user));

    /// <summary>
    /// The empty frame has no picture, and neither does an id without a row in the database.
    /// </summary>
    public AssetRef<object>? GetFrameImage(string? frameId) =>
        string.IsNullOrEmpty(frameId) || frameId == NoFrame
            ? null
            : _rows.GetDataByTypeAndId<ProtoCoinProductDefinition>(frameId)?.IconRef;

    /// <summary>
    /// Five levels share a picture: level 5 gives (5 - 1) / 5 = 0, the first, and level 6 gives 1,
    /// the second. No level, or one below 1, gives null.
    /// </summary>
    public AssetRef<object>? GetLevelFrame(int? level) =>
        level > 0
            ? AssetRef.Of(Levels?.GenreFrameImageNames.ElementAtOrDefault((level.Value - 1) / NumLevelsPerGenre))
            : null;

    /// <summary>
    /// Each level has its own emblem, level 1 at index 0. No level gives index -1, for which
    /// ElementAtOrDefault finds nothing.
    /// </summary>
    public AssetRef<object>? GetLevelEmblem(int? level) =>
        AssetRef.Of(Levels?.LevelEmblemNames.ElementAtOrDefault((level ?? 0) - 1));

    /// <summary>
    /// The order matters: a worn frame is owned as well, and must be found as worn first. The pass
    /// and the map are asked just for frames that aren't owned, and the pass before the map, whose
    /// search goes through all unclaimed rewards.
    /// </summary>
    public ProfileFrameState GetState(FrameInfo frame) =>
        frame.FrameId == ProfileFrameId ? ProfileFrameState.Equipped
        : frame.IsOwned ? ProfileFrameState.CanEquip
        : _pass()?.DetermineProductIsClaimable(frame.FrameId) is true || WaitsOnMap(frame) ? ProfileFrameState.Claim
        : ProfileFrameState.NotOwned;

    /// <summary>A level of the achievements has brought it.</summary>
    private bool WaitsOnMap(FrameInfo frame) =>
        _economy
            .UnclaimedAchievementRewardsItems()
            .Any(item =>
                _economy
                    .GetPackageModel(item.Data.PackageIdentifier)
                    ?.PackageProducts.Any(line => line.ProductIdentifier == frame.FrameId)
                    is true
            );

    /// <returns>In seconds of Unix time; 0 for what the player doesn't have.</returns>
    public long GetUnlockTime(string frameId) =>
        TimeUtils.TryParseTimestamp(_economy.GetInventoryModel(frameId)?.CreatedAt, out var time) ? time : 0;

    /// <summary>Puts it on at once. It comes off again if the back end refuses.</summary>
    /// <param name="context">Where the player does it, for statistics.</param>
    public async Task EquipProfileFrameAsync(string frameId, string context = "inventory_icon_dialog")
    {
        // ProfileFrameId already gives the new frame while it is being saved, so a second tap on
        // it doesn't save twice.
        if (frameId == ProfileFrameId || _users.CurrentUser is not { Profile: { } profile })
            return;
        // Set by the callback if the back end refuses, and read after the await. A null answer
        // alone doesn't mean a refusal.
        var isRefused = false;
        var saving = _profiles.UpdateProfile(profile, new Dictionary<string, object?> { [Field] = frameId }, _ =>
            isRefused = true
        );
        // Whoever wears a frame has seen it. An id that isn't among the owned frames marks
        // nothing.
        MarkAsSeen(OwnedProfileFrames.Where(frame => frame.FrameId == frameId));
        // Comes after UpdateProfile has begun, because listeners read ProfileFrameId, and before
        // the await, so that the player needn't wait for the answer.
        ShowOnPlayer();
        var answer = await saving;
        if (!isRefused)
        {
            // Without an answer the back end may have it all the same.
            if (answer is null)
                await _users.FetchSelf();
            InventoryTaxonomy.TrackEquipProfileFrame(
                frameId,
                frameId != NoFrame,
                context,
                _economy.GetCoinProductModel(frameId)?.FeatureSource ?? ""
            );
            return;
        }
        InventoryTaxonomy.TrackEquipProfileFrameFailed(frameId, frameId != NoFrame);
        // Listeners still show the refused frame; this makes them read ProfileFrameId again.
        ShowOnPlayer();
        _dialogs.SpawnStandardDialog("ErrorDialogSaveProfile");
    }

    public void MarkAsSeen(IEnumerable<FrameInfo> frames)
    {
        // The empty frame always counts as seen, so it drops out here and Product is never null in
        // the grouping below.
        FrameInfo[] seen = [.. frames.Where(static frame => !frame.HasBeenSeen)];
        // With nothing new no event goes out, so listeners aren't woken for nothing.
        if (seen.Length == 0)
            return;
        // The economy marks products for one section at a time: two owned frames and one earnable
        // frame make two calls.
        foreach (var section in seen.GroupBy(static frame => frame.Section, static frame => frame.Product!))
            _economy.MarkAsSeen(section, section.Key);
        GameEventBus.Instance.Dispatch(MyProfileInventoryEvents.Instance);
    }

    /// <summary>
    /// A frame bought in the store is put on at once. The handler can't wait for the save, so the
    /// task runs on with a log given to it.
    /// </summary>
    protected override void InitializeInternal() =>
        Events.Add<ProfileFrameBoughtEvent>(bought =>
            EquipProfileFrameAsync(bought.FrameId, "store").DoNotAwait(Log<ProfileFramesManager>.Instance)
        );

    /// <summary>
    /// An empty id counts as no frame, so callers can compare the result with NoFrame and needn't
    /// check for null.
    /// </summary>
    private static string IdOf(UserModel? user) => user?.Profile?.ProfileFrameId is { Length: > 0 } id ? id : NoFrame;

    /// <summary>
    /// Null keeps a frame out of LockedProfileFrames: one from a pass that doesn't list it, from a
    /// feature that the player hasn't unlocked, or from any other source.
    /// </summary>
    private CustomizationSection? GetLockedSection(CoinProductModel frame) =>
        frame.FeatureSource switch
        {
            "season_pass" when _pass()?.FrameRewards.Contains(frame.ProductIdentifier) is true =>
                CustomizationSection.Earnable,
            "achievements" when _progression.IsFeatureUnlocked(MilestoneFeatureNames.Achievements) =>
                CustomizationSection.Locked,
            "clubs" when _progression.IsFeatureUnlocked(MilestoneFeatureNames.Clubs) => CustomizationSection.Locked,
            _ => null,
        };

    /// <summary>
    /// Called both when a frame goes on and when it is refused. The first two events concern the
    /// player's own frames and inventory; the last names him by account id, for listeners that
    /// follow users, and is left out when there is no current user.
    /// </summary>
    private void ShowOnPlayer()
    {
        GameEventBus.Instance.Dispatch(ProfileFramesEquipClickedEvent.Instance);
        GameEventBus.Instance.Dispatch(MyProfileInventoryEvents.Instance);
        if (_users.CurrentUser is { } self)
            GameEventBus.Instance.Dispatch(new UsersUpdatedEvent(new HashSet<Pid> { self.BriskoAccountId }));
    }
}
