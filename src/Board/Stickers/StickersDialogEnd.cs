namespace Lexaloo.Board;

/// <summary>The sticker has gone to its word.</summary>
public sealed class StickersDialogEnd : SingletonEvent<StickersDialogEnd>;
