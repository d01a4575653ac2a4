using Brisko.EventBus.Interfaces;
using Brisko.Plenk.Services.Common;

namespace Lexaloo.Game;

/// <summary>The back end has judged what the player was told is on its way. Whoever shows what it changes looks anew.</summary>
public sealed record JudgedLateEvent(Errand Errand, Verdict Verdict) : IEvent
{
    /// <summary>What has come of it is there for the player to see.</summary>
    public Task WhenKnown { get; init; } = Task.CompletedTask;
}
