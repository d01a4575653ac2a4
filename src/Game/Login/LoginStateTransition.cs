namespace Lexaloo.Game;

/// <summary>Tells a login on the title screen, which begins in <see cref="LoginState.Started"/>, from a start as before.</summary>
public sealed record LoginStateTransition(LoginState OldState, LoginState NewState);
