using Brisko.Core.QLogger;
using Brisko.EventBus.Interfaces;
using Lexaloo.App;
using Lexaloo.Common.Tasks;

namespace Lexaloo.Game;

/// <summary>Asks anew for what the player has changed on another device.</summary>
/// <param name="What">As <see cref="ChangedElsewhereEvent"/> names it.</param>
public sealed record FetchedAfterOtherDevice(string What, RepeatedRequest Request)
    : IEventSubscriber<ChangedElsewhereEvent>
{
    public void OnEvent(ChangedElsewhereEvent eventData)
    {
        if (eventData.IsAbout(What))
            Request.Begin().DoNotAwait(Log<FetchedAfterOtherDevice>.Instance);
    }
}
