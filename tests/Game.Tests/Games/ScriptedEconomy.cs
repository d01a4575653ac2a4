/*
 * Stands in for the player's inventory: a use is recorded in Used, and its result is built from
 * the status and text that the test put into Answer beforehand.
 */
using Brisko.Core.Net;
using Brisko.Plenk.Services.Common;
using Lexaloo.Common.Json;
using Lexaloo.Game;
using Lexaloo.Wire;

namespace Lexaloo.Tests.Game;

/// <summary>An inventory that never runs out.</summary>
internal sealed class ScriptedEconomy : IEconomyManager
{
    /// <summary>
    /// Left unset, the status is 0, which means no response at all: the use fails with an
    /// InternalError and a null response. Only 200 succeeds, with the text parsed as the value;
    /// other statuses fail but carry the response.
    /// </summary>
    public (int Status, string Text) Answer { get; set; }

    public List<UseInventoryItemParams> Used { get; } = [];

    public Task<ServiceClientResult<UseInventoryItemResponse>> UseInventoryItem(
        bool locallyDecrement,
        UseInventoryItemParams use
    )
    {
        Used.Add(use);
        var response = Answer.Status == 0 ? null : new BasicWebResponse(Answer.Status, Answer.Text);
        return Task.FromResult(
            Answer.Status == 200
                ? new ServiceClientResult<UseInventoryItemResponse>(
                    LexaJsonSerializer.ReadResponse<UseInventoryItemResponse>(Answer.Text)!,
                    null,
                    response
                )
                : new ServiceClientResult<UseInventoryItemResponse>(TransportError.InternalError, null, response)
        );
    }

    public bool LocallyDecrementInventoryItem(string productIdentifier, bool dispatchInventoryUpdatedEvent) => true;

    public void AddGranted(string productIdentifier, uint count) { }
}
