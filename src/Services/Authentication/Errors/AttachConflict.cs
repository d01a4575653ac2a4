using Brisko.Core.Util;
using Brisko.Plenk.Services.Identity;

namespace Brisko.Authentication;

/// <summary>A login that belongs to another player already.</summary>
public sealed record AttachConflict(LoginCredentials LoginCredentials, Pid? PlayerId = null);
