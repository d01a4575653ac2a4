using Brisko.Plenk.Services.Identity;

namespace Brisko.Authentication;

public sealed record LoginChannelErrorInfo(
    LoginChannelFailure LoginChannelFailure,
    LoginCredentials? LoginCredentials = null
);
