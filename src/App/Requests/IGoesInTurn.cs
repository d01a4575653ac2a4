namespace Lexaloo.App;

/// <summary>A deed of which several are done at once: all are kept at once, and go out one after the other.</summary>
public interface IGoesInTurn;
