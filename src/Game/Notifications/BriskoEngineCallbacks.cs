/*
 * Receives pushes from the back end and passes each on by one of two ways. OnEvent reads and
 * tracks the payload, then shows a desktop notice if those are in use and there is a title;
 * otherwise TellInGame turns it into an event on the game's bus. A tap on a notice comes back
 * through LaunchFromPushNotification, which follows the push's link.
 */
using System.Globalization;
using Brisko.Core.QLogger;
using Brisko.EventBus.Interfaces;
using Lexaloo.App;
using Lexaloo.Common.Events;
using Lexaloo.Common.Tasks;
using static Lexaloo.Game.PushNotifConsts.QTrackKey;

namespace Lexaloo.Game;

/// <summary>
/// Tells the player what the back end has for him: by a notice of the desktop while he looks elsewhere, if he wants such
/// notices, else inside of the game.
/// </summary>
public sealed class BriskoEngineCallbacks : InjectableBase, IEventSubscriber<PushReceivedHubletEvent>
{
    private readonly INotificationPlatform _platform;
    private readonly BriskoPushNotification _permission;
    private readonly DeepLinkManager _links;

    public BriskoEngineCallbacks(
        INotificationPlatform platform,
        BriskoPushNotification permission,
        DeepLinkManager links,
        GamesManager games
    )
    {
        (_platform, _permission, _links) = (platform, permission, links);
        Init(links, games);
    }

    public void OnEvent(PushReceivedHubletEvent eventData)
    {
        var push = PushNotificationPayload.Read(eventData.Payload);
        PushNotificationTaxonomy.TrackPushNotificationReceived(push, _platform.IsInFront);
        // A push without a title goes to TellInGame even while the player looks elsewhere. The key
        // falls back from the game to the kind of push and then to the title, so pushes about no
        // game replace earlier ones of their kind.
        if (_permission.AreInUse && push is { Title: { Length: > 0 } title })
            // Of one game only the last word counts.
            _platform.Show(push.GameId ?? push.QTrackKey ?? title, title, push.Alert ?? "", () =>
                LaunchFromPushNotification(push)
            );
        else
            TellInGame(push);
    }

    protected override void InitializeInternal() => Events.Add<PushReceivedHubletEvent>(this);

    protected override void DeInitializeInternal()
    {
        // Notices that are still there tell of another player's games.
        _platform.WithdrawAll();
    }

    private static void TellInGame(PushNotificationPayload push)
    {
        // The events below need a game, so a push without one ends here unannounced.
        if (push.GameId is not { } text)
            return;
        // "42" becomes 42, while "g42" is logged and dropped.
        if (!long.TryParse(text, CultureInfo.InvariantCulture, out var game))
        {
            Log<BriskoEngineCallbacks>.Error("The push {0} is about no game: {1}", push.QTrackKey, text);
            return;
        }
        // A missing key ends up in the default case, which only logs.
        switch (push.QTrackKey)
        {
            case YourTurn:
                GameEventBus.Instance.Dispatch(new YourMoveEvent(game));
                break;
            case Nudge:
                GameEventBus.Instance.Dispatch(new NudgeReceivedEvent(game));
                break;
            case EOG:
                GameEventBus.Instance.Dispatch(new EOGEvent(game));
                break;
            default:
                Log<BriskoEngineCallbacks>.Info("Unhandled push notification qTrackKey: {0}", push.QTrackKey);
                break;
        }
    }

    private void LaunchFromPushNotification(PushNotificationPayload push)
    {
        // The click is tracked even if the push has no link to follow.
        PushNotificationTaxonomy.TrackPushNotificationClick(push);
        if (!string.IsNullOrEmpty(push.DeepLink))
            _links.HandleLink(push.DeepLink).DoNotAwait(Log<BriskoEngineCallbacks>.Instance);
    }
}
