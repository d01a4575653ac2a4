/*
 * Puts the state of HindSightManager on a helper button and keeps none of its own. A tap hands
 * ShowNextMove to Use, and the manager then pays for the word and shows it. Each
 * HindSightActivatedEvent, also the one sent when a word goes, makes the button read its
 * properties again.
 */
using Lexaloo.Simulation.Moves;

namespace Lexaloo.Board;

/// <summary>Shows better words than the one that was just played.</summary>
public sealed class HindSightButtonViewModel : PowerupButtonBaseViewModel, IEventSubscriber<HindSightActivatedEvent>
{
    public override bool IsEnabled => ModelRoot.HindSightManager.HasMoreMoves;

    public override bool IsShown => ModelRoot.HindSightManager.IsHindSightVisible;

    /// <summary>
    /// Valid says that better words were found, so as the reason for an unavailable button it means
    /// that the last of them has been shown.
    /// </summary>
    public override string UnavailableKey =>
        ModelRoot.HindSightManager.ResultState switch
        {
            HindSightResult.PlayedHighest => "hindsight_highest_word_tooltip",
            HindSightResult.NoMoves => "hindsight_toaster_no_moves_to_show",
            HindSightResult.Valid => "hindsight_no_more_higher_scoring_words_tooltip",
            _ => "hindsight_disabled_tooltip",
        };

    protected override HelperUIManager UIManager => ModelRoot.HindSightUIManager;

    protected override PowerupType PowerupType => PowerupType.HindSight;

    public void OnEvent(HindSightActivatedEvent eventData) => NotifyProperties();

    /// <summary>The player's word, beside which others may have been better.</summary>
    public override IReadOnlyDictionary<string, object?> HintReplacements =>
        new Dictionary<string, object?>(base.HintReplacements)
        {
            ["word"] = LastWord?.MainWordMade,
            ["points"] = LastWord?.Score,
            ["noun"] = LocMain.Noun("object.point", LastWord?.Score ?? 0),
        };

    protected override string FtueKey => LastWord is null ? base.FtueKey : "hindsight_product_ftue";

    /// <summary>
    /// Null after anything but a played word, for instance a swap. The hint then has no word or
    /// points to fill in, and FtueKey falls back on the base text.
    /// </summary>
    private MoveHistory? LastWord =>
        GameboardState?.Simulation.LastMoveHistory is { MoveType: MoveType.Play } move ? move : null;

    protected override void TrackPress()
    {
        if (!IsFree)
            HindSightTaxonomy.TrackHindsightUse();
    }

    protected override void HandleTap() =>
        Use(ModelRoot.HindSightManager.ShowNextMove).DoNotAwait(Log<HindSightButtonViewModel>.Instance);

    protected override void HandleHint(bool isOpen) => ModelRoot.HindSightManager.HandleHint(isOpen);

    /// <summary>
    /// These tooltips are counted only while the helper is free. NoMoves and Invalid match neither
    /// of the first two branches, but the check for a fresh grant stands apart, so one tap can
    /// count two tooltips.
    /// </summary>
    protected override void HandleUnavailable()
    {
        base.HandleUnavailable();
        if (!IsFree)
            return;
        if (ModelRoot.HindSightManager.ResultState == HindSightResult.PlayedHighest)
            TimedPowerupTaxonomy.HindsightTooltipViewed("tpu_hindsight_tooltip_best_word");
        else if (ModelRoot.HindSightManager.ResultState == HindSightResult.Valid)
            TimedPowerupTaxonomy.HindsightTooltipViewed("tpu_hindsight_tooltip_no_words");
        if (IsFreshlyGranted)
            TimedPowerupTaxonomy.HindsightTooltipViewed("tpu_hindsight_tooltip");
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        Events.Add<HindSightActivatedEvent>(this);
    }
}
