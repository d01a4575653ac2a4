namespace Lexaloo.People;

/// <summary>
/// A dialog about another player. Who opens it may be about to block him, and needs the whole of it: other banners than the
/// answer to what is done there wait for its end.
/// </summary>
internal interface IAboutPlayer;
