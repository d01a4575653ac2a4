namespace Lexaloo.Solo;

// What is explained once, on the board and with the result.
public sealed partial class SoloChallengeUIManager
{
    /// <summary>Explains wins in a row to who has just got his first better tiles.</summary>
    public async Task ShowStreaksDialogFtue()
    {
        if (Model.HasSeenStreaksFtue)
            return;
        Model.HasSeenStreaksFtue = true;
        Save();
        await Show<SoloChallengeEogStreaksFtueDialogViewModel>();
    }

    /// <returns>Whether it is the first game, in which the stars have to be explained.</returns>
    public bool TakeFirstSightOfStars()
    {
        if (Model.HasSeenMasteryStarFtueTooltip)
            return false;
        Model.HasSeenMasteryStarFtueTooltip = true;
        Save();
        return true;
    }

    /// <returns>Whether the player is asked for tickets for the first time.</returns>
    public bool TakeFirstSightOfTickets()
    {
        if (Model.HasSeenEnergyFtue)
            return false;
        Model.HasSeenEnergyFtue = true;
        Save();
        return true;
    }
}
