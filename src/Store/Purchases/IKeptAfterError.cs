namespace Lexaloo.Store;

/// <summary>A screen on which the player goes on when a purchase didn't work.</summary>
public interface IKeptAfterError;
