namespace Lexaloo.Solo;

// What is counted of the offers in lists, and of the games that come of them.
public static partial class SoloChallengeTaxonomy
{
    /// <param name="from">"gamelist_tickets", "solo_ladder_tickets" and the like.</param>
    public static void TrackCreateMiniLaddersSoloGame(
        string from,
        int ticketCost,
        SoloChallengeSequence sequence,
        GameModel game
    ) =>
        Counters.Count(
            "new_game_creations_plus_2",
            Feature,
            "mini_ladders",
            from,
            SoloChallengeManager.GetEventAndLevelString(
                sequence,
                game.GameData.SoloChallengeExtraData?.GoalAbsoluteIndex
            ),
            $"{ModelRoot.Instance?.EnergyManager.GetEnergy(EnergyType.SoloSeriesEnergy)}",
            ticketCost,
            $"{game.Id}"
        );

    /// <param name="source">"manual", or "auto" for a game that begins by itself.</param>
    public static void TrackGameCreateError(int challengeId, int goalIndex, string details, string source) =>
        Counters.Count(Flows, "casc", "create_error", details, source, $"{challengeId}-{goalIndex}");

    public static void TrackAutoCreateCellHidden(string eventAndLevel, long game) =>
        Counters.Count(Flows, "gameslist", "try_now", Feature, "hidden", eventAndLevel, attribute: $"{game}");

    public static void TrackAutoCreateCellViewed(string eventAndLevel, long? game) =>
        Counters.Count(Flows, "gameslist", "try_now", Feature, "viewed", eventAndLevel, attribute: $"{game}");

    public static void TrackAutoCreateFeatureToggled(bool isOn) =>
        Counters.Count(Flows, "settings", Feature, "autocreate", isOn ? "on" : "off");

    /// <summary>A game that had begun by itself.</summary>
    public static void TrackAutoCreateCellClicked(string eventAndLevel, long? game) =>
        Counters.Count(Flows, "gameslist", "try_now", Feature, "clicked", eventAndLevel, attribute: $"{game}");

    /// <summary>A game that runs.</summary>
    public static void TrackGameListCreateCellViewed(SoloChallengeCtaStatus cta, SoloChallengeGoalModel goal) =>
        Counters.Count(
            "sochal_qh_batch3",
            "view",
            "gameslist_your_move",
            cta == SoloChallengeCtaStatus.Free ? "free" : "unknown",
            genus: $"{goal.Index}"
        );

    /// <param name="state">"your_move", "auto_start", "game_create_tickets" or "game_create_no_tickets".</param>
    public static void TrackGameListCellClicked(string state, SoloChallengeSequence sequence, long? game, int index) =>
        Counters.Count(
            Flows,
            "gameslist",
            sequence.IsFlashSoloChallenge ? "flash_solo_series" : "solo_series",
            "clicked",
            SoloChallengeManager.GetEventAndLevelString(sequence),
            state,
            index,
            $"{game}"
        );

    /// <summary>The ladder's card among the events.</summary>
    /// <param name="visible">All cards that stand above the games then.</param>
    public static void TrackCarouselCellViewed(IEnumerable<FeatureCarouselSectionData> visible) =>
        Counters.Count(
            Flows,
            "feature_carousel",
            "solo_series_stars",
            "viewed",
            genus: string.Join('-', visible.Select(static card => card.SectionName)).ToLowerInvariant()
        );

    /// <param name="place">"event_carousel", "events_tab" or "feature_carousel".</param>
    public static void TrackCarouselCellClicked(string place, int index, SoloChallengeSequence sequence) =>
        Counters.Count(
            Flows,
            place,
            sequence.IsFlashSoloChallenge ? Feature : "solo_series",
            "clicked",
            genus: $"{sequence.Id}-{sequence.LatestPlayableGoal?.GoalValue}",
            value: index
        );

    /// <summary>The next opponent, where he is offered.</summary>
    /// <param name="action">"view" or "click".</param>
    /// <param name="place">"gameslist_your_move", "atux", "out_of_tickets_dialog" and the like.</param>
    /// <param name="attribute">The card's place, or what pays for tickets.</param>
    public static void TrackOffer(string action, string place, SoloChallengeSequence sequence, string? attribute = null)
    {
        if (ModelRoot.Instance is not { } root)
            return;
        var next = root.SoloChallengeUIManager.GetNextGoalWithChallengeToSurface(sequence);
        var cost = next is var (ladder, goal) ? root.SoloChallengeManager.GetEnergyCostForGoal(goal.Index, ladder) : 0;
        Counters.Count(
            "sochal_gameslist_ui_v2",
            action,
            place,
            (sequence.IsFlashSoloChallenge, sequence.ChallengeCompleted) switch
            {
                (true, true) => "flash_sochal_mastery",
                (true, false) => "flash_solo_challenge",
                (false, true) => "mastery",
                _ => "solo_challenge",
            },
            $"{sequence.Id}",
            $"{next?.Goal.Index}",
            Math.Max(cost - root.EnergyManager.GetEnergy(EnergyType.SoloSeriesEnergy), 0),
            attribute
        );
    }
}
