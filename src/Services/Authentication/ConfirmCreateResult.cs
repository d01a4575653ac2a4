using Brisko.Plenk.Services.Identity;

namespace Brisko.Authentication;

/// <summary>Whether a player wants a new account, and e-mails with it.</summary>
public sealed record ConfirmCreateResult(bool Confirmed, OptInChoice OptInChoice);
