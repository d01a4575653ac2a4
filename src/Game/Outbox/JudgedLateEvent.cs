using Brisko.EventBus.Interfaces;
using Brisko.Plenk.Services.Common;
using Lexaloo.Common.Json;

namespace Lexaloo.Game;

/// <summary>The back end has judged what the player was told is on its way. Whoever shows what it changes looks anew.</summary>
/// <param name="Answer">None when it was given up.</param>
public sealed record JudgedLateEvent(Errand Errand, Verdict Verdict, string? Answer = null) : IEvent
{
    /// <returns>None unless the back end has done it.</returns>
    public T? ReadAnswer<T>()
        where T : class =>
        Verdict == Verdict.Taken && !string.IsNullOrEmpty(Answer) ? LexaJsonSerializer.ReadResponse<T>(Answer) : null;
}
