using Lexaloo.Common.Time;

namespace Lexaloo.People;

/// <summary>Knows the badges that players have won, and those that the player can still win.</summary>
public sealed class BadgeCaseScreenUIManager : InjectableBaseWithModel<BadgeCaseScreenUIDataModel>
{
    private readonly UserManager _users;
    private readonly BadgeManager _badges;
    private readonly ChallengesManager _challenges;
    private readonly IProtoDatabase _rows;

    public BadgeCaseScreenUIManager(
        UserManager users,
        BadgeManager badges,
        ChallengesManager challenges,
        IProtoDatabase rows
    )
    {
        (_users, _badges, _challenges, _rows) = (users, badges, challenges, rows);
        Init(users, badges, challenges);
    }

    /// <summary>Those that the player has won since he last looked at them.</summary>
    public int UnSeenBadgesCount =>
        GetBadges(_users.CurrentUser).Count(badge => badge.AwardedAt > Model.LastShownTimeOfBadgeCaseScreen);

    /// <summary>What runs now and brings a badge that the player hasn't yet. The one that is nearest.</summary>
    public ChallengeModel? NextChallenge =>
        _challenges
            .AllActiveCurrentChallenges.Where(challenge =>
                challenge is { Badge: { } badge, Progress.Count: > 0 }
                && GetBadges(_users.CurrentUser).All(owned => owned.BadgeId != badge.BadgeId)
            )
            .MaxBy(GetPart);

    /// <summary>The latest first.</summary>
    public IReadOnlyList<BadgeCell> GetBadges(UserModel? user) =>
        [
            .. from owned in user?.Profile?.GetAllBadges() ?? []
            let row = _rows.GetDataByTypeAndId<ProtoCoinProductDefinition>($"{BadgeCell.Prefix}{owned.Badge?.BadgeID}")
            where row is not null && TimeUtils.TryParseTimestamp(owned.AwardedAt, out _)
            let time = TimeUtils.TryParseTimestamp(owned.AwardedAt, out var parsed) ? parsed : 0
            orderby time descending
            select new BadgeCell(row, owned.Badge!.Type.Value, time),
        ];

    /// <summary>Those that the player hasn't won.</summary>
    public IReadOnlyList<BadgeCell> GetBadgesToEarn()
    {
        var owned = GetBadges(_users.CurrentUser).Select(static badge => badge.Row.Id).ToHashSet();
        return
        [
            .. _rows
                .GetDataByType<ProtoCoinProductDefinition>()
                .Values.Where(row =>
                    row.Id!.StartsWith(BadgeCell.Prefix, StringComparison.Ordinal) && !owned.Contains(row.Id)
                )
                .Select(static row => new BadgeCell(row, BadgeType.Invalid, 0))
                .OrderBy(static badge => badge.BadgeId),
        ];
    }

    public Task FetchBadgesForUser(UserModel user) => _badges.FetchBadgesForUser(user);

    /// <summary>The player has looked at his own.</summary>
    public void MarkBadgeScreenDialogShown()
    {
        Model.LastShownTimeOfBadgeCaseScreen = TimeUtils.ServerUnix();
        Save();
        GameEventBus.Instance.Dispatch(MyProfileInventoryEvents.Instance);
    }

    private static float GetPart(ChallengeModel challenge) =>
        (float)challenge.Progress!.Count(static goal => goal.IsGoalComplete()) / challenge.Progress!.Count;
}
