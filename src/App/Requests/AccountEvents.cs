/*
 * Turns a refused request into an account event on the GameEventBus. The status alone isn't
 * enough: the answer must also contain one of two known messages, so an ordinary 401 or 403 passes
 * without an event. The first Announce chooses the event, the second logs the refusal and then
 * dispatches it.
 */
using Brisko.Core.QLogger;
using Brisko.EventBus.Interfaces;
using Brisko.Plenk.Services.Common;
using Lexaloo.Common.Events;

namespace Lexaloo.App;

/// <summary>Tells the app when the back end refuses a request because the player's account is locked or gone.</summary>
internal static class AccountEvents
{
    private const string AccountDisabledMessage = "Your account has been disabled.";
    private const string AccountNotAuthorizedMessage = "Not Authorized";

    private static readonly LoggerBase AccountLockLogs = LoggerFactory.Instance.ForName("AccountLockLogs");

    public static void Announce(ServiceClientResult<string> refusal, ServiceSession? session)
    {
        // Without a response the text is empty and the status null, so no case matches and nothing
        // is announced.
        var text = refusal.Response?.Text ?? "";
        var isDisabled = text.Contains(AccountDisabledMessage);
        var isLocked = isDisabled || text.Contains(AccountNotAuthorizedMessage);
        var player = session?.PlayerId ?? default;
        switch (refusal.Response?.Status)
        {
            case 401 when isLocked:
                Announce(refusal, "AccountDeleted(401)", new AccountDeletedEvent());
                break;
            case 403 when isLocked:
                Announce(refusal, "AccountBanned(403)", new AccountBannedEvent(player));
                break;
            case 410 when isLocked:
                Announce(refusal, "AccountBlocked(410)", new AccountBlockedEvent(player));
                break;
            // Stricter than the cases above: a 423 that says only "Not Authorized" announces
            // nothing.
            case 423 when isDisabled:
                Announce(refusal, "AccountSuspended(423)", new AccountSuspendedEvent(player));
                break;
        }
    }

    private static void Announce<T>(ServiceClientResult<string> refusal, string label, T happened)
        where T : class, IEvent
    {
        // The query is cut off the address so that its values stay out of the log.
        AccountLockLogs.Warn(
            "{0} error received from method={1}, url={2}",
            label,
            refusal.Request?.Method,
            refusal.Request?.Url.Split('?')[0]
        );
        GameEventBus.Instance.Dispatch(happened);
    }
}
