using Brisko.Core.Tasks;
using Brisko.Core.Util;
using Brisko.Plenk.Services.Guilds;
using Lexaloo.Common.Time;

namespace Lexaloo.Clubs;

// How members answer those who want to join.
public sealed partial class GuildsUIManager
{
    private const string ClubsRejectDialogProtoId = "ClubsRejectPlayerDialog";

    /// <summary>The back end tells of a change at once, but others may be about to answer as well.</summary>
    private static readonly TimeSpan RefreshDelay = TimeSpan.FromSeconds(4);

    /// <summary>What comes while the player reads isn't new to him.</summary>
    private static readonly TimeSpan ReadingTime = TimeSpan.FromSeconds(3);

    public int NumUnreadJoinRequests =>
        _guilds.CurrentGuildRequests.Count(request =>
            request.CreatedTimestamp * TimeUtils.SecondInMillis > Seen.LastSeenJoinRequestTimestampMillis.Value
        );

    /// <summary>Lets somebody in. Of what isn't about him the player is told here.</summary>
    /// <exception cref="GuildErrorException">There is no room, or he doesn't want to join any more.</exception>
    public async Task AcceptJoinRequestAsync(Pid player)
    {
        FollowHint(GuildHint.Requests);
        if (_guilds.IsGuildFull(_guilds.CurrentGuild))
            throw new GuildErrorException(GuildError.GuildIsFull, "Guild is full");
        try
        {
            _dialogs.SpawnVerdictDialog(await _guilds.AcceptOrRejectPlayerToCurrentGuildAsync(player, accept: true));
            GuildsTaxonomy.TrackAcceptJoinRequest(player);
        }
        catch (GuildErrorException e)
            when (e.GuildError is GuildError.PlayerWasNotRequested or GuildError.PlayerInAnotherGuild)
        {
            RefreshJoinRequests().DoNotAwait(Log<GuildsUIManager>.Instance);
            throw;
        }
        catch (GuildErrorException e) when (e.GuildError != GuildError.GuildIsFull)
        {
            TellRefusal(e);
        }
    }

    /// <summary>Says the first time what that means for the other one, and lets the player think again.</summary>
    public async Task RejectJoinRequestAsync(Pid player)
    {
        FollowHint(GuildHint.Requests);
        if (!Seen.HasSeenFirstRejectDialog.Value && !await IsRejectionMeant())
            return;
        try
        {
            _dialogs.SpawnVerdictDialog(await _guilds.AcceptOrRejectPlayerToCurrentGuildAsync(player, accept: false));
            GuildsTaxonomy.TrackRejectJoinRequest(player);
        }
        catch (GuildErrorException e) when (e.GuildError == GuildError.PlayerWasNotRequested)
        {
            // Somebody else has answered.
            await RefreshJoinRequests();
        }
        catch (GuildErrorException e)
        {
            TellRefusal(e);
        }
    }

    /// <summary>The player sees who wants to join.</summary>
    public void UpdateLastSeenJoinRequestTimestamp()
    {
        if (NumUnreadJoinRequests > 0)
            Seen.LastSeenJoinRequestTimestampMillis.Value =
                TimeUtils.ServerUnixMS() + (long)ReadingTime.TotalMilliseconds;
    }

    private async Task<bool> IsRejectionMeant()
    {
        var isMeant = false;
        var wait = _guilds.JoinRequestRejectedCooldown.TotalSeconds;
        var dialog = _dialogs.SpawnStandardDialog(
            _dialogs.GetStandardDialogDataForProtoId(ClubsRejectDialogProtoId) with
            {
                LocReplacements = new Dictionary<string, object?>
                {
                    ["joinRequestRejectedCooldown"] = LocTimeUtils.GetTimeIntervalTextAfterPreposition(
                        wait,
                        partLimit: 2
                    ),
                },
                PrimaryCta = () => isMeant = true,
            }
        );
        if (dialog is null)
            return true;
        Seen.HasSeenFirstRejectDialog.Value = true;
        await dialog.WhenClosed;
        return isMeant;
    }

    private async Task RefreshJoinRequests()
    {
        await TaskUtil.Delay(RefreshDelay, default);
        await FetchJoinRequests();
    }

    /// <summary>What was told while there was no connection shows, too.</summary>
    public async Task FetchJoinRequests()
    {
        if (!_guilds.IsInGuild)
            return;
        try
        {
            await _guilds.FetchCurrentGuildRequestsAsync();
        }
        catch (GuildErrorException e)
        {
            Log<GuildsUIManager>.Warn("Requests to join are seen later: {0}", e.Message);
        }
    }
}
