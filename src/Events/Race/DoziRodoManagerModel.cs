namespace Lexaloo.Events;

public sealed class DoziRodoManagerModel
{
    /// <summary>The last race whose result the player has been shown.</summary>
    public long ToldRace { get; set; }

    /// <summary>The last race that the player is done with. One that he has won ends with its box.</summary>
    public long SeenRace { get; set; }

    /// <summary>Of the player in the race that runs, or ran when its event ended; 0 once he knows how it has.</summary>
    public int Place { get; set; }

    /// <summary>The last event that was announced to the player.</summary>
    public int IntroducedEvent { get; set; }

    /// <summary>The last event whose races the player has all won, and knows it.</summary>
    public int CompletedEvent { get; set; }
}
