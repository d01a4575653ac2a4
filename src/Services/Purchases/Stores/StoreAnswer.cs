namespace Brisko.Payments.IAP.Impl;

/// <summary>What a store has told of a purchase.</summary>
/// <param name="Transaction">Null when there is nothing to tell anybody.</param>
/// <param name="Code">The store's own word for it, for events.</param>
/// <param name="ProductId">Null when the store doesn't say.</param>
/// <param name="RequestId">Null when the store doesn't repeat it.</param>
/// <param name="GoesOn">Whether more is to come for the same purchase.</param>
internal sealed record StoreAnswer(
    TransactionData? Transaction,
    string? Code = null,
    string? ProductId = null,
    string? RequestId = null,
    bool GoesOn = false
);
