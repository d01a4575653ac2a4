using Brisko.Core.Tasks;
using Brisko.Plenk.Services.Common;
using Brisko.Plenk.Services.Guilds;
using Lexaloo.Common.Enumerations;

namespace Lexaloo.Clubs;

// Founding, joining and leaving.
public sealed partial class GuildsManager
{
    /// <summary>The player is joining or leaving. What the back end tells of it meanwhile is no news.</summary>
    private readonly Observable<bool> _isMoving = new(false);

    /// <summary>Others may have let him in by then, or removed him again.</summary>
    private GuildNotification? _toldMeanwhile;

    /// <exception cref="GuildErrorException">The name is taken, a text isn't allowed, or nothing came.</exception>
    public async Task CreateGuildAsync(
        string name,
        string description,
        GuildInviteStatus inviteStatus,
        string guildIcon,
        string countryCode
    )
    {
        GuildModel? founded = null;
        await Move(
            async () =>
            {
                var answer = GuildsUtils.ValueOrThrow(
                    await _service.CreateGuild(
                        CurrentValidPid,
                        name,
                        description,
                        inviteStatus,
                        guildIcon,
                        countryCode
                    ),
                    nameof(CreateGuildAsync)
                );
                founded = Take(answer.Data!);
                Enter(answer.Club!);
            },
            hasMoved: () => CurrentGuild?.Name == name
        );
        // The new club may show later, as soon as it has come.
        var guild = founded ?? CurrentGuild!;
        GuildsTaxonomy.TrackGuildCreate(guild.GuildId, countryCode, guildIcon, inviteStatus, isEdit: false);
        GameEventBus.Instance.Dispatch(new GuildCreatedEvent(guild));
        await PurchaseGuildCreatePackageIfNeededAsync();
    }

    /// <summary>A club keeps its name.</summary>
    /// <exception cref="GuildErrorException">A text isn't allowed, or the player doesn't lead the club.</exception>
    public async Task<Verdict> EditGuildAsync(
        string description,
        GuildInviteStatus inviteStatus,
        string guildIcon,
        string countryCode
    )
    {
        var id = CurrentValidGuildId;
        var verdict = await Change(guild =>
            _service.EditGuild(guild, description, inviteStatus, guildIcon, countryCode)
        );
        GuildsTaxonomy.TrackGuildCreate(id, countryCode, guildIcon, inviteStatus, isEdit: true);
        return verdict;
    }

    public Task LeaveCurrentGuildAsync()
    {
        var id = CurrentValidGuildId;
        return Move(
            async () =>
            {
                GuildsUtils.ValueOrThrow(
                    await _service.RemovePlayerFromGuild(CurrentValidPid, id, IsCurrentGuildLeader)
                );
                if (Model.CurrentGuildId == id)
                    SetCurrentGuildId(null);
            },
            hasMoved: () => Model.CurrentGuildId != id
        );
    }

    /// <summary>Joins an open club, or one that has invited the player. Any other is asked.</summary>
    public async Task RequestToJoinGuildAsync(GuildModel guild, JoinSource joinSource)
    {
        if (IsInGuild)
            throw new InvalidOperationException("Already in a guild");
        if (IsInCooldown(guild))
            throw new InvalidOperationException($"Cannot join a guild in cooldown {guild.GuildId}");
        try
        {
            await Move(
                async () =>
                {
                    var answer = GuildsUtils.ValueOrThrow(
                        await _service.RequestToJoinGuild(CurrentValidPid, guild.GuildId)
                    );
                    TakeJoinAnswer(guild, answer, joinSource);
                },
                // Whoever has come into another one meanwhile is shown that.
                hasMoved: () => IsInGuild || IsRequestingToJoinGuild(guild)
            );
        }
        catch (GuildErrorException e) when (e.GuildError == GuildError.PlayerAlreadyRequested)
        {
            RemoveInvitation(guild.GuildId);
            await FetchCurrentUserRequestsAsync();
        }
    }

    /// <summary>
    /// What got no answer may have happened. Then, or after a change on another device, the back end says where the player
    /// is, and that counts.
    /// </summary>
    /// <param name="hasMoved">Whether he is where he wanted to be.</param>
    private async Task Move(Func<Task> move, Func<bool> hasMoved)
    {
        using var moving = _isMoving.Begin();
        _toldMeanwhile = null;
        try
        {
            await move();
        }
        catch (GuildErrorException e)
            when (e.GuildError
                    is GuildError.Internal
                        or GuildError.GuildMemberNotFound
                        or GuildError.PlayerInAnotherGuild
                        or GuildError.PlayerAlreadyInGuild
            )
        {
            var answer = _fetching.BeginAndAwait();
            await _patience.Await(answer);
            IsMembershipKnown.Value &= answer.IsCompleted;
            if (!hasMoved())
                throw;
        }
        finally
        {
            if (
                _toldMeanwhile is { Type: GuildNotificationType.PlayerJoined, GuildId: var club }
                && Model.CurrentGuildId != club
            )
                await _fetching.Begin();
        }
    }

    private void TakeJoinAnswer(GuildModel guild, GuildsBaseDataResponse answer, JoinSource joinSource)
    {
        var code = answer.Code.StringEnumOrDefault<GuildJoinCode>();
        if (code == GuildJoinCode.ClosedGuildAsked)
        {
            AddUserRequestRecord(guild.GuildId, GuildUserRequest.Action.Request);
            // Whom a club still invites needn't ask.
            RemoveInvitation(guild.GuildId);
        }
        if (code is not (GuildJoinCode.OpenGuildJoined or GuildJoinCode.InvitationAccepted))
            return;
        AddUserRequestRecord(guild.GuildId, GuildUserRequest.Action.Join);
        if (code == GuildJoinCode.InvitationAccepted)
            GuildsTaxonomy.TrackJoinFromInvite(guild.GuildId);
        GuildsTaxonomy.TrackOpenGuildJoin(guild.GuildId, FriendsIn(guild).Count, joinSource);
        if (
            _toldMeanwhile is not { Type: GuildNotificationType.PlayerEjected, GuildId: var club }
            || club != guild.GuildId
        )
            Enter(answer.Club!);
    }

    /// <summary>The player is there at once. Talk and names come behind him.</summary>
    private void Enter(GuildFullData club)
    {
        SetCurrentGuildId(Take(club).GuildId);
        _fetching.Begin().DoNotAwait(Log<GuildsManager>.Instance);
    }

    /// <summary>The club is there already, and stays whatever happens to the price.</summary>
    private async Task PurchaseGuildCreatePackageIfNeededAsync()
    {
        if (CreateGuildCoinDeductionPackage is not { CoinCost: > 0 } package)
            return;
        var purchase = await _economy.PurchasePackage(
            package,
            new Price(package.CoinCost, GuildCreatePackageId) { ShowMore = static () => { } }
        );
        if (!purchase.IsSuccessful)
            Log<GuildsManager>.Error("Error when purchasing package with identifier: {0}", GuildCreatePackageId);
    }

    public bool HasEverJoinedGuild => _remote.Model.HasEverJoinedGuild.Value;

    private async Task TakeNoteOfMembership()
    {
        await _remote.WhenFirstFetchComplete;
        if (!IsInGuild)
            return;
        _remote.Model.HasEverJoinedGuild.Value = true;
        // The club has taken the player back.
        _remote.Model.RejectedCooldownEndTimestampsMillis.Remove(CurrentValidGuildId.Value);
        _remote.Model.EjectedCooldownEndTimestampsMillis.Remove(CurrentValidGuildId.Value);
    }
}
