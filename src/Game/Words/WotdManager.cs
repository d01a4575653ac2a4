/*
 * Looks up the word of the day in the configuration by the player's local date, and keeps the
 * definition fetched for it in the saved model. Once the model is loaded, InitializeAfterHydrate
 * subscribes to the events and sets an alarm for midnight. The alarm and a new configuration both
 * lead to TellNewWords, which refreshes the carousel and plans reminders, while a login plans the
 * reminders anew.
 */
using System.Globalization;
using Brisko.Core.Util;
using Brisko.Schedulers;
using Lexaloo.App;
using Lexaloo.Common.Events;
using Lexaloo.Common.Localisation;
using Lexaloo.Common.Time;
using Lexaloo.Wire;

namespace Lexaloo.Game;

/// <summary>Knows the word of the day. It begins at midnight where the player is.</summary>
public sealed partial class WotdManager : InjectableBaseWithModel<WotdManagerModel>, IFeatureCarouselFeature
{
    /// <summary>
    /// Year, month and day without separators, as the configuration's keys have them: 5 January
    /// 2030 is 20300105.
    /// </summary>
    private const string KeyFormat = "yyyyMMdd";

    private readonly ConfigManager _config;
    private readonly DictionaryManager _dictionary;
    private readonly Alarm _midnight;
    private readonly Func<IWotdTakeover?> _takeover;

    /// <param name="takeover">Made later.</param>
    public WotdManager(
        ConfigManager config,
        DictionaryManager dictionary,
        SettingsManager settings,
        ExvoManager experiments,
        LocalNotificationManager reminders,
        DeepLinkManager links,
        Func<IWotdTakeover?> takeover,
        Scheduler scheduler
    )
    {
        (_config, _dictionary, _midnight, _takeover) = (config, dictionary, new Alarm(scheduler), takeover);
        (_settings, _experiments, _reminders, _links) = (settings, experiments, reminders, links);
        // Hands out this object, so it stands after the fields that GetLocalNotificationConfig
        // uses have been set.
        reminders.RegisterProvider(LocalNotificationFeature.WOTD, this);
        Init(config, dictionary, settings, experiments, reminders, links);
    }

    public string? WordOfTheDay => GetWotdForDate(Now)?.Word;

    /// <summary>What it means, once that is known.</summary>
    public DictionaryDefinitionResponse? Definition =>
        Model.WotdModel is { } known && known.Word == WordOfTheDay ? known : null;

    /// <summary>The newest first.</summary>
    public IReadOnlyList<WotdListItem> PastWords =>
        [
            .. (WotdList ?? new Dictionary<string, WotdModel>())
                .Select(day => (Date: ParseDate(day.Key), day.Value.Word))
                .Where(day => day.Date < Now.Date && !string.IsNullOrEmpty(day.Word))
                .OrderByDescending(day => day.Date)
                .Select((day, index) => new WotdListItem(day.Word!, day.Date!.Value, index == 0)),
        ];

    /// <summary>There are English words only.</summary>
    public bool IncludeInFeatureCarousel =>
        IsInitialized.Value
        && !string.IsNullOrEmpty(WordOfTheDay)
        && LocUtils.IsEnglishLocale()
        && _takeover()?.IsWotdTakeoverActive != true;

    public FeatureCarouselSection SectionName => FeatureCarouselSection.WOTD;

    public int CardCount => IncludeInFeatureCarousel ? 1 : 0;

    public Task WhenReady => WhenInitialized;

    /// <summary>
    /// Read from the configuration at each use, so a new one counts without anything to refresh
    /// here.
    /// </summary>
    private IReadOnlyDictionary<string, WotdModel>? WotdList => _config.CurrentConfiguration.WordOfTheDay;

    private static DateTime Now =>
        TimeZoneInfo.ConvertTimeFromUtc(TimeUtils.ServerDateTime(), TimeUtil.Clock.LocalTimeZone);

    public WotdModel? GetWotdForDate(DateTime date) => WotdList?.GetValueOrDefault(KeyOf(date));

    /// <summary>
    /// Does nothing if there is no word or its definition is in the model already. If none is
    /// found, the model stays as it is and a later call asks again.
    /// </summary>
    public async Task FetchDefinitionIfNeeded()
    {
        // The model must be loaded first, or a saved definition would be missed.
        await WhenInitialized;
        if (WordOfTheDay is not { Length: > 0 } word || Definition is not null)
            return;
        if (await _dictionary.GetWordDefinition(word) is not { } found)
            return;
        Model.WotdModel = found;
        // Definition compares this with the word of the day, so it has to be the word asked for,
        // even if the answer names another form. If midnight passes during the request, the old
        // word stands here and Definition stays null.
        Model.WotdModel.Word = word;
        Save();
    }

    protected override void InitializeDefaults() => _areRemindersOn = false;

    /// <summary>
    /// Each start sets the alarm again, since DeInitializeBeforeModelReset cancels it.
    /// </summary>
    protected override void InitializeAfterHydrate()
    {
        Events.Add<ConfigUpdatedEvent>(TellNewWords);
        Events.Add<SettingsUpdatedEvent>(this);
        Events.Add<CarouselNeedsUpdateEvent>(FollowSwitches);
        Events.Add<RescheduleLocalNotificationsEvent>(ScheduleLocalNotifs);
        AwaitMidnight();
    }

    protected override Task DoLogin()
    {
        ScheduleLocalNotifs();
        return Task.CompletedTask;
    }

    protected override void DeInitializeBeforeModelReset() => _midnight.Cancel();

    /// <summary>
    /// The invariant culture keeps the Gregorian year; a player's own calendar could give another
    /// and the key would not be found.
    /// </summary>
    private static string KeyOf(DateTime date) => date.ToString(KeyFormat, CultureInfo.InvariantCulture);

    /// <summary>
    /// Null for a key that isn't a date. PastWords drops such days, as a comparison with null is
    /// false.
    /// </summary>
    private static DateTime? ParseDate(string key) =>
        DateTime.TryParseExact(key, KeyFormat, CultureInfo.InvariantCulture, DateTimeStyles.None, out var date)
            ? date
            : null;

    private void AwaitMidnight()
    {
        var tomorrow = Now.Date.AddDays(1);
        // Uses the offset that holds at that midnight, which may differ from today's when the
        // clocks change.
        var midnight = new DateTimeOffset(tomorrow, TimeUtil.Clock.LocalTimeZone.GetUtcOffset(tomorrow));
        _midnight.SetFor(midnight.ToUnixTimeMilliseconds(), () =>
        {
            // Set again for the next midnight before anything else, so that an error in
            // TellNewWords can't end the chain.
            AwaitMidnight();
            TellNewWords();
        });
    }

    private void TellNewWords()
    {
        // Goes before AnnounceNextWords, because FollowSwitches listens to this event and compares
        // with _areRemindersOn, which AnnounceNextWords overwrites. The other way round, reminders
        // that have just been turned off would not be cancelled.
        GameEventBus.Instance.Dispatch(CarouselNeedsUpdateEvent.Instance);
        AnnounceNextWords();
    }
}
