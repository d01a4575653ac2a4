namespace Lexaloo.Bench;

/// <summary>How somebody plays whose weeks are simulated.</summary>
/// <param name="Moves">Of each day on which he comes, with those of solo games.</param>
/// <param name="BestWordOf">The best one of so many in a hundred possible words is played.</param>
/// <param name="DaysBetween">On each of so many days he joins in what there is once a day.</param>
/// <param name="SoloGames">On these days.</param>
internal sealed record WeekPlayer(string Name, int Moves, int BestWordOf, int DaysBetween, int SoloGames);
