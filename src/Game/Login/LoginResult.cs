// An error is a login that belongs to another player, or what went wrong.
global using LoginResult = Brisko.Core.Util.Result<Brisko.Core.Util.Either<
    Brisko.Authentication.AttachConflict,
    Brisko.Authentication.LoginErrorInfo
>>;
