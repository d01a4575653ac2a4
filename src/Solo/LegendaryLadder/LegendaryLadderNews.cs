/*
 * Puts a message in the inbox when the player can play a ladder that hasn't been announced. Tell
 * runs on news of challenges, features, themes and the inbox's switch, and checks all its
 * conditions afresh each time. The id of the last announced challenge, held in the UI manager's
 * model, keeps one ladder from being announced over and over.
 */
using Lexaloo.Common.Time;

namespace Lexaloo.Solo;

/// <summary>Tells of each new ladder by a message in the inbox.</summary>
public sealed class LegendaryLadderNews : InjectableBase
{
    private readonly LegendaryLadderManager _ladder;
    private readonly LegendaryLadderUIManager _screens;
    private readonly LegendaryLadderDLCSystem _content;
    private readonly InboxManager _inbox;

    public LegendaryLadderNews(
        LegendaryLadderManager ladder,
        LegendaryLadderUIManager screens,
        LegendaryLadderDLCSystem content,
        InboxManager inbox
    )
    {
        (_ladder, _screens, _content, _inbox) = (ladder, screens, content, inbox);
        Init(ladder, screens, inbox);
    }

    protected override void InitializeInternal()
    {
        // The conditions in Tell can come true in any order, so each source of change calls it. If
        // the theme arrives last, for example, the earlier calls return early and
        // ThemeUpdatedEvent brings the message.
        Events.Add<ChallengesUpdatedEvent>(Tell);
        Events.Add<FeatureMilestoneUpdatedEvent>(Tell);
        Events.Add<ThemeUpdatedEvent>(Tell);
        Events.Add(Tell, _inbox.IsEnabledObservable);
    }

    private void Tell()
    {
        // ChallengeId is 0 without an event, but IsChallengeActive is false then, so that 0 goes
        // no further than the check.
        var id = _ladder.ChallengeId;
        if (
            !_inbox.IsEnabledObservable.Value
            || !_ladder.IsChallengeActive
            || !_content.HasTheme
            || _screens.Model.AnnouncedChallenge == id
        )
            return;
        // The id is remembered before the push, which isn't awaited. An event that comes while the
        // push of ladder 7 still runs then finds 7 already announced and returns.
        _screens.Remember(seen => seen.AnnouncedChallenge = id);
        _inbox.PushToInbox(MakeMessage(id)).DoNotAwait(Log<LegendaryLadderNews>.Instance);
        LegendaryLadderTaxonomy.TrackInboxMessageIsSent();
    }

    /// <summary>
    /// The message's Id holds the challenge's id, so ladder 7 has the same Id whenever it is built.
    /// ChallengeEndedAtTimestamp is in seconds and already 60 before the real end, so it is
    /// multiplied to match the milliseconds of the start: an event ending at 1,060 s gives
    /// 1,000,000 ms. The picture's address needs the theme key.
    /// </summary>
    private InboxMessageDataObject MakeMessage(int id) =>
        new()
        {
            Id = $"NewLegendaryLadderChallenge{id}",
            Title = LocFormatData.Of(
                "ll_inbox_title",
                LocFormatData.Value(_ladder.ThemeKey, LegendaryLadderThemeHelper.GetEventNameKey())
            ),
            Message = LocFormatData.Of("ll_inbox_description"),
            CtaText = LocFormatData.Of("k3_solo_series_button_play"),
            CtaDeeplink = "?lx_action=navigate&lx_screen=legendary_ladder_ladder",
            MsgType = new(InboxMessageType.Deeplink),
            StartTimestamp = TimeUtils.ServerUnixMS(),
            EndTimestamp = _ladder.ChallengeEndedAtTimestamp * 1000,
            ShowExpiry = true,
            ImageAddress = $"{_ladder.ThemeKey}/{LegendaryLadderThemeHelper.InboxPictureKey}",
        };
}
